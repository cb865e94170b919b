/*
 * Recognises a ring question by the prefix of its text and turns its answers into the options and
 * the answer number that the game gets. Of picks the kind; Build calls that kind's Answers, which
 * checks the counts and the format, and then refuses repeated options. Each kind decides for
 * itself what the number means and whether the given places matter. Broken rules throw a
 * FormatException, whose message reaches the list of mistakes through QuestionFile.
 */
using System.Globalization;
using Quillory.Data;

namespace Quillory.Services.Content;

/// <summary>The six kinds of ring question: how a file names them, and how their answers reach the game.</summary>
internal abstract record RingQuestions(string Prefix, string Type, int Code)
{
    /// <summary>
    /// Of tries these in turn and ignores case. No prefix is the start of another, so the order
    /// does not affect which kind is found.
    /// </summary>
    public static readonly IReadOnlyList<RingQuestions> Types =
    [
        new ChooseAll("choose all:", "MultiChoiceText", 1),
        new ChooseOne("choose one:", "SingleChoiceText", 2),
        new Colours("colours:", "MultipleChoiceImages", 3),
        new Slider("slider:", "SliderRange", 4),
        new Order("order:", "DragAndOrder", 5),
        new Match("match:", "DragAndMatch", 6),
    ];

    /// <summary>Null for an ordinary question.</summary>
    public static RingQuestions? Of(string text) => Types.FirstOrDefault(type => text.StartsWith(type.Prefix, StringComparison.OrdinalIgnoreCase));

    /// <param name="question">Its text alone.</param>
    /// <param name="right">The right answers, as their kind writes them.</param>
    /// <param name="wrong">The other options.</param>
    /// <param name="places">Which of all the answers stands first, second … where their order says nothing.</param>
    public QuestionData.RingQuestionData Build(string question, IReadOnlyList<string> right, IReadOnlyList<string> wrong, int[] places)
    {
        var (options, answer) = Answers(right, wrong, places);
        // A slider is exempt because its four numbers may repeat: "= 5 from 2 to 10 by 2" gives 2,
        // 10, 5, 2.
        if (this is not Slider && options.Distinct().Count() < options.Count) throw new FormatException("an option stands there twice");
        return new QuestionData.RingQuestionData { RingType = Type, Question = question, Options = options, Answer = [answer] };
    }

    /// <summary>
    /// The number is a count of right options for "choose all" and "colours", an index into the
    /// options for "choose one" and the slider, and 0 for the two kinds whose solution lies in the
    /// order of the options.
    /// </summary>
    protected abstract (List<string> Options, int Answer) Answers(IReadOnlyList<string> right, IReadOnlyList<string> wrong, int[] places);

    /// <summary>
    /// The rule doubles as the message, so it should tell the writer of a question what is
    /// expected.
    /// </summary>
    private static void Expect(bool holds, string rule)
    {
        if (!holds) throw new FormatException(rule);
    }

    private sealed record ChooseAll(string Prefix, string Type, int Code) : RingQuestions(Prefix, Type, Code)
    {
        protected override (List<string>, int) Answers(IReadOnlyList<string> right, IReadOnlyList<string> wrong, int[] places)
        {
            Expect(right.Count is >= 2 and <= 4 && right.Count + wrong.Count == 6, "\"choose all\" has six options, two to four of them right");
            // The right options stand first and the number says how many they are: with 2, the
            // first two of six are right. Places are not used, so the order here is no order for
            // display.
            return ([.. right, .. wrong], right.Count);
        }
    }

    private sealed record ChooseOne(string Prefix, string Type, int Code) : RingQuestions(Prefix, Type, Code)
    {
        protected override (List<string>, int) Answers(IReadOnlyList<string> right, IReadOnlyList<string> wrong, int[] places)
        {
            // Together six options, so places holds the numbers 0 to 5, with 0 for the right one.
            Expect(right.Count == 1 && wrong.Count == 5, "\"choose one\" has one right option and five wrong ones");
            // With places 3, 0, 1, 2, 4, 5 the third wrong option comes first and the right one
            // second, so the answer is 1. Wrong options are shifted by one because the right
            // answer takes number 0.
            return ([.. places.Select(place => place == 0 ? right[0] : wrong[place - 1])], Array.IndexOf(places, 0));
        }
    }

    private sealed record Colours(string Prefix, string Type, int Code) : RingQuestions(Prefix, Type, Code)
    {
        // Far enough apart to be told from each other across a table.
        private static readonly Dictionary<string, string> Swatches = new()
        {
            ["red"] = "#E3242B", ["orange"] = "#FF8A1F", ["yellow"] = "#FFD91A", ["green"] = "#1FA34A",
            ["light blue"] = "#7CC8F2", ["blue"] = "#1C4FC4", ["purple"] = "#7B2FA8", ["pink"] = "#FF8FC4",
            ["brown"] = "#7A4A21", ["black"] = "#111111", ["white"] = "#FFFFFF", ["grey"] = "#8E9196",
        };

        protected override (List<string>, int) Answers(IReadOnlyList<string> right, IReadOnlyList<string> wrong, int[] places)
        {
            // Right and wrong colours together must make eight, so two right ones need six wrong
            // ones.
            Expect(right.Count is >= 1 and <= 6 && right.Count + wrong.Count == 8, "\"colours\" has eight colours, one to six of them right");
            // Names must match exactly, lower case included: "Red" is unknown.
            var unknown = right.Concat(wrong).FirstOrDefault(colour => !Swatches.ContainsKey(colour));
            Expect(unknown is null, $"\"{unknown}\" is none of the colours {string.Join(", ", Swatches.Keys)}");
            // The game gets colour codes instead of names, the right ones first. Each name has a
            // code of its own, so a colour written twice is caught by the check in Build.
            return ([.. right.Concat(wrong).Select(colour => Swatches[colour])], right.Count);
        }
    }

    /// <summary>Written as "= 8 from 1 to 21 by 4": the right value, the ends of the scale and its step.</summary>
    private sealed record Slider(string Prefix, string Type, int Code) : RingQuestions(Prefix, Type, Code)
    {
        protected override (List<string>, int) Answers(IReadOnlyList<string> right, IReadOnlyList<string> wrong, int[] places)
        {
            var words = right[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // The pattern asks for exactly seven words, which makes the fixed positions used below
            // valid.
            Expect(right.Count == 1 && wrong.Count == 0 && words is [_, "from", _, "to", _, "by", _], "a slider's answer reads \"= 8 from 1 to 21 by 4\"");
            // Decimals keep steps such as 0.1 exact, so the remainders below can be compared with
            // zero.
            var (value, low, high, step) = (Number(words[0]), Number(words[2]), Number(words[4]), Number(words[6]));
            // The step is tested first, so a step of zero never reaches the remainder. From 1 to
            // 21 by 4 spans 20, which makes five whole steps.
            Expect(step > 0 && high > low && (high - low) % step == 0, "the steps don't fit the scale");
            Expect((high - low) / step is >= 4 and <= 10, "a scale has four to ten steps");
            // On a mark, two steps would be right; in the first one, a slider that nobody moved nearly is.
            Expect(value > low + step && value < high && (value - low) % step != 0, "the right value lies between two marks, and not in the first step");
            // Passes the words on as written, in the order low, high, value, step; 2 is the index
            // of the value. "8 from 1 to 21 by 4" gives 1, 21, 8, 4. It passes the check above, as
            // 8 lies beyond 5 and below 21 and is 3 past a mark.
            return ([words[2], words[4], words[0], words[6]], 2);
        }

        /// <summary>
        /// Takes a leading sign and a decimal point but no thousands separator, so "1,000" is
        /// refused.
        /// </summary>
        private static decimal Number(string text) =>
            decimal.TryParse(text, NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var number)
                ? number
                : throw new FormatException($"\"{text}\" is no number");
    }

    private sealed record Order(string Prefix, string Type, int Code) : RingQuestions(Prefix, Type, Code)
    {
        protected override (List<string>, int) Answers(IReadOnlyList<string> right, IReadOnlyList<string> wrong, int[] places)
        {
            Expect(right.Count == 4 && wrong.Count == 0, "\"order\" has four things, in their right order");
            // The options themselves are the solution, first to last. Places are ignored, so any
            // shuffling has to happen after this.
            return ([.. right], 0);
        }
    }

    /// <summary>Written as "= cat: kitten | dog: puppy | …".</summary>
    private sealed record Match(string Prefix, string Type, int Code) : RingQuestions(Prefix, Type, Code)
    {
        protected override (List<string>, int) Answers(IReadOnlyList<string> right, IReadOnlyList<string> wrong, int[] places)
        {
            // Splits at the first colon followed by a space: "cat:kitten" stays in one piece and
            // is refused below, while "a: b: c" pairs "a" with "b: c".
            var pairs = right.Select(pair => pair.Split(": ", 2, StringSplitOptions.TrimEntries)).ToList();
            Expect(pairs.Count == 4 && wrong.Count == 0 && pairs.TrueForAll(pair => pair.Length == 2), "\"match\" has four pairs such as \"cat: kitten\"");
            // The four left sides come first, then the four right sides in the same order, so
            // option 0 belongs to option 4 and option 3 to option 7. Build compares all eight, so
            // a word may not stand on both sides.
            return ([.. pairs.Select(pair => pair[0]), .. pairs.Select(pair => pair[1])], 0);
        }
    }
}
