/*
 * Checks how long a returning guest waits for its host before an alert offers another try. The
 * constructor records a spinning wheel on the host, lets it reach the guest and opens the
 * reconnect view there. The tests then move the clock to either side of the limit and look at the
 * alert.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Questions;
using Quillory.Shell;
using Quillory.Tests.Questions;

namespace Quillory.Tests.Online;

public sealed class ReconnectViewTests : IDisposable
{
    private readonly QuestionTable table = new(2, QuestionStages.Octopus);
    private readonly ModalView alert;

    /// <summary>A guest wants to return while the host's reels turn: it has to wait for what comes of them.</summary>
    public ReconnectViewTests()
    {
        Tell(host =>
        {
            host.InitReconnectData(States.GoldenSpinView, table.Host.Get<PhotonModel>().Room, "device 1");
            host.SetGoldenQuestion(new GoldenQuestion { Result = true });
            host.SetGoldenSpinGameData(new GoldenSpinGameData { SpinStarted = true });
        });
        table.Advance(0.5);
        var guest = table.Screens[1];
        alert = guest.Scene.Root.FindBelow<ModalView>().Single();
        using var running = guest.Scene.Enter();
        guest.Get<UIStoryboard>().AddView(new ReconnectView()).ForceResync();
    }

    private void Tell(Action<ReconnectController> record)
    {
        using (table.Host.Scene.Enter())
            record(table.Host.Get<ReconnectController>());
    }

    public void Dispose() => table.Dispose();

    /// <summary>
    /// The limit lies between 11.5 and 13 seconds, and trying again starts a fresh wait of like
    /// length.
    /// </summary>
    [Fact]
    public void Waiting_ends_after_a_while_and_can_begin_again()
    {
        table.Advance(11.5);
        Assert.False(alert.IsVisible);
        table.Advance(1.5);
        Assert.True(alert.IsVisible);
        table.Screens[1].Tap(Constants.TERM_TRY_AGAIN);
        table.Advance(11);
        Assert.False(alert.IsVisible);
        table.Advance(2);
        Assert.True(alert.IsVisible);
    }

    /// <summary>
    /// Four records at intervals of five seconds make twenty seconds without an alert, because each
    /// restarts the wait, even though the state in it is unchanged. After the last one the usual
    /// limit applies.
    /// </summary>
    [Fact]
    public void A_host_that_goes_on_is_worth_waiting_for()
    {
        for (var record = 0; record < 4; record++)
        {
            table.Advance(5);
            Tell(host => host.SetReconnectState(States.GoldenSpinView));
        }
        table.Advance(11);
        Assert.False(alert.IsVisible);
        table.Advance(2);
        Assert.True(alert.IsVisible);
    }
}
