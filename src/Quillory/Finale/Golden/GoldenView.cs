using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Finale;

/// <summary>Base of the golden question's screens: their buttons, and the way home.</summary>
/// <remarks>The game is over and stored, so leaving it forgets it. What a screen hears with <c>Hear</c> in <see cref="Subscribe"/>, it hears while it is shown.</remarks>
public abstract class GoldenView : SettingsView, IReconnectableView
{
    protected const float HeadHeight = 250;

    private UIMicrophoneButton micButton = null!;
    private bool isLeaving, isPlayAgainWanted;

    public abstract string StateName { get; }

    /// <summary>Sets up the next game, once the host's device is home again.</summary>
    public Action? OnPlayAgain { get; set; }

    protected Image Logo { get; } = new Image();

    protected GoldenQuestionModel Model => Scene.Get<GoldenQuestionModel>();
    protected GoldenQuestionController Controller => Scene.Get<GoldenQuestionController>();
    protected VideoController Video => Scene.Get<VideoController>();
    protected VideoModel VideoModel => Scene.Get<VideoModel>();
    protected PhotonController Room => Scene.Get<PhotonController>();
    private GameController Game => Scene.Get<GameController>();

    public void UpdateReconnectData() => Scene.Get<ReconnectController>().SetReconnectState(StateName);

    /// <summary>As large as the screen. Its upper left corner (560 × 200) belongs to the buttons.</summary>
    protected abstract Node Field();

    protected override Node Backdrop() => new NightSky();

    protected sealed override Node Layout() => new Node(
        Field(),
        new Row(20,
            new IconButton(Scene.Get<PictureLibrary>().Icon("home"), "Home", ButtonHomeTapped),
            SettingsButton(),
            micButton = new UIMicrophoneButton()) { Align = Align.Start, Stretches = false }.Size(560, 140).At(0, 1, 60, -40));

    public override void ViewWillAppear(Shell.UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        (isLeaving, isPlayAgainWanted) = (false, false);
        var (room, game) = (Scene.Get<PhotonModel>(), Scene.Get<GameModel>());
        Hear(LeftRoom, heard => room.OnLeftRoomSuccessEvent += heard, heard => room.OnLeftRoomSuccessEvent -= heard);
        Hear(Game.FinishGame, heard => room.FinishGameEvent += heard, heard => room.FinishGameEvent -= heard);
        Hear(GameFinished, heard => game.OnGameFinished += heard, heard => game.OnGameFinished -= heard);
        micButton.Init();
        Logo.Picture = Model.Logo;
        Subscribe();
        Prepare();
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        UpdateReconnectData();
        Entered();
    }

    protected abstract void Subscribe();

    /// <summary>The screen is about to be seen.</summary>
    protected abstract void Prepare();

    protected abstract void Entered();

    /// <summary>Host.</summary>
    /// <param name="log">Gets the ids of the side whose turn was the last, and of the game.</param>
    protected void LogAsHost(Action<GoldenQuestionMetrics, int, int> log) => Log(Scene, log);

    internal static void Log(Engine.Scenes.Scene scene, Action<GoldenQuestionMetrics, int, int> log)
    {
        if (scene.Get<PhotonController>().IsHost && scene.Get<GameModel>().GameData is { CurrentPlayer: { } player } game)
            log(scene.Get<AnalyticsModel>().GoldenQuestionMetrics, player.UserId, game.GameId);
    }

    public void ButtonHomeTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<IAlerts>().Confirm(Constants.TERM_WARNING, Constants.TERM_ARE_YOU_SURE_YOU_WANT_TO_GO_HOME, () => Leave(playAgain: false));
    }

    /// <summary>Nothing can be lost any more, so it doesn't ask. Guests go home, where they can join the next game.</summary>
    protected void ButtonPlayAgainTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Leave(playAgain: true);
    }

    private void Leave(bool playAgain)
    {
        if (isLeaving || !IsVisited)
            return;
        (isLeaving, isPlayAgainWanted) = (true, playAgain && Room.IsHost);
        Room.LocalFinishGame();
    }

    private void GameFinished()
    {
        // The screen still shows the question until the room is left.
        Game.DeleteGameSave();
        Room.LeaveRoom();
    }

    private void LeftRoom()
    {
        Model.Reset();
        Audio.StopAllMusic();
        HideItself();
        // The home comes right after this.
        if (isPlayAgainWanted)
            After(0, () => OnPlayAgain?.Invoke());
    }
}
