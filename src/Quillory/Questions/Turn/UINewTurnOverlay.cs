/*
 * Plays the greeting of a turn as a chain of sequences over the screen. PlayAnimation resets
 * everything through Init and darkens the screen, then starts the pictures and the texts side by
 * side. The end of the texts leads to HideAnimation, which clears the decoration and raises
 * OnAnimationCompleted, and Land then flies the name and pictures to Target. KillAnimation closes
 * the chain and gives the screen its own name and pictures back. Target has to be set and filled
 * before PlayAnimation, because Init reads from it where each picture will fly.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>Opens a turn: the pictures and the name of the side whose turn it is, which then fly to their places on the screen below.</summary>
/// <remarks>For single players and teams alike. It fills its parent and is there only while it plays.</remarks>
public sealed class UINewTurnOverlay : Node
{
    private const float PictureGap = 44, PicturesAt = 200, NameAt = -110, TitleAt = -275, ArrowsAt = -420;
    private static readonly SKColor TitleColour = new(238, 122, 49);

    private readonly Curtain tint;
    private readonly Box leftLine, rightLine;
    private readonly UIPlayerPicture[] players;
    private readonly Text playerNameTxt, titleTxt;
    private readonly Typewriter playerName, title;
    private readonly UIArrowsAnimation arrowsAnimation;
    /// <summary>
    /// Stretches or shortens most waits and moves. Init sets it before any sequence reads it.
    /// </summary>
    private float animationsTimeScale = 1;
    private Player? player;
    /// <summary>
    /// Each stage has its own field, so that Hurry can complete it and Stop can kill it. The last
    /// one holds first the fading and then the flight.
    /// </summary>
    private Sequence? animation, showPlayersAnimation, showTitleAnimation, hideAnimation;

    public UINewTurnOverlay()
    {
        tint = Add(new Curtain(Hurry) { Colour = Palette.Midnight.WithAlpha(0xE6) }.Fill(-4, -4, -4, -4));
        leftLine = Add(Line());
        rightLine = Add(Line());
        players = [.. Enumerable.Range(0, PlayerPictures.Most).Select(_ => Add(new UIPlayerPicture().Size(UIPlayerPicture.Diameter, UIPlayerPicture.Diameter)))];
        playerNameTxt = Add(new Text(Fonts.Title) { IsPlain = true, Wraps = false, MinSize = 60, MaxSize = 170 }.Size(1816, 243).CentredAt(0.5f, 0.5f, 0, NameAt));
        titleTxt = Add(new Text(Fonts.Head with { Colour = TitleColour }) { Wraps = false, MinSize = 50, MaxSize = 92 }.Size(1816, 120).CentredAt(0.5f, 0.5f, 0, TitleAt));
        arrowsAnimation = Add(new UIArrowsAnimation(size: 84, colour: TitleColour).CentredAt(0.5f, 0.5f, 0, ArrowsAt));
        (playerName, title) = (new Typewriter(playerNameTxt), new Typewriter(titleTxt));
        IsShown = false;
    }

    private static Box Line() => new Box { Colour = Palette.White.WithAlpha(90), Radius = 4 }.Size(100, 8);

    /// <summary>The side's entrance has ended and its name is about to land: the screen may begin its own.</summary>
    public event Action? OnAnimationCompleted;

    /// <summary>Somebody has tapped the greeting away: the screen's own entrance would keep them waiting again.</summary>
    public bool IsHurried { get; private set; }

    /// <summary>The screen's own name and pictures of the side, to which the overlay's fly. They stay unseen until then.</summary>
    public UIUserFooter? Target { get; set; }

    public void PlayAnimation(Player player, AudioController audioController, Players.Type playersType, float timeScale = 1)
    {
        // Ends a greeting that still runs. It also shows the target's side again, so it must come
        // before Init, which hides that side.
        KillAnimation();
        IsShown = true;
        Init(player, timeScale, playersType);
        // The two calls start their sequences at the same moment and wait for neither. Only the
        // one with the texts leads on to HideAnimation.
        animation = Sequence()
            .Wait(0.25f * timeScale)
            .Append(tint.FadeTo(1, 0.2f))
            .Call(() => ShowPlayers(audioController))
            .Call(() => ShowTeamAndTitle(() => HideAnimation(audioController), audioController));
    }

    public void Init(Player player, float timeScale, Players.Type playersType)
    {
        (this.player, animationsTimeScale, IsHurried) = (player, timeScale, false);
        tint.Alpha = 0;
        playerNameTxt.Value = player.Name;
        // ShowTeamAndTitle reads this value back when it types the title.
        titleTxt.Value = Scene.Get<Localisation>().Text(playersType == Players.Type.Individual ? Constants.TERM_ITS_YOUR_TURN_INDIVIDUAL : Constants.TERM_ITS_YOUR_TURN_TEAM);
        playerName.Clear();
        title.Clear();
        (playerNameTxt.Shift, playerNameTxt.Scale, playerNameTxt.Colour) = (default, System.Numerics.Vector2.One, Palette.White);
        (playerNameTxt.Alpha, arrowsAnimation.Alpha, tint.CatchesTaps) = (1, 1, true);
        arrowsAnimation.Init();
        // The screen's own name and pictures would otherwise be seen twice, here and below. Stop
        // shows them again.
        Target?.ShowSide(false);
        UpdatePlayersImage(player, timeScale);
    }

    private void UpdatePlayersImage(Player player, float timeScale)
    {
        // A side without people still gets one picture, which the genius's head can fill.
        var people = Math.Max(1, player.People());
        var head = people == 1 ? HeadOf(player) : null;
        // The gaps lie only between pictures: one person takes 334, two take 2 * 378 - 44 = 712.
        var width = people * (UIPlayerPicture.Diameter + PictureGap) - PictureGap;
        // Goes through all the pictures, not just those needed, so that the ones left from a
        // larger side are hidden.
        for (var i = 0; i < PlayerPictures.Most; i++)
        {
            var picture = players[i];
            picture.Init(timeScale);
            picture.IsShown = i < people;
            // Centres the group as a whole. For two people the centres lie at (334 - 712) / 2 =
            // -189 and at -189 + 378 = 189.
            picture.CentredAt(0.5f, 0.5f, (UIPlayerPicture.Diameter - width) / 2 + i * (UIPlayerPicture.Diameter + PictureGap), PicturesAt);
            // Null without a target, and then the picture fades where it is instead of flying.
            picture.targetRect = Target?.PictureOf(i);
            if (i < people)
                picture.ShowPicture(player, i, head);
        }
        // The lines run from the pictures out to both sides.
        var length = MathF.Max(0, (MathF.Min(Width, 2900) - width) / 2 - 160);
        (leftLine.Alpha, rightLine.Alpha, leftLine.Scale, rightLine.Scale) = (1, 1, new(0, 1), new(0, 1));
        // Both lines start at no width and have their pivot at the left end, so the left one grows
        // towards the pictures and the right one away from them. Each keeps 50 from the pictures.
        // With a width of 1920 and two people the length is (1920 - 712) / 2 - 160 = 444, and the
        // left line runs from -850 to -406.
        leftLine.Size(length, 8).At(0.5f, 0.5f, -width / 2 - 50 - length, PicturesAt).Pivot = new(0, 0.5f);
        rightLine.Size(length, 8).At(0.5f, 0.5f, width / 2 + 50, PicturesAt).Pivot = new(0, 0.5f);
    }

    /// <summary>For who has no picture: the genius that plays for them.</summary>
    private Picture? HeadOf(Player player) =>
        Scene.Get<GeniusesCatalogue>().GetGeniusHeadSprite(player.CharacterName) is { } head ? Scene.Get<PictureLibrary>()[head] : null;

    private IEnumerable<UIPlayerPicture> ShownPlayers => players.Where(picture => picture.IsShown);

    /// <summary>Whoever has seen enough taps, and the name goes to its place at once.</summary>
    private void Hurry()
    {
        // Set first, because completing the sequences can raise OnAnimationCompleted, whose
        // listeners may ask for it.
        IsHurried = true;
        // The order follows the chain: the calls of one sequence create the next, which is only
        // then there to be completed. The flight that Land stores last isn't completed here, so
        // the name is still seen to travel.
        animation?.Complete();
        showPlayersAnimation?.Complete();
        showTitleAnimation?.Complete();
        hideAnimation?.Complete();
    }

    private void ShowPlayers(AudioController audioController)
    {
        // One after the other: left line, pictures, right line. A picture takes 0.5 seconds, so
        // two people at a time scale of 1 need 0.3 + 2 * 0.5 + 0.3 = 1.6 seconds, well within the
        // time the texts take.
        showPlayersAnimation = Sequence().Append(leftLine.ScaleTo(1, 0.3f * animationsTimeScale));
        foreach (var picture in ShownPlayers)
            showPlayersAnimation.Append(picture.Show(audioController));
        showPlayersAnimation.Append(rightLine.ScaleTo(1, 0.3f * animationsTimeScale));
    }

    private void ShowTeamAndTitle(Action onComplete, AudioController audioController)
    {
        var s = animationsTimeScale;
        // At a time scale of 1 the name comes after 1 second, the title after 1.5, the arrows
        // after 2 and the hiding after 4.5. The player is there by then, as Init has stored it.
        showTitleAnimation = Sequence()
            .Wait(s)
            .Call(() =>
            {
                audioController.PlaySound(Constants.SFX_QUESTION_SELECT_PLAYER_NAME_IN);
                playerName.ShowText(player!.Name);
            })
            .Wait(0.5f * s)
            .Call(() => title.ShowText(titleTxt.Value))
            .Wait(0.5f * s)
            .Call(() => arrowsAnimation.Animate((int)(3 * s), audioController))
            .Wait(2.5f * s)
            .Call(onComplete);
    }

    private void HideAnimation(AudioController audioController)
    {
        var s = animationsTimeScale;
        audioController.PlaySound(Constants.SFX_QUESTION_SELECT_PLAYER_NAME_MOVE);
        arrowsAnimation.KillAnimation();
        arrowsAnimation.FadeTo(0, 0.2f);
        // The title goes first, then the lines and frames fade together. At a time scale of 1 the
        // event is raised after 0.5 seconds.
        hideAnimation = Sequence()
            .Call(title.StartDisappearingText)
            .Wait(0.3f * s)
            .Append(leftLine.FadeTo(0, 0.2f * s))
            .Join(rightLine.FadeTo(0, 0.2f * s));
        foreach (var picture in ShownPlayers)
            hideAnimation.Join(picture.FadeFrame(0.2f * s));
        hideAnimation.Call(() =>
        {
            OnAnimationCompleted?.Invoke();
            // A listener may have left the screen.
            if (IsShown)
                Land();
        });
    }

    private void Land()
    {
        var s = animationsTimeScale;
        // From here on a tap no longer hurries the overlay, so the flight can't be cut short by
        // one.
        tint.CatchesTaps = false;
        // Everything joined below starts together with this fade.
        var flight = Sequence().Append(tint.FadeTo(0, 0.3f * s));
        if (Target?.UserName is { } header)
        {
            // The name shrinks or grows to the size its text has in the header: fitted at 120 here
            // and 60 there, it is scaled to 0.5.
            flight.Join(playerNameTxt.ShiftTo(playerNameTxt.WayTo(header, header.Layout.CentreOfLetters()), 0.3f * s))
                .Join(playerNameTxt.ScaleTo(header.FittedSize / playerNameTxt.FittedSize, 0.3f * s));
        }
        else
            flight.Join(playerNameTxt.FadeTo(0, 0.3f * s));
        // Counts the pictures so that they leave 0.1 seconds apart: the third waits 0.2 at a time
        // scale of 1.
        var number = 0;
        foreach (var picture in ShownPlayers)
            flight.Join(picture.Move(number++ * 0.1f * s));
        // Kept in the field so that Stop can end the flight too. After a short rest KillAnimation
        // swaps the landed name and pictures for the screen's own.
        hideAnimation = flight.Wait(0.5f * s).Call(KillAnimation);
    }

    /// <summary>Ends it wherever it is. The screen's own name and pictures show.</summary>
    public void KillAnimation()
    {
        Stop();
        IsShown = false;
    }

    private void Stop()
    {
        // All four are killed, since the pictures and the texts run at the same time and any of
        // them may be under way.
        animation?.Kill();
        showPlayersAnimation?.Kill();
        showTitleAnimation?.Kill();
        hideAnimation?.Kill();
        title.StopDisappearingText();
        // Needed however the greeting ends: Init has hidden the side, and it would stay unseen if
        // the flight were broken off.
        Target?.ShowSide(true);
    }

    // Its screen has been left.
    protected override void OnDisabled()
    {
        Stop();
        // HideAnimation checks this after its event, so a listener that leaves the screen keeps
        // Land from starting.
        IsShown = false;
    }
}
