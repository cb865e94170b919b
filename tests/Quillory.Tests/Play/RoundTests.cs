/*
 * Plays whole rounds on a GameTable and checks scores, turns, the clock, the question pools, the
 * final round and the save files. Play asks and answers in one step; Ask and Answer are used apart
 * where something has to happen in between. A right answer keeps the turn and a wrong one passes
 * it from Ada to Ben to Cleo, so the list of answers in a test also decides who plays. Model and
 * controller calls go through the device's Do, and Advance lets time pass and messages reach the
 * guests.
 */
using Quillory.Data;
using Quillory.Engine.Files;

namespace Quillory.Tests.Play;

public sealed class RoundTests
{
    [Fact]
    public void Three_devices_agree_after_every_answer()
    {
        using var table = new GameTable(devices: 3, game => game.GameType = Quillory.Data.Game.Type.Points);
        table.Start();
        // Ada answers right, right, wrong for 100 + 200 - 50, Ben is wrong for -50, Cleo gets 100
        // - 50. Ada's second turn adds 100 - 50, which makes 300, and Ben is next in round 2.
        foreach (var isRight in new[] { true, true, false, false, true, false, true, false })
        {
            table.Play(isRight);
            foreach (var guest in table.Guests)
                Assert.Equal(Standing(table.Game), Standing(guest.Model.GameData!));
        }
        Assert.Equal([300, -50, 50], table.Game.Players.OrderBy(side => side.UserId).Select(side => side.CollectedPoints));
        Assert.Equal((2, "Ben"), (table.Game.RoundsPlayed, table.Game.CurrentPlayer.Name));

        // Puts the shared state into one line, so that a difference between two devices shows up
        // as a readable text.
        static string Standing(GameData game) => string.Join(' ', game.Players.Select(side => $"{side.Name} {side.CollectedPoints} {side.CorrectAnswers}"))
            + $", {game.CurrentPlayer.Name} in round {game.RoundsPlayed} after {game.CurrentQuestion!.QuestionMasterID} with {game.TurnTimer} s, {game.questionCorrectnessData} %";
    }

    [Fact]
    public void A_device_that_dropped_out_leaves_the_game_to_the_others()
    {
        using var table = new GameTable(devices: 3);
        table.Start();
        table.Ask();
        var gone = table.Guests.First();
        // The link drops between question and answer. The two wrong answers that follow take the
        // turn from Ada past Ben to Cleo, and the remaining guest must hear of both.
        gone.Seat.Link.Drop();
        table.Answer(isRight: false);
        table.Play(false);
        Assert.Equal("Cleo", table.Game.CurrentPlayer.Name);
        Assert.Equal("Cleo", table.Guests.Last().Model.GameData!.CurrentPlayer.Name);
        Assert.NotNull(gone.Model.GameData);
    }

    [Fact]
    public void The_time_of_a_turn_covers_all_its_questions_and_then_passes_it()
    {
        using var table = new GameTable(devices: 2);
        var timeouts = 0;
        table.Model.OnGameTimeout += () => timeouts++;
        table.Start();
        table.Ask();
        // Ten of the 25 seconds go to the first question, so the second one starts with 15.
        table.Advance(10.1);
        table.Answer(isRight: true);
        Assert.Equal(15, table.Game.TurnTimer);
        table.Ask();
        // Ask has set the countdown going already, so this is a second start. It must not count
        // twice: after 14.5 seconds 14 are spent and the guest still shows 1.
        table.Host.Do(table.Model.StartTurnTimer);
        table.Advance(14.5);
        Assert.Equal((0, 1, 14), (timeouts, table.Guests.Single().Model.TurnTime, table.Model.SpendQuestionTime));
        table.Advance(1);
        Assert.Equal((1, 0), (timeouts, table.Guests.Single().Model.TurnTime));
        // In this test the event only raises a counter; it is this call that passes the turn. Ben
        // then starts with the full 25 seconds.
        table.Host.Do(table.Host.Controller.GameTimeOut);
        table.Advance(0.1);
        Assert.Equal(("Ben", 25), (table.Guests.Single().Model.GameData!.CurrentPlayer.Name, table.Guests.Single().Model.TurnTime));
    }

    [Fact]
    public void A_turn_ends_once_for_its_question()
    {
        using var table = new GameTable();
        table.Start();
        table.Play(false);
        var resets = table.Host.Others.DieResets;
        // Play has already passed the turn to Ben. A second end for the same question must not
        // move it on to Cleo, though the die is reset once more.
        table.Host.Do(table.Host.Controller.TurnEnd);
        Assert.Equal(("Ben", resets + 1), (table.Game.CurrentPlayer.Name, table.Host.Others.DieResets));
    }

    [Fact]
    public void A_category_that_runs_out_asks_again_and_goes_on_judging()
    {
        using var table = new GameTable(questions: 1, change: game => game.GameType = Quillory.Data.Game.Type.Points);
        table.Start();
        // Ada gets 100 + 200 - 50, Ben 100 - 50, Cleo -50, and Ada loses another 50, which leaves
        // 200, 50 and -50. All seven answers go to the one question there is.
        table.Play(true, true, false, true, false, false, false);
        Assert.Equal([200, 50, -50], table.Game.Players.Select(side => side.CollectedPoints));
        Assert.Equal(("Ben", 2, 1), (table.Game.CurrentPlayer.Name, table.Game.RoundsPlayed, table.Game.QuestionsAnswered));
        // Nobody answers in time: the only question is still there.
        table.Ask();
        table.Host.Do(table.Host.Controller.GameTimeOut);
        table.Play(true);
        Assert.Empty(table.Host.Alerts.Shown);
    }

    [Fact]
    public void A_question_that_nobody_answered_in_time_has_been_asked()
    {
        using var table = new GameTable(questions: 12);
        table.Start();
        table.Ask();
        var missed = table.Game.CurrentQuestion!.QuestionMasterID;
        table.Host.Do(table.Host.Controller.GameTimeOut);
        // Twelve questions less the missed one are eleven, so these answers use up the category
        // without starting it again. Being right each time, they all belong to one turn.
        table.Play(Enumerable.Repeat(true, 11));
        Assert.DoesNotContain(table.Asked, line => line.Contains($" {missed} "));
    }

    [Fact]
    public void Without_any_question_the_player_is_told()
    {
        using var table = new GameTable(questions: 0);
        var failed = 0;
        table.Model.OnQuestionChooseFailed += () => failed++;
        table.Start();
        table.Ask();
        // Single also checks that the player is told once and not repeatedly.
        Assert.Equal(Constants.QUESTION_ERROR, Assert.Single(table.Host.Alerts.Shown).Alert.TitleTerm);
        Assert.Equal(1, failed);
    }

    [Fact]
    public void A_question_whose_picture_is_missing_never_comes_back()
    {
        using var table = new GameTable(questions: 2);
        table.Start();
        table.Ask();
        var missing = table.Game.CurrentQuestion!.QuestionMasterID;
        table.Host.Do(table.Model.RemoveCurrentQuestion);
        // Only one question is left for three answers, so the category has to start again, and
        // even then the removed one must stay away.
        table.Play(true, true, true);
        Assert.DoesNotContain(table.Asked, line => line.Contains($" {missing} "));
    }

    [Fact]
    public void The_rings_lead_into_the_final_round_and_its_winner_wins()
    {
        using var table = new GameTable(devices: 2, game => game.GameType = Quillory.Data.Game.Type.Points);
        var finals = 0;
        table.Model.OnFinalRoundStarted += _ => finals++;
        table.Start();
        foreach (var colour in new[] { "Red", "Red", "Blue" })
        {
            // Checked before each answer: neither the first Red nor the second may start the final
            // round, only the answer to Blue.
            Assert.Equal(0, finals);
            table.Ask(colour);
            table.Answer(isRight: true);
        }
        // The last answer comes in twice: the same final round, the same attempt.
        table.Host.Do(() => table.Model.AnswerQuestion("B"));
        table.Advance(0.1);
        // The event has come twice, once for each copy of the answer, but the attempt is counted
        // once.
        Assert.Equal((2, 1, 1500), (finals, table.Game.CurrentPlayer.FinalRoundAttempts, table.Game.CurrentPlayer.CollectedPoints));

        // Lost: the next try is at her next turn.
        table.Host.Do(() => table.Host.Controller.TurnEnd(finalRoundId: 4));
        // The repeated end of the same final round must be ignored, or the turn would go past Ben
        // to Cleo.
        table.Host.Do(() => table.Host.Controller.TurnEnd(finalRoundId: 4));
        Assert.Equal("Ben", table.Game.CurrentPlayer.Name);
        // Ben and Cleo both miss, so the turn is back with Ada and her second attempt starts at
        // once, as the third event.
        table.Play(false, false);
        Assert.Equal((3, 2, true), (finals, table.Game.CurrentPlayer.FinalRoundAttempts, table.Game.IsFinalRound));

        var question = table.Model.ChooseFinalRoundQuestion()!;
        table.Host.Do(() => table.Model.AnswerFinalRoundQuestion(question, isCorrect: true));
        table.Host.Do(table.Host.Controller.GameOver);
        table.Advance(0.2);
        // The guest must arrive at the same 2500 points as the host, up from 1500 before the final
        // round was won.
        foreach (var device in table.Guests.Prepend(table.Host))
            Assert.Equal(2500, device.Model.GameData!.Players[0].CollectedPoints);
        // GameOver has to stop the clock, so three more seconds must add nothing.
        var played = table.Game.TimePlayed;
        table.Advance(3);
        Assert.Equal(played, table.Game.TimePlayed);
    }

    [Fact]
    public void A_seeded_game_plays_again_to_the_letter()
    {
        // Two separate tables must give the same text. A random draw that does not come from the
        // seeded source would make them differ.
        Assert.Equal(Played(), Played());

        static string Played()
        {
            using var table = new GameTable(questions: 200);
            var letters = "";
            table.Model.OnFiftyFiftyAssist += (taken, _) => letters += string.Concat(taken);
            table.Host.Do(() => table.Model.ShufflePlayers(null));
            table.Start();
            for (var turn = 0; turn < 12; turn++)
            {
                table.Ask();
                table.Host.Do(table.Model.AssistFiftyFifty);
                table.Host.Do(() => table.Model.AddRewardedAssists(2, null));
                // Turns 0, 3, 6 and 9 are answered wrong, so the play goes round the sides instead
                // of staying with the first.
                table.Answer(turn % 3 != 0);
            }
            var sides = "";
            table.Host.Do(() => sides = Serialization.SerializeObject(table.Game.Players));
            return string.Join('\n', table.Asked) + letters + sides;
        }
    }

    [Fact]
    public void The_save_is_whole_after_every_step()
    {
        using var table = new GameTable();
        var folder = table.Host.Scene.Get<DataFolder>().Root;
        table.Start();
        // Ada answers right and then wrong, so the steps cover a kept and a passed turn, an assist
        // used during a question and a change of the board.
        Step[] steps = [t => t.Ask(), t => t.Host.Do(t.Model.AssistExtraTime), t => t.Answer(true), t => t.Ask("Red"), t => t.Answer(false), t => t.Host.Do(() => t.Model.SelectBoardType(Board.Type.Virtual))];
        foreach (var step in steps)
        {
            step(table);
            // Read as the next start would: nothing but what lies on the disk.
            Assert.Contains("\"SavedGame\": \"gameSaved\"", File.ReadAllText(Path.Join(folder, "settings.json")));
            var saved = Serialization.Deserialize(File.ReadAllText(Path.Join(folder, "SavedGameData.json")));
            Assert.Equal(table.Game.CurrentQuestion!.QuestionMasterID, saved.CurrentQuestion!.QuestionMasterID);
            // The pools are read from files of their own, so they are counted only after this
            // call.
            table.Host.Recovery.RestoreQuestionsContentFromSavedFiles(saved);
            // A question may move between the three pools but must not get lost or doubled, so
            // they add up to 40. A pool without this category gives null, which Sum leaves out.
            Assert.Equal(40, new[] { saved.UnansweredQuestions, saved.SpentQuestions, saved.AnsweredQuestions }.Sum(pool => pool!.GetValueOrDefault(GameTable.Facts)?.Count));
            Assert.Equal(2, saved.UnansweredFinalRoundQuestions!.Count);
        }

        table.Host.Do(table.Host.Controller.LoadGameFromSavedFile);
        // It has to be the same object and not an equal copy, or points given to the current
        // player would not show up in the list.
        Assert.Same(table.Game.CurrentPlayer, table.Game.Players[1]);
        Assert.Equal(Constants.COLOR_ORANGE, table.Game.Categories[1].CategoryColor);
        // Ben is right once and then wrong, which hands the turn to Cleo. His one right answer
        // must be found in the list of players.
        table.Play(true, false);
        Assert.Equal(("Cleo", 1), (table.Game.CurrentPlayer.Name, table.Game.Players[1].CorrectAnswers));
    }

    [Fact]
    public void A_host_that_comes_back_has_its_questions_again()
    {
        using var table = new GameTable();
        table.Start();
        table.Play(true);
        table.Host.Do(table.Model.SaveGame);
        var copy = Serialization.Deserialize(File.ReadAllText(Path.Join(table.Host.Scene.Get<DataFolder>().Root, "SavedGameData.json")));
        // The ids are taken before the running game is reset, and only then does the copy become
        // the game.
        table.Host.Do(() =>
        {
            table.Host.Recovery.SaveQuestionsIds(copy);
            table.Model.ResetGame();
            table.Model.SetGameData(copy);
        });
        // One of the 40 questions was answered before the save, which leaves 39.
        Assert.Equal((39, 1), (copy.UnansweredQuestions![GameTable.Facts].Count, copy.QuestionsAnswered));
        var played = copy.TimePlayed;
        table.Play(false);
        table.Advance(1);
        // The copy itself has to change, since it is now the live game, and its clock must run
        // again.
        Assert.Equal(("Ben", played + 1), (copy.CurrentPlayer.Name, copy.TimePlayed));
    }

    private delegate void Step(GameTable table);
}
