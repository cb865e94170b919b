/*
 * Shows a time it is given as minutes and seconds; it doesn't count by itself. Init stores the
 * room's controller and sets the first state, after which the owner passes on each new time and
 * whether the game runs. The signs for play and pause are seen on the host alone.
 */
using System.Globalization;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>A small clock of minutes and seconds. On the host a sign tells whether it runs.</summary>
public sealed class UITimer : Node
{
    private const float PaddingWithButtons = 20, PaddingAlone = 45;

    private readonly Text time;
    private readonly IconButton buttonPlay;
    private readonly IconButton buttonPause;
    private readonly Node buttonsContent;
    private readonly Row row;
    private PhotonController? photonController;

    public UITimer()
    {
        var icons = Scene.Get<PictureLibrary>();
        row = Add(new Row(16,
            buttonsContent = new Row(0,
                buttonPlay = new IconButton(icons.Icon("play"), "Play", ButtonPlayTapped, size: 84),
                buttonPause = new IconButton(icons.Icon("pause"), "Pause", ButtonPauseTapped, size: 84)),
            time = new Text(Fonts.Label) { Wraps = false })
        { Align = Align.Start });
    }

    public string Time => time.Value;

    public void Init(int seconds, bool isFullGame, GameController gameController, PhotonController photon)
    {
        // Stored before UpdatedGameRunningState is called below, which asks it whether this device
        // is the host.
        photonController = photon;
        IsShown = !isFullGame;
        UpdatedTime(seconds);
        UpdatedGameRunningState(true);
    }

    /// <summary>
    /// 125 seconds read "02 : 05". Hours aren't split off, so 3700 seconds read "61 : 40".
    /// </summary>
    public void UpdatedTime(int seconds) =>
        time.Value = string.Create(CultureInfo.InvariantCulture, $"{seconds / 60:00} : {seconds % 60:00}");

    public void UpdatedGameRunningState(bool isRunning)
    {
        // Without a controller, as before Init, the device counts as no host.
        var isHost = photonController?.IsHost == true;
        buttonsContent.IsShown = isHost;
        (buttonPlay.IsShown, buttonPause.IsShown) = (!isRunning, isRunning);
        // The signs take up room at the left, so the text needs less padding when they show.
        row.Padding = new Insets(isHost ? PaddingWithButtons : PaddingAlone, 0, 0, 0);
    }

    public void UpdateTimerStatus(bool isPaused) => UpdatedGameRunningState(!isPaused);

    /// <summary>The game can't be paused yet.</summary>
    public void ButtonPlayTapped() { }

    /// <inheritdoc cref="ButtonPlayTapped"/>
    public void ButtonPauseTapped() { }
}
