using Newtonsoft.Json;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Engine.Video;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Remote;
using Quillory.Shell;
using Quillory.Shell.Audio;
using Quillory.Shell.Settings;
using Quillory.Shell.Video;
using Quillory.Shell.Views;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Rings;

/// <summary>Here a side picks the category of its ring question, and with it the ring.</summary>
/// <remarks>A pick goes to the host, and comes back to every device. Only then does anything happen. The turns' events stand in <c>.Turns</c>.</remarks>
public sealed partial class SelectRingQuestionView : SettingsView, IReconnectableView
{
    /// <summary>Seconds in which a tap meant for the screen before does nothing.</summary>
    private const float BlockTime = 2;

    private TurnRelay relay = null!;
    private int? player;
    private Sequence? newTurnAnimation;
    private Timer? opening, restart, highlight;

    public SelectRingQuestionView()
    {
        SegueBack = new UISegue(this);
        SegueNext = new UISegue(this);
        SegueToWinningView = new UISegue(this);
        SegueToLeaderboardView = new UISegue(this);
        SegueToSelectRemoteQuestionView = new UISegue(this);
    }

    /// <summary>To where the turn began.</summary>
    public UISegue SegueBack { get; }

    /// <summary>To the question's intro.</summary>
    public UISegue SegueNext { get; }

    public UISegue SegueToWinningView { get; }
    public UISegue SegueToLeaderboardView { get; }
    public UISegue SegueToSelectRemoteQuestionView { get; }

    public string StateName => States.SelectRingQuestionView;

    private GameModel GameModel => Scene.Get<GameModel>();
    private GameController GameController => Scene.Get<GameController>();
    private PhotonModel PhotonModel => Scene.Get<PhotonModel>();
    private PhotonController PhotonController => Scene.Get<PhotonController>();
    private VideoModel VideoModel => Scene.Get<VideoModel>();
    private VideoController VideoController => Scene.Get<VideoController>();
    private AudioController Audio => Scene.Get<AudioController>();
    private IQuestionRecord? ReconnectController => Scene.Find<IQuestionRecord>();
    private IVoiceChat? Voice => Scene.Find<IVoiceChat>();
    private GameData GameData => GameModel.GameData!;
    private bool IsIndividual => GameData.PlayersType is Players.Type.Individual;
    private string Text(string term) => Scene.Get<Localisation>().Text(term);

    protected override void Built()
    {
        newTurnOverlay.Target = footer;
        relay = new TurnRelay(GameModel, PhotonController);
        MicButton.Init(false, false);
        foreach (var button in CategoryButtons)
            button.OnRingCategorySelected += Pick;
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Unsubscribe();
        Arrange();
        title.Value = Text(IsIndividual ? Constants.TERM_CHOOSE_YOUR_RING_QUESTION_INDIVIDUAL : Constants.TERM_CHOOSE_YOUR_RING_QUESTION_TEAM);
        Subscribe();
        MicButton.Init(Voice?.IsTransmittingAudio == true, Voice?.IsVoiceChatAvailable == true);
        foreach (var (button, category) in CategoryButtons.Zip(GameData.Categories))
        {
            button.DisablePulse();
            button.Init(category);
        }
        GameController.SetupPlayer();
        BoardButton.IsShown = SegueToSelectRemoteQuestionView.targetView is not null
            && !(PhotonController.IsMyTurn && GameController.GetPlayerSelectBoardType() is Board.Type.Physical);
        uiPointsTab.SetVisibility(GameData.GameType is Game.Type.Points);
        uiPointsTab.SetPoints(GameController.CollectedPoints);
        SetButtonsInteraction(false);
        opening?.Cancel();
        opening = After(BlockTime, () => SetButtonsInteraction(true));
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        UpdateReconnectData();
    }

    public void UpdateReconnectData() => ReconnectController?.SetReconnectState(StateName);

    public override void ViewWillDissappear()
    {
        base.ViewWillDissappear();
        // Every view disappears once when the scene starts, before it has any content.
        if (!isSubscribed)
            return;
        Unsubscribe();
        opening?.Cancel();
        restart?.Cancel();
        highlight?.Cancel();
        newTurnAnimation?.Kill();
        newTurnOverlay.KillAnimation();
        footer.Rings.KillAnimation();
    }

    private void SetButtonsInteraction(bool isEnabled)
    {
        foreach (var button in CategoryButtons)
            if (isEnabled)
                button.EnableInteraction();
            else
                button.DisableInteraction();
        ButtonBack.TakesTaps = isEnabled;
    }

    // Whose turn it is.

    private void OnPlayerSet(Player current)
    {
        footer.Init(current, GameData.TargetedRings);
        genius.Show(current.CharacterName);
        newTurnAnimation?.Kill();
        if (current.AnsweredCounter != 0 || current.UserId == player || !current.IsSelectedRingQuestion)
        {
            newTurnOverlay.KillAnimation();
            ShowAll();
            Audio.PlayMusic(Constants.MUSIC_SELECT_QUESTION);
            footer.Rings.AnimateRings();
            if (current.IsSelectedRingQuestion)
                HighlightAttempt();
            return;
        }
        player = current.UserId;
        PrepareForNewTurn();
        newTurnOverlay.PlayAnimation(current, Audio, GameData.PlayersType);
    }

    private void ShowAll()
    {
        viewCanvasGroup.Alpha = 1;
        topButtonsRect.Shift = default;
        SetScales(1);
    }

    private void PrepareForNewTurn()
    {
        viewCanvasGroup.Alpha = 0;
        topButtonsRect.Shift = new(topButtonsRect.Width + 300, 0);
        SetScales(0);
    }

    private void SetScales(float scale)
    {
        genius.Scale = new(scale);
        foreach (var (category, button) in categoriesRect.Zip(CategoryButtons))
            category.Scale = button.Ring.Scale = new(scale);
    }

    private void NewTurnAnimation()
    {
        newTurnAnimation?.Kill();
        viewCanvasGroup.Alpha = 1;
        newTurnAnimation = Sequence().Append(topButtonsRect.ShiftTo(default, 0.5f).Ease(Ease.OutCubic));
        foreach (var category in categoriesRect)
            newTurnAnimation
                .Call(() => Audio.PlaySound(Constants.SFX_QUESTION_SELECT_CATEGORY_IN))
                .Append(category.ScaleTo(1, 0.2f).Ease(Ease.OutBack));
        newTurnAnimation
            .Call(() =>
            {
                for (var i = 0; i < CategoryButtons.Length; i++)
                    CategoryButtons[i].Ring.Show(0.1f * i);
            })
            .Wait(0.5f)
            .Append(genius.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
            .Call(() =>
            {
                Audio.PlayMusic(Constants.MUSIC_SELECT_QUESTION);
                footer.Rings.AnimateRings();
                highlight = After(1, HighlightAttempt);
            });
        newTurnAnimation.Unscaled();
    }

    /// <summary>The category in which the side has failed before asks for another try.</summary>
    private void HighlightAttempt()
    {
        var attempted = GameData.CurrentPlayer.SelectedRingCategoryId;
        Array.Find(CategoryButtons, button => button.categoryData?.Id == attempted)?.EnablePulse();
    }

    // Taps: each asks the host.

    private void Pick(CategoryData category, string colour)
    {
        Audio.PlaySound(Constants.SFX_SELECTQUESTIONCATEGORY);
        if (!IsAllowed())
            return;
        // Before the pick: its answer may come within the call.
        SetButtonsInteraction(false);
        PhotonController.SelectRingCategory(category.Id, colour);
    }

    private bool IsAllowed()
    {
        if (!PhotonController.IsClickAllowed)
            Scene.Find<NotYourTurnView>()?.Show();
        // Without its host nobody would hear of it.
        return PhotonController.IsClickAllowed && PhotonController.IsHostActive;
    }

    public void ButtonBackTapped()
    {
        Audio.PlaySound(Constants.SFX_BUTTONTAP);
        if (IsAllowed())
            PhotonController.ButtonBackTappedEvent();
    }

    public void ButtonVirtualBoardTapped()
    {
        Audio.PlaySound(Constants.SFX_BUTTONTAP);
        if (IsAllowed())
            PhotonController.SelectVitualBoard();
    }

    public void ButtonHomeTapped()
    {
        Audio.PlaySound(Constants.SFX_BUTTONTAP);
        LeaveGame.Ask();
    }

    private void MicToggled(bool isOn)
    {
        Audio.PlaySound(Constants.SFX_BUTTONTAP);
        Voice?.ManageTrasmitVoice(isOn);
    }

    // The category, from the host to every device.

    private void SelectRingCategoryEvent(int id, string colour)
    {
        if (!PhotonController.IsHost || GameData.Categories.Find(category => category.Id == id) is not { } category)
            return;
        PhotonController.SendCurrentRingCategoryData(
            Serialization.SerializeObject(new SendCategoryData(category, Serialization.SerializeObject(category.CategoryColor), colour, false)));
        if (GameController.GetPlayerSelectBoardType() is Board.Type.Virtual)
            GameController.SetAutoRingCategory(category, colour);
    }

    private void SetCurrentRingCategoryDataEvent(string json)
    {
        SendCategoryData data;
        try
        {
            data = Serialization.DeserializeObject<SendCategoryData>(json);
            data.Category.CategoryColor = Serialization.DeserializeObject<Rgba>(data.CategoryColor);
        }
        catch (Exception fault) when (fault is JsonException or NullReferenceException)
        {
            Scene.Log.Error($"The host's category can't be read: {fault.Message}");
            return;
        }
        GameController.SelectRingCategory(data.Category, data.RingColor);
    }

    private void OnCategorySelected(CategoryData category)
    {
        // No second pick, on any device.
        SetButtonsInteraction(false);
        opening?.Cancel();
        VideoController.LoadCategoryIntroVideo(Constants.RING_QUESTION_VIDEO_TAG, 0);
    }

    private void OnLoadVideoSuccessful(VideoTexture texture, string tag) => ShowIntro(tag);

    // Without its clip the turn goes on all the same.
    private void ShowIntro(string tag)
    {
        newTurnOverlay.KillAnimation();
        newTurnAnimation?.Kill();
        if (tag != Constants.FINAL_ROUND_VIDEO_TAG)
            viewCanvasGroup.Alpha = 0;
        SegueNext.Perform();
    }
}
