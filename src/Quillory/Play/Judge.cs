/*
 * Judges a given answer and books what follows from it: points, rings, assists and the counters of
 * right answers. AnswerQuestion and EndRingQuestion share one path: Decide writes the verdict into
 * the game data, the question joins the answered ones, points are earned or deducted, and Settle
 * stores the points and announces the result. Given finds an earlier verdict on the same question,
 * so that a second call only announces it again. The final round goes its own way, without verdict
 * or points, and sends its result straight to the room.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;

namespace Quillory.Play;

/// <summary>The host's judgement of answers, and what a right one earns besides points.</summary>
internal sealed class Judge(CurrentGame game, Points points, Assists assists, QuestionChoice choice, GameModelOperations operations, PhotonModel room, TurnTimer timer, Log log)
{
    public event Action<Player, int>? OnCorrectAnswer;
    public event Action<Player, int>? OnWrongAnswer;
    /// <summary>
    /// A first answer raises this only when it is right. A repeated one raises it in either case,
    /// with what the verdict has stored.
    /// </summary>
    public event Action<bool>? OnAssistsAwarded;
    public event Action<int, string>? OnRingCollected;

    public void AnswerQuestion(string givenAnswer)
    {
        log.Information($"AnswerQuestion : {givenAnswer}");
        if (game.Data is not { CurrentQuestion: { } question } data)
            return;
        var isRight = givenAnswer == question.CorrectAnswer;
        // If question 12 was judged right at 200 points, another call for 12 with a wrong letter
        // still announces it as right with 200.
        if (Given is { } given)
        {
            log.Information("AnswerQuestion: idempotent re-fire; question already in answered list");
            // Another letter may have come in since: the first verdict stands.
            OnAssistsAwarded?.Invoke(given.HasWonAssists);
            Announce(given);
            return;
        }
        // Takes the id from the current question and the bonus from the game data, so it runs
        // before the question is moved and the bonus is cleared.
        Decide(isRight);
        MoveCurrentQuestionToAnswered();
        log.Information(isRight ? "Correct answer" : "Incorrect answer");
        if (isRight)
        {
            Reward(data);
            OnAssistsAwarded?.Invoke(data.PreQuestionBonus);
            CountRightAnswer(data);
            // Cleared only now, because CountRightAnswer still reads it to hand out the assists.
            data.PreQuestionBonus = false;
        }
        else
            points.Deduct();
        Settle();
    }

    public void EndRingQuestion(bool isWinner, Action<int>? onSuccess)
    {
        var data = game.Running;
        // A host that comes back to its verdict shows it again; nobody earns twice.
        if (Given is { } given)
        {
            Announce(given);
            onSuccess?.Invoke(given.Points);
            return;
        }
        Decide(isWinner);
        MoveCurrentQuestionToAnswered();
        if (isWinner)
        {
            Reward(data);
            CountRightAnswer(data);
        }
        else
            points.Deduct();
        Settle();
        // The same number that Settle has just stored in the verdict, so a repeated call reports
        // it unchanged.
        onSuccess?.Invoke(points.AtStake);
    }

    public void AnswerFinalRoundQuestion(QuestionData questionData, bool isCorrect)
    {
        MoveQuestionToAnswered(questionData, "");
        if (isCorrect)
        {
            game.Running.PreQuestionBonus = false;
            CountAnswer(game.CurrentPlayer);
        }
        var player = game.CurrentPlayer;
        // The final round's screens read nothing but the player from this result.
        room.SendAnswerResultEvent.Send(new AnswerResultData(
            Serialization.SerializePlayerData(player), player.CollectedPoints, isCorrectAnswer: true, timer.IsRunning));
    }

    /// <summary>
    /// An unknown user is ignored, and so is a colour the side already holds.
    /// </summary>
    public void AddRingCollected(int userId, string ringColor)
    {
        if (game.Side(userId) is { } side)
            AddRing(side, new Ring { Color = ringColor });
    }

    public void MoveCurrentQuestionToAnswered()
    {
        if (game.Running.CurrentQuestion is not { } question)
            return;
        question.IsLastUnansweredQuestion = false;
        operations.MoveCurrentQuestionToAnswered(game.Running, "");
    }

    /// <summary>
    /// The question may be another than the current one, whose selected answer and last-question
    /// mark are cleared all the same.
    /// </summary>
    public void MoveQuestionToAnswered(QuestionData questionData, string categoryKey)
    {
        if (game.Running.CurrentQuestion is { } current)
        {
            current.SelectedAnswer = null;
            current.IsLastUnansweredQuestion = false;
        }
        operations.MoveQuestionToAnswered(game.Running, questionData, categoryKey);
    }

    public void AddToAnsweredFinalRoundQuestions(QuestionData questionData) => operations.AddToAnsweredFinalRoundQuestions(game.Running, questionData);

    /// <summary>The verdict on the current question, if there was one already.</summary>
    private Verdict? Given => game.Data is { CurrentQuestion: { } question, Verdict: { IsJudged: true } verdict } && verdict.Id == question.QuestionMasterID ? verdict : null;

    private void Decide(bool isRight)
    {
        var data = game.Running;
        data.Verdict = new()
        {
            Id = data.CurrentQuestion?.QuestionMasterID ?? -1, PlayerId = data.CurrentPlayer.UserId,
            IsJudged = true, IsRight = isRight, HasWonAssists = isRight && data.PreQuestionBonus,
        };
    }

    /// <summary>
    /// Points are earned in any category, a ring only in a ring category with a ring selected. The
    /// side's mark for a ring question goes even if no ring was selected.
    /// </summary>
    private void Reward(GameData data)
    {
        points.Earn();
        if (data.CurrentCategory?.IsRing != true)
            return;
        if (data.SelectedRing is { } ring)
        {
            AddRing(data.CurrentPlayer, ring);
            OnRingCollected?.Invoke(data.CurrentPlayer.UserId, ring.Color);
        }
        data.CurrentPlayer.IsSelectedRingQuestion = false;
    }

    /// <summary>
    /// Compares by colour, so a side holds each colour once however often it is earned.
    /// </summary>
    private static void AddRing(Player player, Ring ring)
    {
        if (!player.CollectedRings.Exists(held => held.Color == ring.Color))
            player.CollectedRings.Add(ring);
    }

    private void CountRightAnswer(GameData data)
    {
        log.Information($"Correct Answer PreQuestionBonus {data.PreQuestionBonus}");
        if (data.PreQuestionBonus)
            assists.AddRewardedAssists(3, null);
        var category = data.CurrentCategory?.Id;
        // The age the question was served for goes before the player's weighted age. The entry
        // must match category and age; if there is none, only that count is left out and the
        // player's own counters still rise.
        var age = (int)(choice.ServedAge ?? data.CurrentPlayer.WeightedAge);
        if (data.CategoryAge.Find(entry => entry.CategoryId == category && entry.AgeId == age) is { } served)
            served.CorrectAnswerCount++;
        if (data.CurrentPlayer.CategoriesPlayed.Find(entry => entry.CategoryId == category) is { } played)
            played.CorrectAnswerCount++;
        CountAnswer(data.CurrentPlayer);
    }

    private static void CountAnswer(Player player)
    {
        player.CorrectAnswers++;
        player.AnsweredCounter++;
    }

    /// <summary>
    /// Needs the verdict from Decide, and comes after Earn or Deduct. The points must be stored
    /// before Announce, which passes them on from the verdict.
    /// </summary>
    private void Settle()
    {
        game.Running.Verdict!.Points = points.AtStake;
        Announce(game.Running.Verdict);
    }

    private void Announce(Verdict verdict)
    {
        // After a verdict the turn may have passed on: it is still that side's.
        if (game.Side(verdict.PlayerId) is { } player)
            (verdict.IsRight ? OnCorrectAnswer : OnWrongAnswer)?.Invoke(player, verdict.Points);
    }
}
