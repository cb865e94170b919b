/*
 * Checks how a game is saved on the device, reported to the backend and forgotten, also when
 * something goes wrong on the way. A test plays a little on a GameTable, may replace the host's
 * Backend function to make requests fail, then calls the controller and lets time pass for the
 * answers. The results are read from the callbacks, from the requests that were logged and from
 * the files that are left.
 */
using System.Net;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Shell;
using Quillory.Tests.Backend;
using SkiaSharp;

namespace Quillory.Tests.Play;

public sealed class SavingTests
{
    [Fact]
    public void Only_the_host_reports_the_game_and_both_forget_it()
    {
        using var table = new GameTable(devices: 2);
        table.Start();
        table.Play(true);
        var done = 0;
        // The host reports first and then the guest. Both callbacks must come and both saves must
        // go, though the guest sends nothing.
        foreach (var device in table.Guests.Prepend(table.Host))
        {
            device.Do(() => device.Controller.SaveGameToServer(() => done++, null));
            table.Advance(0.1);
            Assert.False(device.Controller.IsGameSaved);
            Assert.False(device.Scene.Get<Persistence>().Exists("SavedReconnectData.json"));
        }
        Assert.Equal(2, done);
        Assert.Equal(["user_games/addGameV4", "user_games/saveGamesDetailsV3"], table.Host.Requests);
        Assert.Empty(table.Guests.Single().Requests);
    }

    [Fact]
    public void A_game_that_was_ended_is_not_saved_again_by_what_still_runs()
    {
        using var table = new GameTable(devices: 2);
        table.Start();
        table.Ask();
        table.Host.Do(table.Host.Controller.DeleteGameSave);
        // The host stays for a second, so that the others hear of it.
        table.Host.Do(table.Host.Seat.Model.LeaveRoom);
        // The game goes on after its save was deleted. Neither this answer nor the two seconds
        // after it may write the file again.
        table.Answer(isRight: true);
        table.Advance(2);
        Assert.False(table.Host.Controller.IsGameSaved);
        Assert.False(table.Host.Scene.Get<Persistence>().Exists("SavedGameData.json"));
    }

    /// <summary>
    /// Ada misses, so Ben is the current side when the game is over and is reported as number 2.
    /// Without a winner the report says 0.
    /// </summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 2)]
    public void A_game_that_is_reported_after_a_restart_names_its_winner(bool isWon, int winner)
    {
        using var table = new GameTable();
        table.Start();
        table.Play(false);
        if (isWon)
            table.Host.Do(table.Host.Controller.GameOver);
        // Continues on the device that Kill returns, so the winner has to come from what was
        // saved.
        var host = table.Kill(table.Host);
        host.Do(() => host.Controller.SaveGameToServer(null, null));
        table.Advance(0.1);
        Assert.Contains($"\"winner\":{winner},", host.Sent);
    }

    [Fact]
    public void A_report_that_fails_keeps_the_save()
    {
        using var table = new GameTable();
        table.Start();
        // Replaced only after the start, so the registration of the game is not affected.
        table.Host.Backend = _ => TestBackend.Json("""{"data":{"status":"error","message":"Full"}}""");
        string? error = null;
        table.Host.Do(() => table.Host.Controller.SaveGameToServer(null, alert => error = alert.MessageTerm));
        table.Advance(0.1);
        Assert.Equal("Full", error);
        // The save must outlast the failure, as the report could not be made again without it.
        Assert.True(table.Host.Controller.IsGameSaved);
    }

    [Fact]
    public void A_damaged_save_is_forgotten_and_no_other_game_reported_for_it()
    {
        using var table = new GameTable();
        table.Host.Do(table.Host.Controller.SaveGameForReconnection);
        // The JSON is cut off in the middle, so reading it must fail.
        File.WriteAllText(Path.Join(table.Host.Scene.Get<Quillory.Engine.Files.DataFolder>().Root, "SavedGameData.json"), "{\"Players\": [");
        var done = false;
        table.Host.Do(() => table.Host.Controller.SaveGameDetailsToServer(() => done = true, null));
        table.Advance(0.1);
        // The caller is told that all is done although nothing was reported: the log holds the
        // registration and no details.
        Assert.True(done);
        Assert.False(table.Host.Controller.IsGameSaved);
        Assert.Equal(["user_games/addGameV4"], table.Host.Requests);
    }

    [Fact]
    public void Every_request_that_met_an_outage_is_repeated_by_one_tap()
    {
        using var table = new GameTable();
        table.Start();
        // Both requests meet status 503, and neither callback may count until the backend is back.
        table.Host.Backend = _ => TestBackend.Json("", HttpStatusCode.ServiceUnavailable);
        var done = 0;
        table.Host.Do(() => table.Host.Controller.SaveGamePerRound(() => done++, null));
        table.Host.Do(() => table.Host.Controller.SaveGameDetailsToServer(() => done++, null));
        table.Advance(0.1);
        table.Host.Backend = _ => TestBackend.Json("""{"data":{"status":"success"}}""");
        // Only the first alert is answered, yet both requests have to be sent again and succeed.
        table.Host.Do(() => table.Host.Alerts.Shown[0].OnButton!(Constants.TERM_TRY_AGAIN));
        table.Advance(5.2);
        Assert.Equal(2, done);
    }

    [Fact]
    public void A_picture_gets_three_tries()
    {
        using var table = new GameTable();
        table.Start();
        table.Ask();
        var tries = 0;
        using var bitmap = new SKBitmap(4, 4);
        var png = bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
        // The counter stands behind the path check, so other requests do not raise it. Tries 1 and
        // 2 get a 404 and the third the picture.
        table.Host.Backend = path => path.EndsWith("facts.png", StringComparison.Ordinal) && ++tries == 3
            ? new HttpResponseMessage { Content = new ByteArrayContent(png) }
            : new HttpResponseMessage(HttpStatusCode.NotFound);
        PixelPicture? picture = null;
        table.Host.Do(() => table.Model.GetQuestionImage(loaded => picture = loaded));
        // After 1.9 seconds there is no picture yet and after 2.2 there is, so the two waits
        // between the tries take about two seconds together.
        table.Advance(1.9);
        Assert.Null(picture);
        table.Advance(0.3);
        Assert.Equal((4, 3), (picture?.Width, tries));
        // The test disposes the picture that the callback handed over.
        picture?.Dispose();
    }
}
