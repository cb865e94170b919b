using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;

namespace Quillory.Shell;

/// <summary>What every text field of the app has besides its keys: copying and pasting by hand, and a place above the keyboard on the screen.</summary>
/// <remarks>The system tells that it shows a keyboard, not how high it is: the usual share of the screen stands in.</remarks>
public sealed class NativeMobileInput
{
    private const float extraOffset = 10, animationDuration = 0.3f, landscapeMaxMovement = 0.9f, portraitMaxMovement = 0.7f;
    private const float pasteButtonOffset = 50, pasteButtonWidth = 300, pasteButtonHeight = 110, buttonSpacing = 20;

    private readonly Scene scene;
    private readonly Node movableUIParent, root;
    private Node? buttons;
    private Tween? moving;

    /// <param name="movableUIParent">All that the app shows.</param>
    public NativeMobileInput(Node movableUIParent)
    {
        (scene, this.movableUIParent, root) = (movableUIParent.Scene, movableUIParent, movableUIParent.Parent!);
        scene.Keyboard.OnMenu += ShowButtons;
        scene.Keyboard.OnSelected += _ => AdjustUI();
        scene.Keyboard.OnScreenChanged += _ => AdjustUI();
        scene.Pointers.OnAnyDown += HideButtonsElsewhere;
    }

    /// <summary>How far the content goes up, in pixels, so that a field stays above the keyboard; never down.</summary>
    /// <param name="centre">Of the field, from the lower edge of the screen.</param>
    public static float MovementFor(float centre, float height, Vector2 screen, float? keyboard = null)
    {
        var isWide = screen.X > screen.Y;
        var covered = keyboard ?? screen.Y * (isWide ? 0.6f : 0.45f);
        return Math.Clamp(covered + extraOffset - (centre - height / 2), 0, screen.Y * (isWide ? landscapeMaxMovement : portraitMaxMovement));
    }

    private void AdjustUI()
    {
        if (scene.Keyboard.Selected is not TextField)
            HideButtons();
        var to = 0f;
        if (scene.Keyboard is { IsOnScreen: true, Selected: TextField field })
        {
            var (moved, bounds) = (movableUIParent.Shift.Y * scene.PixelsPerUnit, field.BoundsOnScreen());
            to = MovementFor(field.CentreOnScreen.Y - moved, bounds.Height, new(scene.ScreenSize.Width, scene.ScreenSize.Height)) / scene.PixelsPerUnit;
        }
        if (to == movableUIParent.Shift.Y && moving is not { IsPlaying: true })
            return;
        moving?.Kill();
        moving = movableUIParent.ShiftTo(new(0, to), animationDuration).Ease(Ease.Linear);
    }

    private void ShowButtons(TextField field, Vector2 position)
    {
        HideButtons();
        var at = position / scene.PixelsPerUnit;
        buttons = root.Add(new Row(buttonSpacing) { Stretches = false });
        if (field.CanCopy)
            buttons.Add(Button("Input.Copy", () =>
            {
                field.Copy();
                HideButtons();
            }));
        buttons.Add(Button("Input.Paste", () =>
        {
            // With nothing to paste they stay.
            if (scene.Platform.Clipboard.Length == 0)
                return;
            field.Paste();
            HideButtons();
        }));
        var width = buttons.Children.Count * (pasteButtonWidth + buttonSpacing) - buttonSpacing;
        buttons.Size(width, pasteButtonHeight).At(0, 0, Math.Clamp(at.X - width / 2, 20, MathF.Max(20, root.Width - width - 20)), MathF.Min(at.Y + pasteButtonOffset, root.Height - pasteButtonHeight - 20));
        scene.Keyboard.Companion = buttons;
    }

    private static PushButton Button(string term, Action onTapped) => new PushButton(term, onTapped, ButtonLook.Paper).Size(pasteButtonWidth, pasteButtonHeight);

    private void HideButtonsElsewhere(Vector2 position)
    {
        if (buttons is null)
            return;
        var under = new List<Node>();
        scene.NodesAt(position, under);
        if (under is not [var first, ..] || !first.IsBelow(buttons))
            HideButtons();
    }

    private void HideButtons()
    {
        buttons?.Destroy();
        buttons = scene.Keyboard.Companion = null;
    }
}
