/*
 * Sets its offsets anew whenever UISafeArea.UpdateSafeArea goes through its elements, by
 * orientation, canvas size and the margins. The work waits for the end of the frame and reads the
 * sizes only then.
 */
using System.Numerics;
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

/// <summary>Fills the strip beside a notch.</summary>
public sealed class NotchRect : Box, ISafeAreaElement
{
    private Engine.Scenes.Routine? adjusting;

    public void SafeAreaChanged(UISafeArea safeArea, Node canvas)
    {
        adjusting?.Stop();
        // In LandscapeLeft, a left margin of 50 on a canvas 1000 wide gives OffsetMax.X = 50 -
        // 1000 = -950.
        adjusting = AtEndOfFrame(() => (OffsetMin, OffsetMax) = safeArea.Orientation switch
        {
            ScreenOrientation.LandscapeRight => (new Vector2(canvas.Width + safeArea.rightMarginRectSize, 0), Vector2.Zero),
            ScreenOrientation.LandscapeLeft => (Vector2.Zero, new Vector2(safeArea.leftMarginRectSize - canvas.Width, 0)),
            ScreenOrientation.Portrait => (new Vector2(0, safeArea.Height + safeArea.bottomMarginRectSize), new Vector2(safeArea.rightMarginRectSize, 0)),
            ScreenOrientation.PortraitUpsideDown => (Vector2.Zero, new Vector2(0, safeArea.bottomMarginRectSize - canvas.Height)),
        });
    }
}
