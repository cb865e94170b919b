/*
 * Plays one round of the pitfall game on the screen, driven by the model's events. Prepare puts
 * the nodes back to their opening state, Entered shows the question and reports that to the model,
 * and a tap goes through the controller to the host. Once an answer is in or the time is gone,
 * AnswerRecorded asks the model to end the game, and ResultKnown then plays the win or the loss.
 * The last step of either ending completes the bonus, and Completed moves the game on.
 */
using System.Numerics;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Data.Bonuses;
using Quillory.Engine.Files;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Bonuses;

/// <summary>The side's genius stands on a trapdoor. The right answer is a leap to safety; the wrong one, or none, is a long way down.</summary>
public sealed partial class BonusPitfallView : BonusGameView
{
    /// <summary>
    /// In seconds. Suspense is used twice: before the question disappears and before the ending
    /// starts.
    /// </summary>
    private const float ReconnectDelay = 2, Suspense = 1, ReadingTime = 2.6f;

    /// <summary>
    /// Holds finished timelines too, until Left clears the list.
    /// </summary>
    private readonly List<Tween> timelines = [];
    private Typewriter? questionTypeWriter, rewardTypeWriter;
    /// <summary>
    /// Lets AnswerRecorded do its work once a round; Prepare clears it.
    /// </summary>
    private bool isAnswerRecorded;

    protected override IBonusModel Model => Pitfall;
    private PitfallModel Pitfall => Scene.Get<PitfallModel>();
    private PitfallController Controller => Scene.Get<PitfallController>();
    /// <summary>
    /// Needs a round to be set in the model; without one, reading anything through it throws.
    /// </summary>
    private PitfallData Data => Pitfall.GameData!;

    /// <summary>
    /// Each pair must name the same event in both halves, or the handler stays attached after it
    /// should have gone.
    /// </summary>
    protected override void Subscribe()
    {
        Hear(AnswerRecorded, heard => Pitfall.OnBonusGameUpdated += heard, heard => Pitfall.OnBonusGameUpdated -= heard);
        Hear(ResultKnown, heard => Pitfall.OnBonusGameEnded += heard, heard => Pitfall.OnBonusGameEnded -= heard);
        Hear(Completed, heard => Pitfall.OnCompleted += heard, heard => Pitfall.OnCompleted -= heard);
        Hear(GameStarted, heard => Pitfall.OnBonusGameStarted += heard, heard => Pitfall.OnBonusGameStarted -= heard);
        Hear(ShowTime, heard => Pitfall.OnSyncTimer += heard, heard => Pitfall.OnSyncTimer -= heard);
        Hear(HostChanged, heard => Scene.Get<PhotonModel>().OnHostPlayerUpdatedEvent += heard, heard => Scene.Get<PhotonModel>().OnHostPlayerUpdatedEvent -= heard);
    }

    /// <summary>
    /// The nodes serve more than one round, so whatever an ending changes must be put back here:
    /// scales, shifts, the genius's angle, the banner's alpha, the doors and the keys.
    /// </summary>
    protected override void Prepare()
    {
        isAnswerRecorded = false;
        Audio.PlayMusic(Constants.MUSIC_PITFALL);
        timerProgress.Reset();
        (loseOverlay.Scale, winOverlay.Scale, questionCard.Scale, banner.Alpha) = (default, default, Vector2.One, 1);
        reward.Value = "";
        // A shake that was cut short would otherwise leave the world out of place.
        world.Shift = default;
        trapdoor.Close();
        (genius.Shift, genius.Rotation, genius.Scale, genius.Alpha) = (default, 0, Vector2.One, 1);
        if (GameData?.CurrentPlayer is { } player)
            genius.Show(player.CharacterName);
        genius.Play("Idle", 0);
        eyes.Wake(2.5f);
        questionTypeWriter ??= new Typewriter(question);
        rewardTypeWriter ??= new Typewriter(reward);
        question.Value = "";
        foreach (var button in answerButtons)
        {
            button.SetDefaultState();
            button.Text!.Value = "";
            // Assigned, not added, so preparing again replaces the handler and one tap submits one
            // answer.
            button.onClickEvent = () => ButtonAnswerTapped(button.Answer);
        }
    }

    protected override void Entered()
    {
        questionTypeWriter!.ShowText(Data.QuestionData?.Question ?? "");
        ShowAnswer(answerButtons[0], Data.QuestionData?.Answer1);
        ShowAnswer(answerButtons[1], Data.QuestionData?.Answer2);
        // Comes after the texts are set, because on the host this starts the game and with it the
        // clock.
        Controller.PopulatedQuestion();
        // This device has come back after the answer: what it brings may have passed, too.
        Play(Sequence().Wait(ReconnectDelay).Call(() =>
        {
            if (Data.IsAnswerSelected)
                AnswerRecorded();
        }));
    }

    protected override void Left()
    {
        base.Left();
        // Without this a pending step could still play a sound or complete the bonus after the
        // view has been left.
        timelines.ForEach(timeline => timeline.Kill());
        timelines.Clear();
        timerProgress.Stop();
        trapdoor.Settle();
        eyes.Sleep();
        answerButtons.ForEach(button => button.StopStars());
        stars.StopAndClear();
        dust.StopAndClear();
        Audio.StopAllMusic();
    }

    /// <summary>
    /// In a development build the right answer is marked: "Paris" becomes "Paris (c)". A missing
    /// answer gives an empty key.
    /// </summary>
    private void ShowAnswer(UIPitfallAnswerButton button, string? answer) =>
        button.Text!.Value = button.Answer == Data.QuestionData?.CorrectAnswer && Scene.Get<IDeviceFacts>().IsDevelopmentBuild ? $"{answer} (c)" : answer ?? "";

    private void ButtonAnswerTapped(string answer)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Controller.SubmitAnswer(answer);
        // Both keys go dead at once, without waiting for the host, so a second tap can't follow
        // the first.
        answerButtons.ForEach(button => button.IsActive = false);
    }

    private void GameStarted()
    {
        // An answer that the host missed while it was away can be given again.
        if (!Data.IsAnswerSelected)
            answerButtons.ForEach(button => button.IsActive = true);
    }

    /// <summary>
    /// The model sends the part that is gone: a total of 20 at 0.25 leaves 15 seconds to burn. That
    /// part can pass 1 before the time is called, hence the floor of zero.
    /// </summary>
    private void ShowTime(int total, float progress) => timerProgress.Burn(progress, total * MathF.Max(0, 1 - progress));

    private void HostChanged(bool isHostLost, bool isGameStart)
    {
        // The rope stays as far burnt as it is; the next ShowTime lights it again from the
        // progress it brings.
        if (isHostLost)
            timerProgress.Stop();
    }

    /// <summary>
    /// Reached by the model's update and by the delayed check in Entered, in either order;
    /// whichever is second stops at the flag.
    /// </summary>
    private void AnswerRecorded()
    {
        if (isAnswerRecorded)
            return;
        // Set before EndBonusGame, so that an update raised during that call finds it set.
        isAnswerRecorded = true;
        timerProgress.Stop();
        answerButtons.ForEach(button => button.IsActive = false);
        Pitfall.EndBonusGame();
        Play(Sequence().Wait(Suspense).Call(questionTypeWriter!.StartDisappearingText));
    }

    private void ResultKnown()
    {
        timerProgress.BurnUp();
        // Creaks through the suspense, until Open or Left stops it.
        trapdoor.Creak();
        Play(Sequence().Wait(Suspense).Call(() =>
        {
            Audio.StopAllMusic();
            // Null when the time ran out, since no letter was chosen; PlayLoss then marks neither
            // key.
            var chosen = answerButtons.Find(button => button.Answer == Data.SelectedAnswer);
            if (Data.IsWinner)
                PlayWin(chosen ?? answerButtons[0]);
            else
                PlayLoss(chosen);
        }));
    }

    /// <summary>
    /// The middle of a cliff is Width / 4 + Pit / 4 from the centre: at a width of 1920 that is 480
    /// + 120 = 600. From 2560 upwards the limit of 760 holds.
    /// </summary>
    private void PlayWin(UIPitfallAnswerButton chosen)
    {
        PlaySound(Constants.SFX_PITFALL_WIN);
        chosen.SetWinState();
        genius.Play("Jump", 0.1f);
        // To the middle of the ground under which the answer stands, or as near as the eye can follow.
        var way = MathF.Min(Width / 4 + Pit / 4, 760) * (chosen == answerButtons[0] ? -1 : 1);
        // The leap is two halves that must meet: up from 0.1 to 0.38, down from 0.38 to 0.68. The
        // doors open at 0.25, while the genius is in the air, and the squash is appended so that
        // it falls on the landing.
        Play(Sequence()
            .Append(banner.FadeTo(0, 0.2f)).Insert(0.3f, questionCard.ScaleTo(0, 0.3f).Ease(Curves.Hide))
            .Insert(0.1f, genius.ShiftTo(new(way * 0.5f, 260), 0.28f).Ease(Ease.OutQuad))
            .CallAt(0.25f, trapdoor.Open)
            .Insert(0.38f, genius.ShiftTo(new(way, 0), 0.3f).Ease(Ease.InQuad))
            .Append(genius.ScaleTo(new Vector2(1.12f, 0.86f), 0.08f))
            .Append(genius.ScaleTo(1, 0.35f).Ease(Ease.OutBack))
            .Call(() =>
            {
                genius.Play("Winning", 0.2f);
                OnWinAnimationStart();
                stars.Burst(120);
            })
            .Append(winOverlay.ScaleTo(1, 0.5f).Ease(Curves.Popup))
            .Call(RewardTextAnimation)
            .Wait(ReadingTime)
            .Call(OnAnimationCompleted));
    }

    /// <summary>
    /// The doors open at once, but the card's exit ends at 0.6 and the wait adds 0.3, so the fall
    /// begins at 0.9. It goes 420 + 826 = 1246 down, which takes the whole figure below the bottom
    /// edge.
    /// </summary>
    private void PlayLoss(UIPitfallAnswerButton? chosen)
    {
        PlaySound(Constants.SFX_PITFALL_LOSE);
        chosen?.SetLoseState();
        answerButtons.ForEach(button => button.IsActive = false);
        trapdoor.Open();
        genius.Play("WrongAnswer", 0.1f);
        // Nobody falls before having looked down.
        Play(Sequence()
            .Append(banner.FadeTo(0, 0.2f)).Insert(0.3f, questionCard.ScaleTo(0, 0.3f).Ease(Curves.Hide))
            .Insert(0.15f, genius.ShiftTo(new(0, 26), 0.35f).Ease(Ease.OutSine))
            .Wait(0.3f)
            .Call(PlayFallingSound)
            .Append(genius.ShiftTo(new(0, -Ground - GeniusHeight * 1.4f), 0.75f).Ease(Ease.InCubic)).Join(genius.RotateTo(-50, 0.75f).Ease(Ease.InQuad))
            .Wait(0.45f)
            .Call(() => dust.Burst(34))
            .Append(Shake())
            .Call(OnLoseAnimationStart)
            .Append(loseOverlay.ScaleTo(1, 0.5f).Ease(Curves.Popup))
            .Call(ClimbUp)
            .Wait(ReadingTime)
            .Call(OnAnimationCompleted));
    }

    /// <summary>Nobody is hurt.</summary>
    private void ClimbUp()
    {
        eyes.Sleep();
        // The fall left it at -50 degrees.
        genius.Rotation = 0;
        genius.Play("Wave", 0);
        // Runs beside the reading time instead of lengthening it. A shift of about -307 puts the
        // feet at 113 and the head at 703, so roughly the upper half shows above the ground.
        Play(genius.ShiftTo(new(0, -GeniusHeight * 0.52f), 0.6f).Ease(Ease.OutBack));
    }

    /// <summary>
    /// Moves only the world, so card and overlays hold still. The last step must end at the default
    /// shift, or the ground stays crooked.
    /// </summary>
    private Tween Shake() => Sequence()
        .Append(world.ShiftTo(new(0, -24), 0.05f)).Append(world.ShiftTo(new(0, 16), 0.07f))
        .Append(world.ShiftTo(new(0, -8), 0.07f)).Append(world.ShiftTo(default, 0.08f));

    // Steps of the two endings.

    private void OnWinAnimationStart() => PlaySound(Constants.SFX_PITFALL_WIN_TEXT);
    private void OnLoseAnimationStart() => PlaySound(Constants.SFX_PITFALL_LOSE_TEXT);
    private void PlayFallingSound() => PlaySound(Constants.SFX_PITFALL_FALLING);
    private void RewardTextAnimation() => rewardTypeWriter!.ShowText(Scene.Get<Localisation>().Text(Constants.TERM_ADVANCE_TO_ANY_RING));
    /// <summary>
    /// Completed follows when the model raises OnCompleted.
    /// </summary>
    private void OnAnimationCompleted() => Pitfall.CompleteBonus();

    /// <summary>
    /// A win is followed up on each device that hears of it; a lost turn is ended by the host
    /// alone, so that it ends once.
    /// </summary>
    private void Completed()
    {
        var game = Scene.Get<GameController>();
        if (Data.IsWinner)
            game.GoToRingQuestions();
        else if (Pitfall.IsHost)
            game.TurnEnd();
    }

    /// <summary>
    /// Tweens run without being started; this only keeps them for Left to kill.
    /// </summary>
    private void Play(Tween timeline) => timelines.Add(timeline);
}
