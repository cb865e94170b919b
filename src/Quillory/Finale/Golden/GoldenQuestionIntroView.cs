/*
 * Introduces either the golden spin or the golden question, depending on whether a reward has been
 * won yet. Prepare plays the intro video or animates the title; when that is over, IntroEnded asks
 * the controller to begin the stage. The model's events then lead to MoveOn, which goes to the
 * spin directly, or to the question after LoadMedia has fetched its video, sound or picture. The
 * flags hasEntered and isMovingOn let only one such departure happen in each visit.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Engine.Video;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Finale;

/// <summary>Opens the spin and, once that is won, the question: with the intro video or, without one, with a title of its own.</summary>
public sealed class GoldenQuestionIntroView : GoldenView
{
    /// <summary>Seconds in which the title is read.</summary>
    private const float TitleTime = 3;

    /// <summary>
    /// These nodes are created in Field, which has to run before Prepare uses them.
    /// </summary>
    private VideoImage videoRawImage = null!;
    private Node title = null!;
    private Rays light = null!;
    private Label subtitle = null!;
    private Particles glitter = null!;
    private Routine? waiting;
    private Tween? showing;
    /// <summary>
    /// Both are reset in Prepare. The first holds MoveOn back until the view has entered, the
    /// second from then on stops a repeated event.
    /// </summary>
    private bool hasEntered, isMovingOn;

    /// <summary>
    /// The segues need this view as their source, which a property initialiser can't refer to.
    /// </summary>
    public GoldenQuestionIntroView() => (segueToGoldenSpin, segueToGoldenQuestion) = (new UISegue(this), new UISegue(this));

    public UISegue segueToGoldenSpin { get; }
    public UISegue segueToGoldenQuestion { get; }

    public override string StateName => States.GoldenQuestionIntroView;

    /// <summary>
    /// Decides which of the two introductions this visit is: the subtitle, the call in IntroEnded
    /// and the way out in MoveOn all depend on it.
    /// </summary>
    private bool IsSpinWon => Model.Reward is not null;

    protected override Node Field() => new Node(
        title = new Node(
            light = new Rays().Size(1500, 1500).CentredAt(0.5f, 0.5f, 0, 110),
            glitter = new Particles(new ParticleEffect
            {
                Shapes = [ParticleShape.Glow, ParticleShape.Star], Colours = [GoldLook.Light, GoldLook.Gold, SKColors.White],
                Size = (16, 40), Speed = (260, 900), Life = (0.9f, 2), Spread = 180, Drag = 0.4f,
            }, 140).Size(60, 60).CentredAt(0.5f, 0.5f, 0, 110),
            Logo.Size(1340, 625).CentredAt(0.5f, 0.5f, 0, 110),
            subtitle = new Label(GoldLook.Title) { Wraps = false, MinSize = 60, MaxSize = 104 }.Size(1800, 150).CentredAt(0.5f, 0.5f, 0, -330)),
        videoRawImage = new VideoImage { Fit = Fit.Cover });

    protected override void Subscribe()
    {
        var (model, video, sound) = (Model, VideoModel, Scene.Get<Shell.AudioModel>());
        // Both events share one handler, because MoveOn reads the model's state and not which
        // event came.
        Hear(MoveOn, heard => model.OnGoldenSpinInitialized += heard, heard => model.OnGoldenSpinInitialized -= heard);
        Hear(MoveOn, heard => model.OnGoldenQuestionInitialized += heard, heard => model.OnGoldenQuestionInitialized -= heard);
        Hear(IntroEnded, heard => video.OnCompletedGoldenQuestionIntroVideo += heard, heard => video.OnCompletedGoldenQuestionIntroVideo -= heard);
        // A loaded video leads straight to the question, without fetching a picture.
        Hear((VideoTexture _) => segueToGoldenQuestion.Perform(), heard => video.OnLoadQuestionVideoSuccessfull += heard, heard => video.OnLoadQuestionVideoSuccessfull -= heard);
        // Without its film or its sound the question can still be read: nobody may be held here.
        Hear((string? _) => FetchQuestionImage(), heard => video.OnErrorLoadingQuestionVideo += heard, heard => video.OnErrorLoadingQuestionVideo -= heard);
        // Loaded or failed, the sound is followed by the picture, and the picture by the question.
        Hear(FetchQuestionImage, heard => sound.OnQuestionAudioLoaded += heard, heard => sound.OnQuestionAudioLoaded -= heard);
        Hear(FetchQuestionImage, heard => sound.OnErrorLoadingAudio += heard, heard => sound.OnErrorLoadingAudio -= heard);
    }

    protected override void Prepare()
    {
        (hasEntered, isMovingOn) = (false, false);
        Audio.StopAllMusic();
        Audio.StopWinningMusic();
        PlaySound(Constants.SFX_INTRO_GOLDEN_QUESTION);
        // Any state but Loaded falls back to the title, so the intro doesn't wait for a video.
        var hasVideo = VideoModel.GoldenQuestionIntroVideoState is VideoModel.VideoState.Loaded;
        (videoRawImage.IsShown, title.IsShown) = (hasVideo, !hasVideo);
        if (hasVideo)
        {
            videoRawImage.Texture = VideoModel.GoldenQuestionIntroVideoPlayer.Texture;
            Video.PlayGoldenQuestionIntroVideo();
            // With the video, its completion event calls IntroEnded, so neither the title's
            // animation nor the waiting routine is started.
            return;
        }
        subtitle.Term = IsSpinWon ? "Golden.OneChance" : "Golden.Spin";
        (Logo.Scale, subtitle.Alpha, light.Scale, light.Alpha) = (default, 0, new(0.4f), 0);
        // The entrance takes 0.2 + 0.6 + 0.3 = 1.1 seconds. WaitForContent starts alongside it,
        // which leaves about 1.9 of the 3 seconds for the finished title.
        showing = Sequence()
            .Wait(0.2f)
            .Append(light.FadeTo(1, 0.5f)).Join(light.ScaleTo(1, 0.6f).Ease(Ease.OutQuad)).Join(Logo.ScaleTo(1, 0.6f).Ease(Curves.Popup))
            .Call(() => glitter.Burst(90))
            .Append(subtitle.FadeTo(1, 0.3f));
        waiting = Run(WaitForContent());
    }

    protected override void Entered()
    {
        hasEntered = true;
        // The host may have gone on while this device was on its way.
        MoveOn();
    }

    protected override void Left()
    {
        // Otherwise the routine could still call IntroEnded after the view is gone.
        waiting?.Stop();
        showing?.Kill();
        glitter.StopAndClear();
        VideoModel.GoldenQuestionIntroVideoPlayer.Stop();
    }

    private IEnumerable<Wait> WaitForContent()
    {
        yield return Wait.Seconds(TitleTime);
        // The title stays for its 3 seconds at least, and longer until the question is known and
        // the pictures are ready.
        yield return Wait.Until(() => Model is { GoldenQuestion: not null, ArePicturesReady: true });
        IntroEnded();
    }

    /// <summary>The host begins the stage; the others follow its call.</summary>
    private void IntroEnded()
    {
        if (IsSpinWon)
            Controller.InitGoldenQuestion();
        else
            Controller.InitGoldenSpin();
    }

    private void MoveOn()
    {
        // An event before the entrance is dropped here without loss, since Entered calls this
        // again and the model still holds the data.
        if (!hasEntered || isMovingOn)
            return;
        // If the data for the current stage is missing, neither branch applies, and the view stays
        // until the next event. With the spin won but no Question yet, for example, nothing
        // happens.
        if (!IsSpinWon && Model.SpinData is not null)
        {
            isMovingOn = true;
            segueToGoldenSpin.Perform();
        }
        else if (IsSpinWon && Model.GoldenQuestionData?.Question is { } question)
        {
            // Set before loading, which may take a while; a second event in that time would load
            // the media again.
            isMovingOn = true;
            LoadMedia(question);
        }
    }

    private void LoadMedia(QuestionData question)
    {
        // Video and sound continue through the handlers in Subscribe; other questions go on to the
        // picture directly.
        if (question.IsVideoType())
            Video.LoadQuestionVideo(question);
        else if (question.IsSoundType())
            Audio.LoadAudioFromURL(question);
        else
            FetchQuestionImage();
    }

    private void FetchQuestionImage() => Controller.GetQuestionImage(Visit.While<PixelPicture?>(picture =>
    {
        // A missing picture skips the naming but not the segue, so the question opens without one.
        picture?.Name = $"texture_for_question_{Model.GoldenQuestionData?.Question?.QuestionMasterID}";
        segueToGoldenQuestion.Perform();
    }));
}
