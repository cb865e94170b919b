/*
 * Moves a fake clock past an Activity to show that rest counts only once the work that was begun
 * has ended.
 */
using Microsoft.Extensions.Time.Testing;
using Quillory.Services.Hosting;

namespace Quillory.Tests.Services;

public sealed class ActivityTests
{
    [Fact]
    public void The_services_rest_once_nobody_has_asked_for_a_while_and_no_room_is_open()
    {
        var clock = new FakeTimeProvider();
        var activity = new Activity(clock);
        var patience = TimeSpan.FromMinutes(10);

        // Work that has begun but not ended keeps the services awake, even for six times the
        // patience.
        activity.Begin();
        clock.Advance(TimeSpan.FromHours(1));
        Assert.False(activity.HasRestedFor(patience));

        activity.End();
        clock.Advance(TimeSpan.FromMinutes(9));
        Assert.False(activity.HasRestedFor(patience));
        // 9 and 1 make exactly the 10 minutes asked for: the limit itself already counts as rest.
        clock.Advance(TimeSpan.FromMinutes(1));
        Assert.True(activity.HasRestedFor(patience));
    }
}
