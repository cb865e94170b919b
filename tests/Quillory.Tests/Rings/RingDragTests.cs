/*
 * Drags cards in the match and order questions and checks where they come to lie. Each drag acts
 * on the view of one device, and its effect is read from the model's record, partly on the other
 * device, as a row of words with one place for each slot. In a match the slots start full, so a
 * drop swaps two cards; in an order they start empty and are filled from a tray. Positions on
 * screen are compared where a card must return or agree between devices.
 */
using System.Numerics;
using Quillory.Data;
using Quillory.Questions;
using Quillory.Rings;

namespace Quillory.Tests.Rings;

public sealed class RingDragTests
{
    /// <summary>
    /// Passed as ready where the cards must already lie in their starting places. A drag made
    /// earlier would meet another layout.
    /// </summary>
    private const double Shuffled = 6.8;

    /// <summary>
    /// An empty slot is written as a dash, so "- Egg" means that the second slot is filled and the
    /// first is not. A record without slots throws instead of passing for an empty one.
    /// </summary>
    private static string Placed(IEnumerable<string?>? slots) => string.Join(' ', slots!.Select(text => text ?? "-"));

    private static UIAnswerDrag Card<T>(RingTable<T> table, string text, int device = 0) where T : RingQuestionBaseView, new() => table.All<UIAnswerDrag>(device).Single(card => card.Name == text);

    [Fact]
    public void A_card_dropped_on_another_changes_places_with_it_on_every_device()
    {
        using var table = new RingTable<RingDragAndMatchView>(RingQuestionStages.Match, devices: 2, Shuffled);
        // A function and not a value, so each assertion reads the record afresh.
        var record = () => Placed(table.Get<RingDragAndMatchModel>(1).RingData!.MatchOptions);
        Assert.Equal("Kangaroo Giraffe Tiger Sloth", record());

        table.Drag(Card(table, "Kangaroo"), Card(table, "Sloth"));
        Assert.Equal("Sloth Giraffe Tiger Kangaroo", record());
        Assert.Equal(Card(table, "Kangaroo").CentreOnScreen, Card(table, "Kangaroo", 1).CentreOnScreen);

        // It lies above its slot, for the eye and the next finger.
        table.Drag(Card(table, "Sloth"), Card(table, "Giraffe"));
        table.Drag(Card(table, "Sloth"), Card(table, "Giraffe"));
        Assert.Equal("Sloth Giraffe Tiger Kangaroo", record());

        // Near it is enough; nowhere is nowhere.
        table.Drag(Card(table, "Kangaroo"), Card(table, "Tiger"), way: 0.7f);
        // Let go at 0.7 of the way, the card still takes the place of Tiger, the last in the row.
        Assert.Equal("Sloth Giraffe Kangaroo Tiger", record());
        var home = Card(table, "Giraffe").CentreOnScreen;
        table.Drag(Card(table, "Giraffe"), new Vector2(640, 900));
        Assert.Equal(("Sloth Giraffe Kangaroo Tiger", home), (record(), Card(table, "Giraffe").CentreOnScreen));

        // The second device only looks on.
        table.Drag(Card(table, "Giraffe", 1), Card(table, "Sloth", 1), device: 1);
        Assert.True(table.RefusesTaps(1));
        Assert.Equal("Sloth Giraffe Kangaroo Tiger", record());
    }

    [Fact]
    public void Wrong_pairs_are_put_right_before_the_words()
    {
        using var table = new RingTable<RingDragAndMatchView>(RingQuestionStages.Match, ready: Shuffled);
        // Picked before the lock-in, while the starting order still holds a wrong pair; First
        // throws if it doesn't.
        var wrong = table.All<UIAnswerDrag>().First(card => !card.dragAndDropData.IsCorrect);
        table.Submit();
        // Too late.
        table.Drag(wrong, table.All<UIAnswerDrag>().First(card => card != wrong));
        table.Until(() => table.Locked() == "Wrong!", atMost: 5);
        // AnswerId is the index of the slot where a card belongs. Only heights are compared, and
        // exactly, so the wait ends when each card is level with its slot. The result overlay must
        // not have come up by then.
        table.Until(() => table.All<UIAnswerDrag>().All(card => card.AnchoredPosition.Y == table.All<UIAnswerDrop>().ElementAt(card.dragAndDropData.AnswerId).AnchoredPosition.Y), atMost: 3);
        Assert.False(table.Get<QuestionResultOverlayView>().IsVisible);
        table.Until(() => table.Get<QuestionResultOverlayView>().IsVisible, atMost: 3);
    }

    [Fact]
    public void Two_cards_may_have_like_partners()
    {
        // The first four options are the cards, and the partner of each stands four places later:
        // Hen and Duck belong to Yes, Dog and Cat to No.
        var question = new QuestionData.RingQuestionData { RingType = "DragAndMatch", Question = "Who lays eggs?", Options = ["Hen", "Dog", "Duck", "Cat", "Yes", "No", "Yes", "No"] };
        using var table = new RingTable<RingDragAndMatchView>(question, ready: Shuffled);
        var model = table.Get<RingDragAndMatchModel>();
        // Collects, for each partner, the slots that carry it after shuffling. With Yes in slots 0
        // and 3, Duck gets 0 and Hen gets 3; either way round has to count as right.
        var places = new[] { "Yes", "No" }.ToDictionary(partner => partner, partner => new Queue<int>(Enumerable.Range(0, 4).Where(i => model.RingData!.DropOptions![i] == partner)));
        model.UpdateMatchOption(1, new() { ["Duck"] = places["Yes"].Dequeue(), ["Hen"] = places["Yes"].Dequeue(), ["Cat"] = places["No"].Dequeue(), ["Dog"] = places["No"].Dequeue() });
        table.Advance(0.4);
        table.Submit();
        table.Until(() => table.Locked() == "Correct!", atMost: 8);
        // Partners may repeat but cards may not: a match is recorded by card name, and two Hens
        // would share one key.
        question.Options[2] = "Hen";
        Assert.False(model.CanAsk(question));
    }

    [Fact]
    public void An_order_can_be_locked_in_when_every_slot_is_filled()
    {
        using var table = new RingTable<RingDragAndOrderView>(RingQuestionStages.Order, devices: 2);
        var record = () => Placed(table.Get<RingDragAndOrderModel>().RingData!.DropOptions);
        var slots = table.All<UIAnswerDrop>().ToList();
        // The places in the tray are noted before the first drag, for comparison when a card has
        // to go back.
        var tray = table.All<UIAnswerDrag>().ToDictionary(card => card.Name, card => card.AnchoredPosition);

        // Within the tray nothing is to be had.
        table.Drag(Card(table, "Egg"), Card(table, "Butterfly"));
        Assert.Equal(("- - - -", tray["Egg"]), (record(), Card(table, "Egg").AnchoredPosition));

        table.Drag(Card(table, "Egg"), slots[1]);
        table.Drag(Card(table, "Butterfly"), slots[3], way: 0.8f);
        table.Drag(Card(table, "Chrysalis"), slots[2]);
        // Three slots of four are filled, so the key stays closed. The drop at 0.8 of the way was
        // near enough to count.
        Assert.Equal(("- Egg Chrysalis Butterfly", false), (record(), table.CanSubmit()));

        // From a slot onto a card in the tray: that one takes the slot.
        table.Drag(Card(table, "Egg"), Card(table, "Caterpillar"));
        // Egg gives up its slot and returns to its own place in the tray, not to the one that
        // Caterpillar left.
        Assert.Equal(("- Caterpillar Chrysalis Butterfly", tray["Egg"]), (record(), Card(table, "Egg").AnchoredPosition));
        table.Drag(Card(table, "Egg"), slots[0]);
        Assert.Equal(("Egg Caterpillar Chrysalis Butterfly", true, true), (record(), table.CanSubmit(), table.CanSubmit(1)));

        table.Submit();
        table.Until(() => table.Locked(1) == "Correct!", atMost: 5);
        table.Until(() => table.Get<QuestionResultOverlayView>(1).IsVisible, atMost: 8);
    }
}
