/*
 * Shows one player's points, rings and answers in input fields and writes them back into the same
 * Player object when the button is tapped. Init must run before the button is of use, since it
 * supplies that object. OnSelected follows only if all four fields hold numbers.
 */
using System.Globalization;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.DevTools;

/// <summary>One side's results, to be overwritten.</summary>
public sealed class UIPlayerCell : ListCell<Player>
{
    /// <summary>
    /// The order in which missing rings are handed out; its length is the highest count that can be
    /// reached.
    /// </summary>
    private static readonly string[] RingColours =
        [Constants.RING_GREEN, Constants.RING_ORANGE, Constants.RING_BLUE, Constants.RING_PURPLE, Constants.RING_RED, Constants.RING_YELLOW];

    private readonly Text PlayerName;
    private readonly TextField PointsInput, RingsInput, CorrectAnswerInput, TotalQuestionsPlayedInput;
    private Player playerData = null!;

    public UIPlayerCell()
    {
        PreferredHeight = 120;
        Add(Columns(
            PlayerName = new Text(Fonts.Label) { Align = TextAlign.Left, IsPlain = true, MaxLines = 1, MinSize = 28, MaxSize = 44 },
            PointsInput = Input(), RingsInput = Input(), CorrectAnswerInput = Input(), TotalQuestionsPlayedInput = Input(),
            new PushButton("Button Save", ButtonSetPlayerDataTapped)).Fill());

        static TextField Input() => FormField.Input(9);
    }

    public event Action<Player>? OnSelected;

    /// <summary>The name takes what the others leave.</summary>
    internal static Row Columns(Node name, params ReadOnlySpan<Node> others) => new(24, [name.Grows(), .. others.ToArray().Select(other => other.Wide(250))]);

    public override void Init(Player data)
    {
        playerData = data;
        PlayerName.Value = data.Name;
        Show(PointsInput, data.CollectedPoints);
        Show(RingsInput, data.CollectedRings.Count);
        Show(CorrectAnswerInput, data.CorrectAnswers);
        Show(TotalQuestionsPlayedInput, data.QuestionsPlayed);

        // The invariant culture matches the one used for reading, so an untouched field can be
        // read back.
        static void Show(TextField input, int number) => input.Value = number.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Ends at the first field that holds no number; those before it count.</summary>
    public void ButtonSetPlayerDataTapped()
    {
        // The && chain reads from left to right and writes as it goes. If the third field holds no
        // number, points and rings are already changed, the fourth is not read and OnSelected
        // stays silent.
        if (Read(PointsInput, points => playerData.CollectedPoints = points) && Read(RingsInput, SetRings)
            && Read(CorrectAnswerInput, answers => playerData.CorrectAnswers = answers) && Read(TotalQuestionsPlayedInput, questions => playerData.QuestionsPlayed = questions))
            OnSelected?.Invoke(playerData);

        static bool Read(TextField input, Action<int> write)
        {
            // Accepts a sign and surrounding spaces, so "-5" counts as a number; "1,000" and an
            // empty field do not.
            var isNumber = int.TryParse(input.Value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number);
            if (isNumber)
                write(number);
            return isNumber;
        }
    }

    /// <summary>Rings can only be added. Any other count takes them all.</summary>
    private void SetRings(int count)
    {
        var held = playerData.CollectedRings;
        var missing = RingColours.Where(colour => !held.Exists(ring => ring.Color == colour)).Select(colour => new Ring { Color = colour });
        // A side that holds green and asks for 3 keeps it and gets orange and blue, the first
        // missing colours. A count of 7 exceeds the six colours and gives an empty list. The
        // player gets a new list; the old one is not altered.
        playerData.CollectedRings = count > RingColours.Length || count <= held.Count ? [] : [.. held, .. missing.Take(count - held.Count)];
    }
}
