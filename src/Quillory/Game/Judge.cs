/*
 * Judges answers, settles points, rings and counts on the current side, and announces the verdict
 * through the right or the wrong event. AnswerQuestion and EndRingQuestion first look whether the
 * question is already among the answered ones, and then only announce again. Otherwise they move
 * the question, reward or deduct, and let Settle remember the verdict. AnswerFinalRoundQuestion
 * has neither that check nor the events and sends its result to the room.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Play;

/// <summary>The host's judgement of answers, and what a right one earns besides points.</summary>
internal sealed class Judge(CurrentGame game, Points points, Assists assists, QuestionChoice choice, GameModelOperations operations, IGameRoom room, TurnTimer timer, Log log)
{
    /// <summary>
    /// The verdict settled last and its question. A repeat of that question gets this verdict
    /// whatever the new letter: right first and wrong second stays right. For another question the
    /// repeat's own comparison counts.
    /// </summary>
    private (int QuestionId, bool IsRight)? lastVerdict;

    /// <summary>
    /// Both verdict events carry the current side and the points at stake when they are raised, and
    /// they can come more than once for one question.
    /// </summary>
    public event Action<Player, int>? OnCorrectAnswer;
    public event Action<Player, int>? OnWrongAnswer;
    public event Action<bool>? OnAssistsAwarded;
    public event Action<int, string>? OnRingCollected;

    public void AnswerQuestion(string givenAnswer)
    {
        log.Information($"AnswerQuestion : {givenAnswer}");
        if (game.Data is not { CurrentQuestion: { } question } data)
            return;
        // An exact comparison: another case or a stray space makes the answer wrong.
        var isRight = givenAnswer == question.CorrectAnswer;
        if (WasAnswered(question))
        {
            log.Information("AnswerQuestion: idempotent re-fire; question already in answered list");
            // Another letter may have come in since: the first verdict stands.
            Announce(lastVerdict is { } last && last.QuestionId == question.QuestionMasterID ? last.IsRight : isRight);
            return;
        }
        // The check for a repeat has to come before this move, which would otherwise make a first
        // answer look like one.
        MoveCurrentQuestionToAnswered();
        log.Information(isRight ? "Correct answer" : "Incorrect answer");
        if (isRight)
        {
            // The bonus mark is cleared last, because the event and CountRightAnswer still read
            // it.
            Reward(data);
            OnAssistsAwarded?.Invoke(data.PreQuestionBonus);
            CountRightAnswer(data);
            data.PreQuestionBonus = false;
        }
        else
            points.Deduct();
        Settle(question, isRight);
    }

    public void EndRingQuestion(bool isWinner, Action<int>? onSuccess)
    {
        // Throws when there is no game, where AnswerQuestion quietly returns.
        var data = game.Running;
        // A host that comes back to its verdict shows it again; nobody earns twice.
        if (data.CurrentQuestion is { } question && WasAnswered(question))
        {
            Announce(isWinner);
            onSuccess?.Invoke(points.AtStake);
            return;
        }
        MoveCurrentQuestionToAnswered();
        if (isWinner)
        {
            Reward(data);
            CountRightAnswer(data);
        }
        else
            points.Deduct();
        Settle(data.CurrentQuestion, isWinner);
        onSuccess?.Invoke(points.AtStake);
    }

    public void AnswerFinalRoundQuestion(QuestionData questionData, bool isCorrect)
    {
        MoveQuestionToAnswered(questionData, "");
        if (isCorrect)
        {
            game.Running.PreQuestionBonus = false;
            game.ChangeCurrentSide(CountAnswer);
        }
        var player = game.CurrentPlayer;
        // The final round's screens read nothing but the player from this result.
        room.SendAnswerResult(new AnswerResultData(
            Serialization.SerializePlayerData(player), player.CollectedPoints, isCorrectAnswer: true, timer.IsRunning));
    }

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

    public void MoveQuestionToAnswered(QuestionData questionData, string categoryKey)
    {
        // The marks are cleared on the current question, while questionData is the one that is
        // moved; the two needn't be the same.
        if (game.Running.CurrentQuestion is { } current)
        {
            current.SelectedAnswer = null;
            current.IsLastUnansweredQuestion = false;
        }
        operations.MoveQuestionToAnswered(game.Running, questionData, categoryKey);
    }

    public void AddToAnsweredFinalRoundQuestions(QuestionData questionData) => operations.AddToAnsweredFinalRoundQuestions(game.Running, questionData);

    /// <summary>
    /// Looks by master id, and only in the list under the current category's key. Without a
    /// category or a list the question passes for a new one.
    /// </summary>
    private bool WasAnswered(QuestionData question) =>
        game.CategoryKey is { Length: > 0 } key
        && game.Running.AnsweredQuestions?.GetValueOrDefault(key)?.Exists(answered => answered.QuestionMasterID == question.QuestionMasterID) == true;

    private void Reward(GameData data)
    {
        points.Earn();
        if (data.CurrentCategory?.IsRing != true)
            return;
        if (data.SelectedRing is { } ring)
        {
            // The event below goes out even when AddRing finds the colour already held.
            game.ChangeCurrentSide(player => AddRing(player, ring));
            OnRingCollected?.Invoke(data.CurrentPlayer.UserId, ring.Color);
        }
        // The mark goes even if no ring was selected.
        game.ChangeCurrentSide(player => player.IsSelectedRingQuestion = false);
    }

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
        // The age the question was served for goes before the side's weighted age. Without an
        // entry for this category and age nothing is counted here, but the side's own counts below
        // still rise.
        var age = (int)(choice.ServedAge ?? data.CurrentPlayer.WeightedAge);
        if (data.CategoryAge.Find(entry => entry.CategoryId == category && entry.AgeId == age) is { } served)
            served.CorrectAnswerCount++;
        // The lookup stands inside the change, so that the side and a separate entry each raise
        // their own counts.
        game.ChangeCurrentSide(player =>
        {
            if (player.CategoriesPlayed.Find(entry => entry.CategoryId == category) is { } played)
                played.CorrectAnswerCount++;
            CountAnswer(player);
        });
    }

    private static void CountAnswer(Player player)
    {
        player.CorrectAnswers++;
        player.AnsweredCounter++;
    }

    private void Settle(QuestionData? question, bool isRight)
    {
        // Without a question the old verdict is dropped, as no repeat could be matched to it.
        lastVerdict = question is null ? null : (question.QuestionMasterID, isRight);
        Announce(isRight);
    }

    private void Announce(bool isRight) => (isRight ? OnCorrectAnswer : OnWrongAnswer)?.Invoke(game.CurrentPlayer, points.AtStake);
}
