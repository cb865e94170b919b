using System.Globalization;
using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Questions;

/// <summary>Chooses every question of a game. It leaves the pools as they are: moving a question is up to whoever asks it.</summary>
/// <param name="filtersByMedia">Obeys the testers' choice of a kind of media.</param>
public sealed class QuestionSelector(Random random, Log log, bool filtersByMedia = false)
{
    private const string None = "None";

    private readonly List<AgeLevel.Age> alternativeAges = [];

    // Kept from draw to draw: for a large bank a new list costs more than looking at all its questions.
    private readonly List<QuestionData> candidates = [];

    /// <summary>The pool of the last draw: "unanswered", "spentMinusAnswered", "spent", "answered" or "None".</summary>
    public string LastQuestionGotFrom { get; set; } = None;

    /// <summary>The levels between which the last draw chose, the highest first, separated by commas.</summary>
    public string QuestionPriorites { get; set; } = "";

    /// <summary>The ages that the next draw may turn to when it has nothing left for the ideal one. One draw uses them up.</summary>
    public void SetAlternativeAgeGroups(AgeLevel.Age idealAgeGroup)
    {
        alternativeAges.Clear();
        alternativeAges.AddRange([AgeLevel.Age.ADULT, AgeLevel.Age.TEEN, AgeLevel.Age.JUNIOR]);
        alternativeAges.Remove(idealAgeGroup);
    }

    public QuestionData? GetQuestion(QuestionDraw draw) => GetQuestion(
        draw.CategoryKey is { } category
            ? FilteredQuestionsBank.CreateForNormalRound(draw.Game, category, log)
            : FilteredQuestionsBank.CreateForFinalRound(draw.Game, log),
        draw.IdealAge, draw.RingType, draw.Sorting, draw.Filter, draw.HighestPriorityChance, draw.LowerPriorityDepth);

    /// <param name="ringType">Empty for a normal question.</param>
    /// <param name="highestPriorityChance">Percent.</param>
    /// <returns>Null when there is no question left at all.</returns>
    public QuestionData? GetQuestion(
        FilteredQuestionsBank bank, AgeLevel.Age idealAge, string? ringType, QuestionSorting.SortingType sortingType,
        QuestionFilter.FilterType filterType, int highestPriorityChance, int lowerPriorityDepth)
    {
        if (GetQuestionForAge(idealAge) is { } ideal)
            return ideal;
        AgeLevel.Age[] others = [.. alternativeAges];
        alternativeAges.Clear();
        foreach (var age in others)
            if (GetQuestionForAge(age) is { } question)
                return question;
        return GetAnsweredQuestion(bank.Answered, ringType, filterType);

        QuestionData? GetQuestionForAge(AgeLevel.Age age)
        {
            LastQuestionGotFrom = "unanswered";
            var questions = GetSuitableQuestions(bank.Unanswered, age, ringType, sortingType, filterType, highestPriorityChance, lowerPriorityDepth);
            if (questions.Count == 0)
            {
                Warn("Not found in Unanswered. It will try with Spent");
                questions = GetSpentSuitableQuestions(bank.Spent, bank.Answered, age, ringType, filterType);
            }
            return PickQuestionFromList(questions, sortingType);
        }
    }

    private List<QuestionData> GetSuitableQuestions(
        List<QuestionData> questions, AgeLevel.Age age, string? ringType, QuestionSorting.SortingType sortingType,
        QuestionFilter.FilterType filterType, int highestPriorityChance, int lowerPriorityDepth)
    {
        var suitable = Suitable(questions, age, ringType);
        // Before the draw of a level: the only question of its level is not the last one.
        if (suitable is [{ HigherPriority: 1 } last])
            last.IsLastUnansweredQuestion = true;
        if (suitable.Count > 0 && sortingType is not QuestionSorting.SortingType.SEQUENTIAL && string.IsNullOrEmpty(ringType))
        {
            var level = GetRelevantPriority(suitable, highestPriorityChance, lowerPriorityDepth);
            suitable.RemoveAll(question => question.HigherPriority != level);
        }
        return FilterQuestionsByType(suitable, filterType);
    }

    private List<QuestionData> GetSpentSuitableQuestions(
        List<QuestionData> spent, List<QuestionData> answered, AgeLevel.Age age, string? ringType, QuestionFilter.FilterType filterType)
    {
        var suitable = Suitable(spent, age, ringType);
        Tell($"Spent questions before answered filter: {suitable.Count}");
        LastQuestionGotFrom = "spentMinusAnswered";
        var answeredIds = answered.Select(question => question.QuestionMasterID).ToHashSet();
        var notAnswered = suitable.FindAll(question => !answeredIds.Contains(question.QuestionMasterID));
        Tell($"Spent questions AFTER answered filter: {notAnswered.Count}");
        if (notAnswered.Count == 0)
        {
            Tell("Very rare case of using whole pool os spent questions again as all spent questions were answered in this game");
            LastQuestionGotFrom = "spent";
            notAnswered = suitable;
        }
        return FilterQuestionsByType(notAnswered, filterType);
    }

    /// <summary>Better a question of any age for the second time than none.</summary>
    private QuestionData? GetAnsweredQuestion(List<QuestionData> answered, string? ringType, QuestionFilter.FilterType filterType)
    {
        (LastQuestionGotFrom, QuestionPriorites) = ("answered", "");
        var questions = string.IsNullOrEmpty(ringType) ? answered : answered.FindAll(question => question.RingData?.RingType == ringType);
        questions = FilterQuestionsByType(questions, filterType);
        if (questions.Count == 0)
        {
            Warn("No suitable questions found in Answered. Nothing else can be tried.");
            LastQuestionGotFrom = None;
        }
        return PickQuestionFromList(questions, QuestionSorting.SortingType.RANDOM);
    }

    /// <returns>A list that is good until the next call.</returns>
    private List<QuestionData> Suitable(List<QuestionData> questions, AgeLevel.Age age, string? ringType)
    {
        var isForRing = !string.IsNullOrEmpty(ringType);
        candidates.Clear();
        foreach (var question in questions)
            if (question.IsRingQuestion == isForRing && (!isForRing || question.RingData!.RingType == ringType) && question.IsAgeSuitable((int)age))
                candidates.Add(question);
        return candidates;
    }

    private int GetRelevantPriority(List<QuestionData> questions, int highestPriorityChance, int lowerPriorityDepth)
    {
        QuestionPriorites = GetQuestionsPriorityList(questions);
        var drawn = new PrioritySelector(random, log).GetPriorities(QuestionPriorites, highestPriorityChance, lowerPriorityDepth, sampleSize: 1);
        return int.Parse(drawn[0], CultureInfo.InvariantCulture);
    }

    private static string GetQuestionsPriorityList(List<QuestionData> questions) => string.Join(",",
        questions.Select(question => question.HigherPriority).Distinct().OrderDescending().Select(level => level.ToString(CultureInfo.InvariantCulture)));

    private List<QuestionData> FilterQuestionsByType(List<QuestionData> questions, QuestionFilter.FilterType filterType) => !filtersByMedia ? questions : filterType switch
    {
        QuestionFilter.FilterType.NoFilter => questions,
        QuestionFilter.FilterType.Audio => questions.FindAll(question => question.IsSoundType()),
        QuestionFilter.FilterType.Video => questions.FindAll(question => question.IsVideoType()),
        QuestionFilter.FilterType.Image => questions.FindAll(question => question.IsImageType()),
        _ => [],
    };

    private QuestionData? PickQuestionFromList(List<QuestionData> questions, QuestionSorting.SortingType sortingType) =>
        questions.Count == 0 ? null
        : sortingType is QuestionSorting.SortingType.SEQUENTIAL ? questions[0]
        : questions[random.Next(0, questions.Count)];

    private void Tell(string message) => log.Information("[QuestionSelector] " + message);
    private void Warn(string message) => log.Warning("[QuestionSelector-Warning] " + message);
}
