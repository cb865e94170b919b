/*
 * Draws questions through the selector and notes in the game's data what was served.
 * ChooseQuestion and ChooseRingQuestion share one path: a drawn question goes through Serve, which
 * records it, makes it current and then raises OnQuestionChoose, while a failed draw raises
 * OnQuestionChooseFailed. Pitfall questions are recorded and made current but handed to the caller
 * without an event. Final round questions are only returned, so making them current is left to the
 * caller.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Play;

/// <summary>The host's choice of the next question, and its record of what was served.</summary>
internal sealed class QuestionChoice(CurrentGame game, QuestionSelector selector, GameModelOperations operations, Scene scene)
{
    private const string Pitfall = "PITFALL";

    public event Action<QuestionData>? OnQuestionChoose;
    public event Action? OnQuestionChooseFailed;

    /// <summary>What a tester wants to see.</summary>
    public QuestionFilter.FilterType Filter { get; set; }

    /// <summary>
    /// Works once: the next question that ChooseQuestion finds is marked as the last unanswered
    /// one, then the flag falls back to false. A failed draw leaves it set for the next try.
    /// </summary>
    public bool SetCategoryOutOfQuestion { get; set; }

    /// <summary>The age group for which the last question was drawn; null before the first.</summary>
    public AgeLevel.Age? ServedAge { get; private set; }

    public void ChooseQuestion()
    {
        scene.Log.Information("Choose question");
        game.CurrentPlayer.QuestionsPlayed++;
        var category = game.Running.CurrentCategory;
        // Read once, so that the draw, ServedAge and the CategoryAge entry all speak of the same
        // age.
        var age = game.CurrentPlayer.WeightedAge;
        if (Filter is not QuestionFilter.FilterType.NoFilter)
            scene.Log.Information($"Filtering questions by type : {Filter}");
        selector.SetAlternativeAgeGroups(age);
        // Without a current category nothing is drawn, and the null takes the same way out as an
        // empty draw. Past that check the category is therefore known to exist.
        var question = category is null ? null : selector.GetQuestion(DrawFrom(category, age, null, SortingOf(category), Filter));
        if (question is null)
        {
            ShowQuestionError();
            OnQuestionChooseFailed?.Invoke();
            return;
        }
        if (SetCategoryOutOfQuestion)
            question.IsLastUnansweredQuestion = true;
        SetCategoryOutOfQuestion = false;
        Serve(question, category!, age);
    }

    /// <summary>
    /// A question without RingData counts as a failure too. Failure is told by the event and
    /// onFailed, with no alert; onSuccess runs after the listeners of OnQuestionChoose.
    /// </summary>
    public void ChooseRingQuestion(string ringType, Action? onSuccess, Action? onFailed)
    {
        scene.Log.Information("Choose Ring question");
        var age = game.CurrentPlayer.WeightedAge;
        var category = game.Running.CurrentCategory;
        var question = category is null ? null : GetRingQuestionFromBank(ringType, age, category.Category, category);
        if (question?.RingData is null)
        {
            scene.Log.Error($"[GameModel] ChooseRingQuestion failed: question {(question is null ? "is null" : "has null RingData")} for ringType={ringType}");
            OnQuestionChooseFailed?.Invoke();
            onFailed?.Invoke();
            return;
        }
        // Counted only once a ring question is in hand, so a failed draw leaves the player's share
        // of right answers in Ranking as it was.
        game.CurrentPlayer.QuestionsPlayed++;
        Serve(question, category!, age);
        onSuccess?.Invoke();
    }

    /// <summary>
    /// Only the key comes from categoryKey; sorting, chance and depth are those of currentCategory.
    /// The tester's Filter is not applied. Nothing is recorded, so the caller decides whether the
    /// question is served.
    /// </summary>
    public QuestionData? GetRingQuestionFromBank(string ringType, AgeLevel.Age age, string categoryKey, CategoryData currentCategory)
    {
        selector.SetAlternativeAgeGroups(age);
        return selector.GetQuestion(
            DrawFrom(currentCategory, age, ringType, SortingOf(currentCategory), QuestionFilter.FilterType.NoFilter) with { CategoryKey = categoryKey });
    }

    /// <summary>
    /// Finds out by a real draw whose question is then dropped unrecorded. LastQuestionGotFrom
    /// describes the latest draw, so it must be read after it. A question from any pool but the
    /// unanswered one counts as not available.
    /// </summary>
    public bool RingQuestionAvailable(string ringType)
    {
        if (game.Data is not { CurrentCategory: { } category, CurrentPlayer: { } player })
            return false;
        var age = player.WeightedAge;
        var question = GetRingQuestionFromBank(ringType, age, category.Category, category);
        var isAvailable = question?.RingData is not null && selector.LastQuestionGotFrom == "unanswered";
        scene.Log.Information($"[RingOverride] Ring question {(isAvailable ? "available" : "not available")} for {ringType} - {category.Category} - {age}, "
            + $"LastQuestion from {selector.LastQuestionGotFrom}");
        return isAvailable;
    }

    public QuestionData? ChoosePitfallQuestion()
    {
        // A game without this category gets null and no alert; only a failed draw is shown to the
        // player.
        if (game.Running.Categories.Find(category => category.Category == Pitfall) is not { } pitfall)
            return null;
        var age = game.CurrentPlayer.WeightedAge;
        var question = selector.GetQuestion(DrawFrom(pitfall, age, null, QuestionSorting.SortingType.RANDOM, QuestionFilter.FilterType.NoFilter));
        if (question is null)
        {
            ShowQuestionError();
            return null;
        }
        Record(question, pitfall, age);
        // Set directly rather than through MakeCurrent, so the question before keeps its picture.
        game.Running.CurrentQuestion = question;
        scene.Log.Information($"PITFALL Question chosen: {question.QuestionMasterID}");
        return question;
    }

    public void AnswerPitfallQuestion(QuestionData question) => operations.MoveToAnsweredOf(game.Running, question, Pitfall);

    public QuestionData? ChooseFinalRoundQuestion()
    {
        var (data, player) = (game.Running, game.CurrentPlayer);
        player.QuestionsPlayed++;
        player.IsSelectedRingQuestion = false;
        if (data.CurrentCategory is { } category)
            category.IsRandom = category.IsRing = false;
        // No category and no ring type narrow this draw. The 100 and 1 stand where DrawFrom passes
        // a category's priority chance in percent and its lower priority depth.
        var question = selector.GetQuestion(new QuestionDraw(
            data, null, player.WeightedAge, null, QuestionSorting.SortingType.RANDOM, QuestionFilter.FilterType.NoFilter, 100, 1));
        if (question is null)
        {
            ShowQuestionError();
            return null;
        }
        scene.Log.Information($"Spent question pool size: {data.SpentFinalRoundQuestions?.Count ?? 0}");
        if (data.SpentFinalRoundQuestions?.RemoveAll(spent => spent.QuestionMasterID == question.QuestionMasterID) > 0)
            scene.Log.Information($"Removing question from spent pool, question id: {question.QuestionMasterID}");
        return question;
    }

    /// <summary>Takes the current question, whose picture, sound or video is missing, out of the game.</summary>
    public void RemoveCurrentQuestion()
    {
        // The question may lie in any of the three pools, since AskAgain moves answered ones to
        // the spent pool, so all are searched under the current category's key. It stays the
        // CurrentQuestion.
        if (game.Data is not { CurrentQuestion: { } question } data)
            return;
        Remove(data.UnansweredQuestions, "unanswered");
        Remove(data.AnsweredQuestions, "answered");
        Remove(data.SpentQuestions, "spent");

        void Remove(Dictionary<string, List<QuestionData>>? pool, string name)
        {
            if (operations.RemoveQuestion(question, pool, game.CategoryKey))
                scene.Log.Information($"[GameModel] Removed question with media error from {name}: {question.QuestionMasterID}");
        }
    }

    /// <summary>Makes the question the current one and lets go of the picture of the one before.</summary>
    public void MakeCurrent(QuestionData question)
    {
        scene.Log.Information("Setting a new CurrentQuestion in gameData");
        // Making the same question current again must not dispose the picture it still needs.
        // Image is set to null because the old question can live on in a pool and would otherwise
        // offer a disposed picture when asked again.
        if (game.Running.CurrentQuestion is { Image: { } image } previous && !ReferenceEquals(previous, question))
        {
            scene.Log.Information($"It will dispose texture from previous question: {(image as Engine.Drawing.PixelPicture)?.Name}");
            (image as IDisposable)?.Dispose();
            previous.Image = null;
        }
        game.Running.CurrentQuestion = question;
    }

    private void Serve(QuestionData question, CategoryData category, AgeLevel.Age age)
    {
        Record(question, category, age);
        scene.Log.Information($"Question chosen: {question.QuestionMasterID}");
        MakeCurrent(question);
        OnQuestionChoose?.Invoke(question);
    }

    private void Record(QuestionData question, CategoryData category, AgeLevel.Age age)
    {
        ServedAge = age;
        AskAgain(question, category.Category);
        // Counted per category and age for the whole game, but per category alone for the player.
        // If one player gets a category at two ages, CategoryAge has two entries of 1 and
        // CategoriesPlayed one entry of 2.
        var served = game.Running.CategoryAge.Find(entry => entry.CategoryId == category.Id && entry.AgeId == (int)age);
        if (served is null)
            game.Running.CategoryAge.Add(served = new CategoryAgeData { CategoryId = category.Id, AgeId = (int)age });
        served.TotalQuestionsServed++;
        var played = game.CurrentPlayer.CategoriesPlayed.Find(entry => entry.CategoryId == category.Id);
        if (played is null)
            game.CurrentPlayer.CategoriesPlayed.Add(played = new CategoryPlayedData { CategoryId = category.Id });
        played.QuestionPlayed++;
    }

    /// <summary>A category that has run out asks answered questions again; in the answered pool they would never be judged.</summary>
    private void AskAgain(QuestionData question, string key)
    {
        // A question that was not in the answered pool, such as a fresh one, ends here and stays
        // where it is.
        if (!operations.RemoveQuestion(question, game.Running.AnsweredQuestions, key) || game.Running.SpentQuestions is not { } spent)
            return;
        if (!spent.TryGetValue(key, out var questions))
            spent[key] = questions = [];
        questions.Add(question);
    }

    /// <summary>
    /// The chance is a fraction in the category and a whole percentage in the draw: 0.75 becomes
    /// 75, and the cast cuts off decimals.
    /// </summary>
    private QuestionDraw DrawFrom(
        CategoryData category, AgeLevel.Age age, string? ringType, QuestionSorting.SortingType sorting, QuestionFilter.FilterType filter) =>
        new(game.Running, category.Category, age, ringType, sorting, filter, (int)(category.HighestPriorityChance * 100), category.LowerPriorityDepth);

    /// <summary>
    /// Any sequence other than SEQUENTIAL, a missing one included, means random.
    /// </summary>
    private static QuestionSorting.SortingType SortingOf(CategoryData category) =>
        category.CategorySequence == Constants.SEQUENTIAL ? QuestionSorting.SortingType.SEQUENTIAL : QuestionSorting.SortingType.RANDOM;

    private void ShowQuestionError() => scene.Get<IAlerts>().Tell(Constants.QUESTION_ERROR, Constants.QUESTION_ERROR_DESCRIPTION);
}
