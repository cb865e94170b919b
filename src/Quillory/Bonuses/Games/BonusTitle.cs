/*
 * Shows a localised heading at the top of a bonus game's screen, animates its letters and fades it
 * out. Show may follow Hide or Leave at any time, because it stops a running fade first.
 */
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Bonuses;

/// <summary>The name of a bonus game, in letters that can't keep still.</summary>
public sealed class BonusTitle : Node
{
    private readonly UISpinToWinHeading text;
    private readonly string term;
    private Tween? leaving;

    public BonusTitle(string term)
    {
        this.term = term;
        this.Size(900, 150).CentredAt(0.5f, 1, 0, -115);
        text = Add(new UISpinToWinHeading(Fonts.Title with { OutlineColour = Palette.AccentDeep, OutlineWidth = 0.07f, ShadowColour = Palette.Shadow, ShadowOffset = new(0, 0.09f) }) { MaxSize = 118, MinSize = 60, MaxLines = 1 });
        TakesTaps = false;
    }

    public void Hide()
    {
        leaving?.Kill();
        Alpha = 0;
    }

    public void Show()
    {
        // Looked up at each showing, not once in the constructor.
        text.Init(Scene.Get<Localisation>().Text(term));
        leaving?.Kill();
        Alpha = 1;
        text.Animate();
    }

    /// <summary>
    /// Kept so that Hide and Show can stop it; otherwise it would go on lowering Alpha under a
    /// title shown again.
    /// </summary>
    public void Leave() => leaving = FadeTo(0, 0.3f);
}
