/*
 * Plays whole turns on the question screen, from the tap on an answer to the screen that comes
 * after, on one to three devices at once. Most tests build a QuestionTable, tap or call the room's
 * controller, advance the time and then compare the devices. Looks gives the state of the answers
 * as letters, and the current player's id tells whose turn it is. The right answer is B for the
 * Japan question and C for the Octopus one. Waits carry an upper limit in seconds, so a step that
 * never comes does not hang the test.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Tests.Questions;

public sealed class QuestionViewTests
{
    [Fact]
    public void A_right_answer_is_praised_explained_and_leads_to_the_next_question()
    {
        using var table = new QuestionTable(1, QuestionStages.Japan);
        var screen = table.Host;
        Assert.Equal("DDDD", screen.Looks);

        screen.Tap("B");
        // Neither a second thought nor a double tap counts.
        screen.Tap("A");
        screen.Tap("B");
        table.Advance(0.3);
        // The first tap alone is selected. It is not judged yet: the S turns into C only when the
        // answer is revealed.
        Assert.Equal("NSNN", screen.Looks);

        table.Until(() => screen.Get<ExplanationView>().IsVisible, atMost: 6);
        Assert.Equal(("NCNN", QuestionView.State.ContinueTurn), (screen.Looks, screen.View.CurrentState));
        table.Advance(1.2);
        screen.Tap("Next");
        table.Until(() => screen.Next.IsVisible && !screen.View.IsVisible, atMost: 2);
        // A right answer keeps the turn with side 1.
        Assert.Equal(1, screen.Data.CurrentPlayer.UserId);
        Assert.False(screen.Get<ExplanationView>().IsVisible);
    }

    [Fact]
    public void Question_after_question_is_played_by_tapping()
    {
        using var device = new TestDevice();
        using (device.Scene.Enter())
            Stage.Find("Question.Play")!.Open(device.Scene);
        var game = device.Scene.Get<GameModel>().GameData!;
        var view = device.Scene.Get<QuestionView>();
        List<string> played = [];
        foreach (var isRight in new[] { true, true, false, false, true, false, true })
        {
            // A tap before the view takes input and each answer's parent takes taps would be lost,
            // and the wait for the popup would then run out.
            device.AdvanceUntil(() => view is { IsVisible: true, InputActive: true } && view.FindBelow<UIAnswerButton>().All(answer => answer.Parent!.TakesTaps), atMost: 8);
            var question = game.CurrentQuestion!;
            // Kept before the tap, because a wrong answer moves CurrentPlayer on to another side.
            var (side, points) = (game.CurrentPlayer.Name, game.CurrentPlayer.CollectedPoints);
            // Reads as (name == right answer) == isRight. For true this finds the right button,
            // for false the first of the wrong ones.
            device.Tap(view.FindBelow<UIAnswerButton>().First(answer => answer.ButtonName == question.CorrectAnswer == isRight));
            device.AdvanceUntil(() => device.Scene.Root.FindBelow<AnswerPopup>().Any(popup => popup.IsVisible), atMost: 15);
            // Looks the side up by its name, since the current player may be another one by now.
            played.Add($"{side} {game.Players.Find(player => player.Name == side)!.CollectedPoints - points}");
            device.Scene.AdvanceBy(1.5);
            device.Tap(device.Scene.Root.FindBelow<AnswerPopup>().Single(popup => popup.IsVisible).FindBelow<PushButton>().Single());
            // The same question object stays current until the next turn, so a change of reference
            // marks the new question.
            device.AdvanceUntil(() => game.CurrentQuestion != question, atMost: 3);
        }
        // A second right answer in a row brings 200 instead of 100. A wrong one costs 50, passes
        // the turn and ends the row: Grandma Edith starts again at 100 when her turn comes back.
        Assert.Equal(["Grandma Edith 100", "Grandma Edith 200", "Grandma Edith -50", "Ben -50", "Wilhelmina Karlsson 100", "Wilhelmina Karlsson -50", "Grandma Edith 100"], played);
    }

    [Fact]
    public void A_wrong_answer_passes_the_turn_on_every_device()
    {
        using var table = new QuestionTable(3, QuestionStages.Octopus);
        var (host, guest, other) = (table.Host, table.Screens[1], table.Screens[2]);

        // It is side 1's turn, so the guest is told so and no answer changes, not even on its own
        // screen.
        guest.Tap("C");
        Assert.True(guest.Get<NotYourTurnView>().IsVisible);
        Assert.Equal("DDDD", guest.Looks);

        // This device has missed that the side has had its ring question. It follows the host all the same.
        other.Data.Players[1].IsSelectedRingQuestion = true;
        host.Tap("A");
        table.Until(() => table.Screens.All(screen => screen.Get<QuestionResultOverlayView>().IsVisible), atMost: 6);
        // A was tapped and is wrong, C is the right one. The turn is with side 2 on all three
        // devices, also on the one whose data differed.
        Assert.All(table.Screens, screen => Assert.Equal(("INCN", 2), (screen.Looks, screen.Data.CurrentPlayer.UserId)));
        Assert.True(guest.Get<PhotonController>().IsMyTurn);

        table.Advance(1.5);
        // Any device may go on, and two at once go on once.
        other.Tap("Next");
        guest.Tap("Next");
        table.Until(() => table.Screens.All(screen => screen.Next.IsVisible && !screen.View.IsVisible), atMost: 2);
        // Had both taps counted, the turn would have gone past side 2.
        Assert.All(table.Screens, screen => Assert.Equal(2, screen.Data.CurrentPlayer.UserId));
    }

    [Fact]
    public void The_device_whose_turn_it_is_answers_through_the_host()
    {
        // The turn is set in two places: here in the game data of each device, and below in the
        // room, which needs a moment until the other device has heard of it.
        using var table = new QuestionTable(2, QuestionStages.Japan, game => game.CurrentPlayer = game.Players[1], Game.Type.Points);
        var (host, guest) = (table.Host, table.Screens[1]);
        host.Get<PhotonModel>().SetTurnPlayerToRoom("device 2", 2);
        table.Advance(0.2);
        guest.Tap("B");
        table.Until(() => host.Looks == "NCNN" && guest.Looks == "NCNN", atMost: 6);
        // Side 2 starts with 950 points. Both devices must come to the same sum, and it is added
        // once although both show the answer.
        Assert.All(table.Screens, screen => Assert.Equal(950 + 100, screen.Data.CurrentPlayer.CollectedPoints));
        table.Until(() => guest.Get<ExplanationView>().IsVisible, atMost: 10);
    }

    [Fact]
    public void A_late_tap_for_an_earlier_question_takes_nobody_away_from_this_one()
    {
        using var table = new QuestionTable(3, QuestionStages.Japan);
        // Sent straight through the controller, as no answer has been given here that would let
        // the side go on.
        table.Screens[1].Get<PhotonController>().ButtonNextPlayerTappedEvent(table.Screens[1].Next.Name);
        table.Advance(1);
        Assert.All(table.Screens, screen => Assert.True(screen.View.IsVisible));
    }

    [Fact]
    public void When_the_time_is_up_the_next_side_taps_it_away()
    {
        using var table = new QuestionTable(2, QuestionStages.Japan, game => game.TurnTimer = 2);
        table.Until(() => table.Screens.All(screen => screen.Get<TimesUpView>().IsVisible), atMost: 6);
        table.Advance(0.5);
        // Device 2 holds the side that is next, and its tap closes the sign for both devices.
        table.Screens[1].Tap("CloseTimesUp");
        table.Until(() => table.Screens.All(screen => screen.Next.IsVisible && !screen.View.IsVisible), atMost: 3);
        Assert.All(table.Screens, screen => Assert.Equal(2, screen.Data.CurrentPlayer.UserId));
    }

    [Fact]
    public void When_the_time_is_up_the_next_side_may_have_its_final_round()
    {
        using var table = new QuestionTable(2, QuestionStages.Japan, game =>
        {
            game.TurnTimer = 2;
            // As many rings as the game asks for entitle side 2 to the final round. The change
            // runs on each device, so both know of them.
            game.Players[1].CollectedRings = [.. Enumerable.Repeat(new Ring { Color = "Red" }, game.TargetedRings)];
        });
        // The round's clip takes a while on each device.
        foreach (var screen in table.Screens)
            using (screen.Scene.Enter())
                screen.Get<VideoModel>().Init(_ => { }, (_, _) => { });
        table.Until(() => table.Screens.All(screen => screen.Get<TimesUpView>().IsVisible), atMost: 6);
        table.Advance(0.5);
        table.Screens[1].Tap("CloseTimesUp");
        // Allows two seconds more than the test without a final round, for the clip that plays in
        // between.
        table.Until(() => table.Screens.All(screen => screen.Next.IsVisible && !screen.View.IsVisible), atMost: 5);
        Assert.All(table.Screens, screen => Assert.True(screen.Data.IsFinalRound));
    }

    [Theory]
    [InlineData(0, 13)]
    [InlineData(1, 15)] // for the next question
    [InlineData(2, 13)]
    public void An_assist_that_is_used_before_the_sign_is_worth_its_price(int assist, int secondsLeft)
    {
        using var table = new QuestionTable(2, QuestionStages.Japan, game => game.TurnTimer = 1);
        table.Until(() => table.Host.Data.TurnTimer == 0, atMost: 2);
        // The clock is at 0 but the sign is not up yet. An assist used in this gap still counts
        // and keeps the sign away.
        table.Advance(0.6);
        table.Host.Tap(UsedAssists.Types[assist]);
        table.Advance(2.5);
        // After a skip 15 seconds stand still for the next question. With the other two the clock
        // goes on, and 13 fits the same 15 less the two ticks within 2.5 seconds.
        Assert.All(table.Screens, screen => Assert.Equal((false, secondsLeft), (screen.Get<TimesUpView>().IsVisible, screen.Data.TurnTimer)));
    }

    [Fact]
    public void Behind_the_sign_no_assist_is_given_and_none_is_lost()
    {
        using var table = new QuestionTable(1, QuestionStages.Japan, game => game.TurnTimer = 1);
        var side = table.Host.Data.CurrentPlayer;
        // ToList takes the amounts as they are now. Without it the query would run only at the
        // comparison and match itself.
        var held = side.Assists.Select(assist => assist.Amount).ToList();
        table.Until(() => table.Host.Get<TimesUpView>().IsVisible, atMost: 5);
        // As from a device with a slow line.
        table.Host.Do(room =>
        {
            room.SelectTimeAssist();
            room.SelectSkipAssist();
            room.SelectFiftyFiftyAssist();
        });
        table.Advance(1);
        Assert.Equal(held, side.Assists.Select(assist => assist.Amount));
        // The sign stays and the clock gets no time, not even from the assist that adds some.
        Assert.Equal((true, 0), (table.Host.Get<TimesUpView>().IsVisible, table.Host.Data.TurnTimer));
    }

    [Theory]
    [InlineData(TurnTime.Type.Normal, 2, QuestionView.State.NextPlayer)]
    [InlineData(TurnTime.Type.NoTimer, 1, QuestionView.State.ContinueTurn)]
    public void A_right_answer_in_the_last_moment_counts_but_leaves_no_time_for_another_question(TurnTime.Type time, int next, QuestionView.State state)
    {
        // Both values are set before the question shows. With the single second gone, the tap
        // below comes at 0 but ahead of the sign.
        using var table = new QuestionTable(2, QuestionStages.Japan, game => (game.TurnTimeType, game.TurnTimer) = (time, 1), Game.Type.Points);
        table.Until(() => table.Host.Data.TurnTimer == 0, atMost: 2);
        table.Host.Tap("B");
        table.Until(() => table.Screens.All(screen => screen.Get<ExplanationView>().IsVisible), atMost: 12);
        // The 100 points are given in both cases. With a normal clock the turn still goes to side
        // 2, while without a timer side 1 goes on.
        Assert.All(table.Screens, screen => Assert.Equal((next, 1250 + 100, state), (screen.Data.CurrentPlayer.UserId, screen.Data.Players[0].CollectedPoints, screen.View.CurrentState)));
        table.Advance(1.5);
        table.Host.Tap("Next");
        table.Until(() => table.Screens.All(screen => screen.Next.IsVisible && !screen.View.IsVisible), atMost: 3);
    }

    [Fact]
    public void Nobody_is_hurried_who_has_answered()
    {
        // Starts two ticks above the last seconds, so that the answer can be given half a second
        // before they begin.
        using var table = new QuestionTable(2, QuestionStages.Japan, game => game.TurnTimer = QuestionMusic.LastSeconds + 2);
        table.Until(() => table.Host.Data.TurnTimer == QuestionMusic.LastSeconds + 1, atMost: 2);
        table.Advance(0.5);
        table.Host.Tap("B");
        // The clock still makes this tick although the answer is given. That is the moment at
        // which the music would start.
        table.Until(() => table.Host.Data.TurnTimer == QuestionMusic.LastSeconds, atMost: 1);
        table.Advance(0.1);
        Assert.All(table.Screens, screen => Assert.DoesNotContain(
            screen.Get<AudioModel>().Players, player => player.Name == Constants.MUSIC_QUESTIONSCREENLASTFOURSECONDS && player.Source.IsPlaying));
    }

    [Fact]
    public void Fifty_fifty_takes_two_wrong_answers_away_once()
    {
        using var table = new QuestionTable(2, QuestionStages.Japan);
        table.Host.Tap(Constants.ASSIST_HALFHALF);
        // The second tap must neither take more answers away nor bring the amount below 0.
        table.Host.Tap(Constants.ASSIST_HALFHALF);
        table.Advance(3);
        Assert.Equal(2, table.Host.Looks.Count(look => look == 'H'));
        // The right answer, B, is never among the two that go.
        Assert.Equal('D', table.Host.Looks[1]);
        // Both devices hide the same two answers, so the choice is shared and not drawn on each of
        // them.
        Assert.All(table.Screens, screen => Assert.Equal((table.Host.Looks, 0), (screen.Looks, screen.Data.CurrentPlayer.Assists[2].Amount)));

        table.Host.Tap("B");
        table.Until(() => table.Host.Looks == "NCNN", atMost: 5);
    }

    [Fact]
    public void A_skipped_question_makes_room_for_another_one()
    {
        using var table = new QuestionTable(2, QuestionStages.Japan);
        table.Host.Tap(Constants.ASSIST_SKIP);
        // Too late: the question is gone.
        table.Host.Tap("B");
        table.Until(() => table.Screens.All(screen => screen.Next.IsVisible), atMost: 8);
        // The turn stays with side 1, and one of its two skips is used up.
        Assert.All(table.Screens, screen => Assert.Equal((1, 1), (screen.Data.CurrentPlayer.UserId, screen.Data.CurrentPlayer.Assists[1].Amount)));
        Assert.Null(table.Host.Data.CurrentQuestion!.SelectedAnswer);
    }

    [Theory]
    [InlineData("B")]
    [InlineData(Constants.ASSIST_SKIP)]
    public void Whoever_is_faster_than_the_entrance_starts_no_clock(string tapped)
    {
        using var table = new QuestionTable(1, QuestionStages.Japan, waits: false);
        // The tap comes at 3.6 of the 4.2 seconds of the entrance. The wait after it goes well
        // past the end, where the clock would otherwise start.
        table.Advance(3.6);
        table.Host.Tap(tapped);
        table.Advance(1.5);
        Assert.False(table.Host.Get<GameModel>().IsTurnTimeRunning);
        Assert.Equal(70, table.Host.Data.TurnTimer);
    }

    [Fact]
    public void What_comes_after_the_skip_counts_for_nothing()
    {
        using var table = new QuestionTable(1, QuestionStages.Japan, type: Game.Type.Points);
        var side = table.Host.Data.CurrentPlayer;
        var (points, extraTimes) = (side.CollectedPoints, side.Assists[0].Amount);
        table.Host.Tap("Skip");
        // Calls the controller directly, as messages that were under way when the skip came. The
        // scene has to be entered for this.
        using (table.Host.Scene.Enter())
        {
            table.Host.Get<PhotonController>().SelectTimeAssist();
            table.Host.Get<PhotonController>().SubmitAnswer("B");
        }
        table.Advance(3);
        Assert.Equal((points, extraTimes), (side.CollectedPoints, side.Assists[0].Amount));
    }

    [Fact]
    public void An_assist_asked_for_after_the_answer_is_refused()
    {
        using var table = new QuestionTable(1, QuestionStages.Japan);
        table.Host.Tap("B");
        using (table.Host.Scene.Enter())
            table.Host.Get<PhotonController>().SelectSkipAssist();
        table.Until(() => table.Host.Looks == "NCNN", atMost: 5);
        // Both skips are still there, and the answer was revealed as if nothing had been asked.
        Assert.Equal(2, table.Host.Data.CurrentPlayer.Assists[1].Amount);
    }

    [Fact]
    public void A_device_that_comes_back_sends_its_answer_again()
    {
        using var table = new QuestionTable(1, QuestionStages.Japan, game =>
        {
            // The question opens with an answer already chosen and two others removed. Nothing is
            // tapped, so the reveal of D as wrong and the change of turn can only come from the
            // stored answer.
            game.CurrentQuestion!.SelectedAnswer = "D";
            game.CurrentQuestion.RemoveFiftyAssistAnswers = ["A", "C"];
        });
        table.Until(() => table.Host.Looks == "NCNI", atMost: 8);
        Assert.Equal(2, table.Host.Data.CurrentPlayer.UserId);
    }
}
