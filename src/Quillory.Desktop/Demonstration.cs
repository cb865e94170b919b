/*
 * Fills a scene node with a two-coloured background and, added after it, six cards in a grid. Each
 * card starts its own vertical shift when constructed and handles its own pointer events, so the
 * cards share no changing state. A click pauses or resumes that shift, while entering and leaving
 * only change the scale.
 */
using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using SkiaSharp;

namespace Quillory.Desktop;

/// <summary>Cards that float about; a tap on one stops or starts it. Until the game's own start is there.</summary>
internal sealed class Demonstration : Node
{
    public const string StageName = "demonstration";

    private static readonly SKColor[] Colours =
        [new(118, 221, 27), new(255, 105, 0), new(7, 198, 229), new(211, 41, 163), new(244, 15, 37), new(249, 181, 11)];

    public Demonstration()
    {
        Add(new Box { Colour = new(62, 30, 128), ColourBelow = new(18, 12, 52) });
        // The column comes from i % 3, the row from i < 3: i = 4 gives (1 + 0.5) / 3 = 0.5 and
        // 0.28. A seventh colour would land exactly on the card of i = 3.
        for (var i = 0; i < Colours.Length; i++)
            Add(new Card(Colours[i]).Size(420, 420).CentredAt((i % 3 + 0.5f) / 3, i < 3 ? 0.72f : 0.28f));
    }

    private sealed class Card : Box, IPointerClickHandler, IPointerEnterHandler, IPointerExitHandler
    {
        /// <summary>
        /// Kept for the clicks: its paused state is the card's only record of being stopped.
        /// </summary>
        private readonly Tween floating;

        public Card(SKColor colour)
        {
            (Colour, Radius, Border, BorderColour) = (colour, 64, 10, SKColors.White.WithAlpha(200));
            Shadow = new Shadow(SKColors.Black.WithAlpha(90), 40, 18);
            (CatchesTaps, PointerShape) = (true, Engine.Scenes.PointerShape.Hand);
            floating = ShiftTo(new Vector2(0, 60), 1.2f).Ease(Ease.InOutSine).Loop(-1, LoopType.Yoyo);
        }

        public void OnPointerClick(PointerEvent pointer)
        {
            if (floating.IsPaused)
                floating.Resume();
            else
                floating.Pause();
        }

        public void OnPointerEnter(PointerEvent pointer) => ScaleTo(1.08f, 0.15f);
        public void OnPointerExit(PointerEvent pointer) => ScaleTo(1, 0.15f);
    }
}
