/*
 * Plays one ring question in a room of two devices, where the guest holds the turn and the host
 * runs the game. The guest does all the choosing and answering, the host only has the kind of
 * question forced on it, and both must reach the same screens and end with the same ring.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Questions;
using Quillory.Rings;
using Quillory.VirtualBoard;

namespace Quillory.Tests.Rings;

/// <summary>Ring questions between the devices of a room.</summary>
public sealed class RingGuestTests
{
    [Fact]
    public async Task A_guest_wins_its_ring_on_its_own_device()
    {
        await using var table = await AppTable.Start(devices: 2);
        var (host, guest) = (table.Seats[0], table.Seats[1]);
        foreach (var seat in table.Seats)
            seat.Register();
        host.SetUpGame(("Ada", "Adult", "Pasko"), ("Ben", "Junior", "Fennick"));
        // The guest takes the first side, so the first turn is played on its device.
        guest.Join(host, host.Game.Players[0].Name);
        host.Tap("Button Play");
        table.WaitForAll<SelectQuestionView>(20);
        table.Advance(10);
        guest.Tap("RingQuestion");
        table.Advance(1);
        if (guest.Get<SelectBoardTypeView>().InputActive)
            guest.Do(() => guest.Get<PhotonController>().SelectBoardType(Board.Type.Physical));
        table.WaitForAll<SelectRingQuestionView>();
        table.Advance(3);
        // Forced on the host although the guest taps the category: the test counts on the host to
        // decide the kind.
        host.Get<RingsModel>().Force(RingType.SingleChoiceText);
        guest.Tap(guest.Game.Categories[2].Category);
        table.WaitForAll<RingSingleChoiceTextView>(20);
        table.Advance(5);
        // Question and button both come from the guest's own device, so they must have reached it.
        var question = guest.Get<RingSingleChoiceTextModel>().RingData!.RingData!;
        guest.Device.Tap(guest.Get<RingSingleChoiceTextView>().FindBelow<UIRingAnswerButton>().Single(option => option.answer == question.Options[question.Answer[0]]));
        table.Advance(1);
        guest.Tap("LockIn");
        table.Until(() => guest.Sees("Next") && host.Sees("Next"), 25, "The result");
        table.Advance(1);
        // One tap by the guest has to move both devices on.
        guest.Tap("Next");
        table.WaitForAll<SelectQuestionView>();
        Assert.All(table.Seats, seat => Assert.Equal([Constants.RING_BLUE], seat.Game.CurrentPlayer.CollectedRings.Select(ring => ring.Color)));
    }
}
