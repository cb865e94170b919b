using Quillory.Bonuses;
using Quillory.DevTools;
using Quillory.Finale;
using Quillory.Rings;
using Quillory.Shell;

namespace Quillory.Tests.DevTools;

public sealed class ActivityTestViewTests
{
    [Fact]
    public async Task A_tester_opens_one_activity_after_the_other_without_a_game()
    {
        await using var table = await AppTable.Start();
        var seat = table.Seats[0];
        seat.Register();
        ActivityTestView tests = null!;
        seat.Do(() => tests = seat.Get<UIStoryboard>().AddView(new ActivityTestView()));

        seat.Do(() => tests.ShowBonus("Pitfall"));
        seat.WaitFor<BonusPitfallView>();
        seat.Do(() => Leave(seat));
        table.Advance(3);

        seat.Do(() => tests.ShowRing(RingType.SliderRange));
        seat.WaitFor<RingSliderRangeView>();
        seat.Do(() => Leave(seat));
        table.Advance(3);

        seat.Do(tests.ShowFinalRound);
        seat.WaitFor<FinalRoundQuestionView>();
    }

    private static void Leave(AppSeat seat)
    {
        seat.Get<Quillory.Play.GameController>().FinishGame();
        seat.Get<Quillory.Online.PhotonController>().LeaveRoom();
    }
}
