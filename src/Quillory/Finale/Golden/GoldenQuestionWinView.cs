/*
 * Runs the celebration of a won prize: Prepare shows the prize on a timer, with the win video if
 * one is loaded, and then HandOver opens the voucher code or the claim form on the host's device.
 * The end panel, with the key for another game, comes from the video's completion event, or from
 * the same timer when there is no video. Left stops what is still pending on that timer.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Engine.Video;
using Quillory.Shell;

namespace Quillory.Finale;

/// <summary>The prize is won. The host's device gets its code, or the form to claim it.</summary>
public sealed class GoldenQuestionWinView : GoldenView
{
    private const float BeforePrize = 1, BeforeCode = 3;

    private VideoImage videoRawImage = null!;
    private GoldenPrize prize = null!;
    private GoldenEnd end = null!;
    private Sequence? rewardSequence;

    public GoldenQuestionWinView()
    {
        segueToVoucherCode = new UISegue(this) { transitionType = UISegue.TransitionType.presentOnTop, animatedTransition = false };
        segueClaimPrizeForm = new UISegue(this) { transitionType = UISegue.TransitionType.presentOnTop };
    }

    public UISegue segueToVoucherCode { get; }
    public UISegue segueClaimPrizeForm { get; }

    public override string StateName => States.GoldenQuestionWinView;

    protected override Node Field() => new Node(
        videoRawImage = new VideoImage { Fit = Fit.Cover },
        Logo.Size(760, 355).CentredAt(0.5f, 1, 0, -250),
        prize = new GoldenPrize(Constants.TERM_GOLDEN_QUESTION_REWARD, dims: false),
        end = new GoldenEnd(null, ButtonPlayAgainTapped).Size(700, 160).CentredAt(0.5f, 0, 0, 170));

    protected override void Subscribe()
    {
        // One local for both lambdas, so that the handler is taken off the same object it was put
        // on.
        var video = VideoModel;
        Hear(ShowEnd, heard => video.OnCompletedGoldenQuestionWinVideo += heard, heard => video.OnCompletedGoldenQuestionWinVideo -= heard);
    }

    protected override void Prepare()
    {
        Audio.StopAllMusic();
        PlaySound(Constants.SFX_GOLDEN_QUESTION_WIN);
        end.Hide();
        prize.Hide();
        prize.Init(Model.GetReward(), $"{Model.GetReward()?.Name ?? Model.Reward}!");
        var hasVideo = VideoModel.GoldenQuestionWinVideoState is VideoModel.VideoState.Loaded;
        (videoRawImage.IsShown, Logo.IsShown) = (hasVideo, !hasVideo);
        if (hasVideo)
        {
            videoRawImage.Texture = VideoModel.GoldenQuestionWinVideoPlayer.Texture;
            Video.PlayGoldenQuestionWinVideo();
        }
        // HandOver comes 4 seconds plus the length of the prize's entrance after this: 1 before
        // it, 3 after it. The field lets Left stop the rest.
        rewardSequence = Sequence().Wait(BeforePrize).Append(prize.Show(Ease.OutElastic)).Wait(BeforeCode).Call(HandOver);
        // Nobody goes on without having been offered the prize; the video is longer.
        if (!hasVideo)
            rewardSequence.Call(ShowEnd);
    }

    protected override void Entered() { }

    protected override void Left()
    {
        rewardSequence?.Kill();
        prize.Hide();
        end.Hide();
        VideoModel.GoldenQuestionWinVideoPlayer.Release();
    }

    private void ShowEnd() => end.Show();

    /// <summary>
    /// Without approval the code is shown at once. With it, the form opens only while the prize is
    /// unclaimed, so a host who has already claimed it gets neither.
    /// </summary>
    private void HandOver()
    {
        if (!Room.IsHost)
            return;
        if (!Model.PrizeApprovalNeeded)
            segueToVoucherCode.Perform();
        else if (!Model.IsPrizeClaimed)
            segueClaimPrizeForm.Perform();
    }
}
