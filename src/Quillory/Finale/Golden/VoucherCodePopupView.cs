/*
 * Shows the prize code in a popup over a shade and offers two keys, one to close and one to the
 * page where the prize is claimed. Layout builds the tree, and ViewWillAppear then fills in the
 * code, sets shade, panel and keys to their hidden state and plays them in. There are two ways
 * out: the close key plays everything back and then performs the dismiss segue, while leaving the
 * room hides the view at once and resets the golden question model. Both share the sequence field,
 * which has to be killed before anything else may take over the same nodes.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Finale;

/// <summary>The code with which the prize is collected, and the way to where that is done.</summary>
public sealed class VoucherCodePopupView : UIView
{
    private readonly UISegue dismiss;
    private Box background = null!, popupRect = null!;
    private Text codeText = null!, description = null!;
    private Node[] buttonsRect = [];
    private Sequence? sequence;

    public VoucherCodePopupView() => dismiss = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss, animatedTransition = false };

    private GoldenQuestionModel Model => Scene.Get<GoldenQuestionModel>();
    /// <summary>
    /// Falls back to 0 when the question or its data is missing, so the metrics can still be
    /// logged.
    /// </summary>
    private int QuestionId => Model.GoldenQuestion?.GoldenQuestionData?.QuestionMasterID ?? 0;

    protected override Node Layout()
    {
        buttonsRect =
        [
            new PushButton("Button Close", ButtonCloseTapped, ButtonLook.Quiet).Grows(),
            new PushButton("Golden.AllPrizes", ButtonGoToWebsiteTapped).Grows(),
        ];
        return new Node(
            background = new Shade(),
            popupRect = new Box { Colour = Palette.Paper, Radius = 72, Border = 10, BorderColour = GoldLook.Gold, Shadow = new(Palette.Shadow, 60, 26), CatchesTaps = true }.Size(1480, 860).With(
                description = new Label(Fonts.PaperText, Constants.TERM_VOUCHER_CODE_DESCRIPTION) { MaxLines = 3, MinSize = 40 }.High(240).Across(1, 90, 90, -70),
                new Box { Radius = 48, Colour = GoldLook.Light }.High(220).Across(1, 90, 90, -340).With(
                    codeText = new Text(Fonts.PaperHead with { Colour = GoldLook.Ink }) { MaxLines = 2, MinSize = 50, MaxSize = 92 }.Fill(40, 16, 40, 16)),
                new Row(36, buttonsRect).High(150).Across(0, 130, 130, 74)));
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        var room = Scene.Get<PhotonModel>();
        Hear(LeftRoom, heard => room.OnLeftRoomSuccessEvent += heard, heard => room.OnLeftRoomSuccessEvent -= heard);
        codeText.Value = Scene.Get<Localisation>().Text(Constants.TERM_VOUCHER_CODE).Replace("{code}", Model.GetPrizeCode);
        AtEndOfFrame(() => description.Value = BalancedLines.Of(description.Value, description));
        (background.Alpha, popupRect.Scale) = (0, default);
        // The keys start at scale zero because the sequence below opens them one after the other:
        // the panel is done after 0.1 + 0.2 + 0.25 = 0.55 s, the first key at 0.7 s and the second
        // at 0.85 s.
        Array.ForEach(buttonsRect, button => button.Scale = default);
        sequence = Sequence().Wait(0.1f).Append(background.FadeTo(1, 0.2f)).Append(popupRect.ScaleTo(1, 0.25f).Ease(Curves.Popup));
        foreach (var button in buttonsRect)
            sequence.Append(button.ScaleTo(1, 0.15f).Ease(Curves.Button));
        GoldenView.Log(Scene, (metrics, user, game) => metrics.LogGoldenQuestionVoucherShown(user, game, QuestionId, Model.GetPrizeCode));
    }

    public void ButtonCloseTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // A tap may come while the popup is still opening. Without the kill, two sequences would
        // pull at the same scale and alpha.
        sequence?.Kill();
        sequence = Sequence()
            .Append(popupRect.ScaleTo(0, 0.2f).Ease(Curves.Hide)).Join(background.FadeTo(0, 0.2f))
            .Call(dismiss.Perform);
    }

    public void ButtonGoToWebsiteTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Log.Information("Button go to website tapped");
        // Without an address the tap ends here: it has sounded and been logged, but no metric is
        // sent and the popup stays open.
        if (Model.Config?.ClaimUrl is not { Length: > 0 } address)
            return;
        GoldenView.Log(Scene, (metrics, user, game) => metrics.LogGoldenQuestionVoucherLinkTapped(user, game, QuestionId, Model.GetPrizeCode, address));
        WebLinks.Open(Scene, address);
    }

    private void LeftRoom()
    {
        // Killed first, so that a closing sequence under way can't perform the dismiss segue on a
        // view that is already hidden.
        sequence?.Kill();
        Model.Reset();
        HideItself();
    }
}
