using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>The little stage on a card for the side's genius. Empty, it can glow to ask for one.</summary>
internal sealed class GeniusSlot : UIButton
{
    private const float GlowTime = 0.9f;

    // Room above the hats, also where wide windows make the figures larger.
    private const float BaseScale = 0.86f;
    private const float BrastowScale = 0.9f;

    private readonly Image whiteGenius;
    private readonly Label invitation;
    private readonly Node placeholder;
    private readonly GeniusPlace geniusRect;
    private CharacterData.CharacterName shown = CharacterData.CharacterName.Unselected;
    private Tween? characterTween;

    public GeniusSlot(Action onTapped) : base(onTapped)
    {
        Name = "Genius";
        Add(new Box { Colour = new(0x7A, 0x52, 0xEA), ColourBelow = new(0x42, 0x22, 0x96), Radius = 40 }.With(
            placeholder = new Node(
                whiteGenius = new Image(Scene.Get<PictureLibrary>().Icon("character")) { Tint = Palette.White }.Size(170, 170).At(0.5f, 0.5f, 0, 34),
                invitation = new Label(Fonts.Label, "Setup.GeniusWanted") { MaxLines = 2, MinSize = 32, MaxSize = Fonts.Label.Size }.High(110).Across(0, 20, 20, 14)),
            geniusRect = new GeniusPlace().Fill(10, 10, 10, 22)));
        ShowPlaceholder();
    }

    /// <summary>The genius that stands here, or <see cref="CharacterData.CharacterName.Unselected"/>.</summary>
    public void Show(CharacterData.CharacterName character, float scale)
    {
        if (character == shown)
            return;
        shown = character;
        ShowPlaceholder();
        if (character == CharacterData.CharacterName.Unselected)
            geniusRect.Release();
        else
            geniusRect.Place(character, BaseScale * scale * (character == CharacterData.CharacterName.Brastow ? BrastowScale : 1));
    }

    /// <summary>Whether the empty place asks for a genius.</summary>
    public void Ask(bool isAsking)
    {
        characterTween?.Kill();
        whiteGenius.Alpha = isAsking ? 0.2f : 0.35f;
        invitation.Alpha = isAsking ? 1 : 0.75f;
        if (isAsking)
            characterTween = whiteGenius.FadeTo(1, GlowTime).Loop(-1, LoopType.Yoyo);
    }

    private void ShowPlaceholder() => placeholder.IsShown = shown == CharacterData.CharacterName.Unselected;
}
