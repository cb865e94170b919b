/*
 * Shows one tooltip at a time and fits its box to the text. The public show methods differ in
 * translation, widths and genius, and meet in Show, which builds the nodes, fills them and starts
 * PlayShow. With a genius the box stays at scale zero until the load of the figure has called
 * back; without one it grows right after the shade. The counter showing ties a load to its
 * tooltip, so a late figure is released instead of placed.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;

namespace Quillory.Shell;

/// <summary>A tooltip: a box with a title and a text, told by a genius who stands beside it or not.</summary>
public sealed partial class PopupOverlayView : UIView
{
    private const float WidthWithGenius = 1461, MessageWithGenius = 900;
    private const float WidthWithoutGenius = 1461, MessageWithoutGenius = 1375;
    private const float WidthForPoints = 1850, MessageForPoints = 1750;

    /// <summary>Longer texts scroll.</summary>
    private const float MostOfTheHeight = 0.8f;

    private readonly UISegue dismiss;
    private Sequence? sequence;
    private FigureNode? genius;
    private bool showGenius = true;
    /// <summary>
    /// Number of the current tooltip. Showing, closing and disappearing raise it, which makes every
    /// load begun earlier out of date.
    /// </summary>
    private int showing;

    public PopupOverlayView()
    {
        Depth = 70;
        dismiss = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss, animatedTransition = false };
    }

    public static PopupOverlayView Instance => Scene.Current.Get<PopupOverlayView>();

    /// <summary>Who asked for this tooltip hears of its links.</summary>
    public Action<string>? OnLinkTapped { get; private set; }

    public override void SetUp() => HideItself();

    /// <summary>Title and text are terms.</summary>
    public void ShowTooltip(string title, string tip, Action<string>? onLinkTapped = null) =>
        Show(Translate(title), Translate(tip), onLinkTapped, withGenius: true, WidthWithGenius, MessageWithGenius);

    public void ShowTooltipWithoutGenius(string title, string tip, Action<string>? onLinkTapped = null) =>
        Show(Translate(title), Translate(tip), onLinkTapped, withGenius: false, WidthWithoutGenius, MessageWithoutGenius);

    /// <summary>Both are ready texts.</summary>
    public void ShowPointsGameTooltip(string title, string tip) =>
        Show(title, tip, null, withGenius: false, WidthForPoints, MessageForPoints);

    private string Translate(string term) => Scene.Get<Localisation>().Text(term);

    private void Show(string titleText, string tipText, Action<string>? onLinkTapped, bool withGenius, float width, float messageWidth)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // Has to come first: title, tip, popupRect and scroll are set by the layout.
        Build();
        (OnLinkTapped, showGenius) = (onLinkTapped, withGenius);
        (title.Value, tip.Value) = (titleText, tipText);
        popupRect.SizeDelta = popupRect.SizeDelta with { X = width };
        // The text gets messageWidth, the rest goes to the sides. With the genius that is 1461 -
        // 900 - 60 = 501 on the left and 60 on the right; for points it is (1850 - 1750) / 2 = 50
        // on both.
        scroll.Fill(width - messageWidth - (withGenius ? 60 : (width - messageWidth) / 2), 0, withGenius ? 60 : (width - messageWidth) / 2);
        ShowItself();
        PlayShow(++showing);
    }

    private void PlayShow(int mine)
    {
        // A closing animation may still be running; left alive, it would shrink the new box and
        // dismiss it.
        sequence?.Kill();
        popupRect.Scale = default;
        background.Alpha = 0;
        ReleaseGenius();
        sequence = Sequence().Wait(0.1f).Call(FitBox).Append(background.FadeTo(1, 0.2f));
        if (!showGenius)
            sequence.Append(popupRect.ScaleTo(1, 0.25f).Ease(Curves.Popup));
        else
            sequence.Call(() => PlaceGenius(mine));
    }

    /// <summary>
    /// The text must be laid out before its height is read. At a content height of 1000 the box
    /// ends at 800: a text of 300 gives 300 alone but 620 beside the genius, and one of 1200 gives
    /// 800 and scrolls. Math.Clamp throws when the minimum is above the maximum, so with the genius
    /// the content must be at least about 775 high.
    /// </summary>
    private void FitBox()
    {
        messageRect.LayoutNow();
        var least = showGenius ? 620 : 0;
        popupRect.SizeDelta = popupRect.SizeDelta with { Y = Math.Clamp(messageRect.Height, least, MostOfTheHeight * viewContent.Height) };
        scroll.NormalisedPosition = 0;
        scroll.SoftEdges = scroll.Range.Y > 0 ? SoftEdges.Ends(48) : null;
    }

    private void PlaceGenius(int mine)
    {
        var path = Scene.Get<GeniusesCatalogue>().GetGeniusAddressablePath(CharacterData.CharacterName.Tamsk);
        Scene.Get<Assets>().Load(path, Figure.Load, handle =>
        {
            // Closed meanwhile, or another tooltip: the figure came too late.
            if (mine != showing || !IsVisible)
            {
                handle.Release();
                return;
            }
            // Without its teller the text is worth reading all the same.
            if (handle.Value is { } figure)
                genius = geniusRect.Add(new FigureNode(figure, "Idle"));
            // Runs with or without a figure, as nothing else opens the box in this case.
            popupRect.ScaleTo(1, 0.25f).Ease(Curves.Popup);
        });
    }

    private void ReleaseGenius()
    {
        genius?.Destroy();
        genius = null;
    }

    public void ButtonCloseTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // Without this a figure that arrives during the closing would open the box again.
        showing++;
        sequence?.Kill();
        sequence = Sequence()
            .Append(popupRect.ScaleTo(0, 0.2f).Ease(Curves.Hide))
            .Join(background.FadeTo(0, 0.2f));
        sequence.OnComplete(() =>
        {
            // Waits for the end of the animation, so that box and genius shrink together before
            // the view goes.
            dismiss.Perform();
            ReleaseGenius();
        });
    }

    protected override void Built() => tip.OnTapped += link =>
    {
        if (link is not null)
            LinkTapped(link);
    };

    /// <summary>
    /// The handler hears of the link first, then the view is dismissed without the shrinking of
    /// ButtonCloseTapped.
    /// </summary>
    public void LinkTapped(string link)
    {
        OnLinkTapped?.Invoke(link);
        dismiss.Perform();
    }

    /// <summary>
    /// Covers the ways out that skip ButtonCloseTapped, such as a tapped link.
    /// </summary>
    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        showing++;
        ReleaseGenius();
    }
}
