/*
 * Compares the answer that a ring question's state holds with the wanted one, and makes at most
 * one change through the matching controller. Place returns false after a change and true once
 * nothing is left to do, so it has to be called again until it is true.
 */
using System.Globalization;
using Quillory.Data;
using Quillory.Rings;

namespace Quillory.Tests.Robots;

/// <summary>Puts a right or a wrong answer to any kind of ring question on the screen.</summary>
internal static class RingAnswers
{
    /// <returns>True when it stands there already, and can be locked in.</returns>
    public static bool Place(AppSeat seat, RingGameDataBase state, QuestionData.RingQuestionData question, bool isRight)
    {
        var (options, answer) = (question.Options, question.Answer[0]);
        switch (state)
        {
            case RingSingleChoiceTextData single:
                var one = isRight ? options[answer] : options[answer == 0 ? 1 : 0];
                return single.SelectedAnswer == one || Do(seat, () => seat.Get<RingSingleChoiceTextController>().SelectAnswer(one));
            case RingMultipleChoiceData multiple:
                // One right option is missing, and a wrong one there instead.
                var wanted = isRight ? multiple.Answers : [.. multiple.Answers.Skip(1), options.Except(multiple.Answers).First()];
                // Missing options come first, then surplus ones, one per call. With C and B wanted
                // and A and C selected, B is passed to SelectAnswer first, then A.
                if (wanted.Except(multiple.SelectedAnswer).Concat(multiple.SelectedAnswer.Except(wanted)).FirstOrDefault() is not { } next)
                    return true;
                return Do(seat, () =>
                {
                    if (state is RingMultipleChoiceTextData)
                        seat.Get<RingMultipleChoiceTextController>().SelectAnswer(next);
                    else
                        seat.Get<RingMultipleChoiceImagesController>().SelectAnswer(next);
                });
            case RingSliderRangeData slider:
                var number = double.Parse(options[answer], CultureInfo.InvariantCulture);
                // The wrong value is the end farther from the right one: between 0 and 100, 70
                // gives 0, while 50 or less gives 100.
                var value = (float)(isRight ? number : number > (slider.Parts[0] + slider.Parts[^1]) / 2 ? slider.Parts[0] : slider.Parts[^1]);
                return slider.SliderValue == value || Do(seat, () => seat.Get<RingSliderRangeController>().UpdateSliderValue(value));
            case RingDragAndOrderData order:
                // AsEnumerable picks the Reverse that leaves the question's own list untouched.
                var row = isRight ? options : [.. options.AsEnumerable().Reverse()];
                return order.DropOptions!.SequenceEqual(row) || Do(seat, () => seat.Get<RingDragAndOrderController>().UpdateDropOption(Places(row)));
            case RingDragAndMatchData match:
                // Option i belongs with option i + 4. With a to d matching w to z and drops y, w,
                // z, x, the row is c, a, d, b; reversed, no item keeps its place.
                var pairs = options.Take(4).OrderBy(item => match.DropOptions!.IndexOf(options[options.IndexOf(item) + 4])).ToList();
                if (!isRight)
                    pairs.Reverse();
                return match.MatchOptions!.SequenceEqual(pairs) || Do(seat, () => seat.Get<RingDragAndMatchController>().UpdateMatchOption(Places(pairs)));
            default:
                throw new ArgumentException($"Nobody knows how to answer a {state.GetType().Name}.");
        }
    }

    /// <summary>
    /// Maps each item to its index in the row; a duplicate item would throw.
    /// </summary>
    private static Dictionary<string, int> Places(List<string> row) => row.Index().ToDictionary(item => item.Item, item => item.Index);

    private static bool Do(AppSeat seat, Action action)
    {
        seat.Do(action);
        return false;
    }
}
