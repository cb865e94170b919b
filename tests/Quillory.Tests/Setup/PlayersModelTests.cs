/*
 * Tests PlayersModel against a TestBackend with prepared answers. Reply chooses the JSON by the
 * end of the request's path: one list for players, one for teams, and the results for any other
 * request. Answers come in while the scene advances, so a test starts a request, calls AdvanceBy
 * and then looks at what the callback got.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Setup;
using Quillory.Tests.Backend;

namespace Quillory.Tests.Setup;

public sealed class PlayersModelTests : IDisposable
{
    private readonly TestBackend backend = new();
    private readonly PlayersModel model;

    public PlayersModelTests()
    {
        model = new PlayersModel(backend.Api, backend.Settings);
        model.Init(_ => { }, (_, _) => { });
    }

    public void Dispose() => backend.Dispose();

    /// <summary>Lists of the account, and the results of its sides.</summary>
    private void Reply(string players, string teams, string results) => backend.Answer = request => TestBackend.Json(request.RequestUri!.AbsolutePath switch
    {
        var path when path.EndsWith("getChildListV2", StringComparison.Ordinal) => $$$"""{"data":{"status":"success","childList":[{{{players}}}]}}""",
        var path when path.EndsWith("getTeamInfoV3", StringComparison.Ordinal) => $$$"""{"data":{"status":"success","data":[{{{teams}}}]}}""",
        _ => $$$"""{"data":{"status":"success","data":[{{{results}}}]}}""",
    });

    /// <summary>
    /// A first name that occurs twice gets the initial of the last name; case and the way an accent
    /// is encoded make no difference. With an empty last name "Kim" becomes "Kim " with the space.
    /// Names are cut to 17 chars, which can cost the initial too. The emoji takes chars 17 and 18,
    /// so it is dropped whole and 16 letters remain.
    /// </summary>
    [Theory]
    [InlineData("Sam Lee, sam Park, Ann Ray", "Sam L, sam P, Ann")]
    [InlineData("José Diaz, Jose\u0301 Perez", "José D, Jose\u0301 P")]
    [InlineData("Kim , Kim ", "Kim , Kim ")]
    [InlineData("Abcdefghijklmnopqrst Lee", "Abcdefghijklmnopq")]
    [InlineData("Abcdefghijklmnopq Lee, Abcdefghijklmnopq Ray", "Abcdefghijklmnopq, Abcdefghijklmnopq")]
    [InlineData("Abcdefghijklmnop😀 Lee", "Abcdefghijklmnop")]
    public void Players_of_one_name_are_told_apart(string players, string shown)
    {
        var all = players.Split(", ").Select(name => name.Split(' ')).Select(names => new PlayerData { FirstName = names[0], LastName = names[1] }).ToList();
        Assert.Equal(shown.Split(", "), all.Select(player => PlayersModel.GetPlayerDisplayName(player, all)));
    }

    [Fact]
    public void Players_come_with_their_results_the_best_first()
    {
        // By wins the results run 2, 9, 4, 3, which gives Ben place 1, Dan 3 and Cat 4. Cat still
        // stands before Dan in the list, because their wins are equal and the account names Cat
        // first. Ada has no result and comes last.
        Reply("""{"id":"1","firstName":"Ada"},{"id":"2","firstName":"Ben"},{"id":"3","firstName":"Cat"},{"id":"4","firstName":"Dan"}""", "",
            """{"user_child_id":4,"wins":1},{"user_child_id":9,"wins":5},{"user_child_id":3,"wins":1},{"user_child_id":2,"wins":7}""");
        List<PlayerData>? players = null;
        model.GetPlayersDataAndStats(1, Constants.PLAYER, list => players = list, _ => Assert.Fail());
        backend.Scene.AdvanceBy(0.1);
        // Somebody who is gone has the second place; equal wins keep the backend's order.
        Assert.Equal([("Ben", 1), ("Cat", 4), ("Dan", 3), ("Ada", null)], players!.Select(player => (player.DisplayName!, player.PlayerStatsData?.Position)));
    }

    [Fact]
    public void Teams_find_their_results_by_id_and_then_by_name()
    {
        // Cats match by id 2 in spite of the old name. No result has team id 1, so Owls are found
        // by name with 3 wins. "dogs" and "Dogs" differ in case, so that team gets no result and
        // goes last.
        Reply("", """{"id":1,"teamName":"Owls"},{"id":2,"teamName":"Cats"},{"id":3,"teamName":"dogs"}""",
            """{"teamId":7,"userName":"Owls","wins":3},{"teamId":2,"userName":"Old name","wins":4},{"teamId":8,"userName":"Dogs","wins":9}""");
        List<TeamInfoData>? teams = null;
        model.GetTeamsDataAndStats(1, list => teams = list, _ => Assert.Fail());
        backend.Scene.AdvanceBy(0.1);
        Assert.Equal([("Cats", 4), ("Owls", 3), ("dogs", null)], teams!.Select(team => (team.DisplayName!, team.TeamStatsData?.Wins)));
    }

    [Fact]
    public void Long_names_are_announced_once_whoever_has_them()
    {
        // Eighteen letters are too long for a player but not for a team. The player's notice uses
        // up the one for teams as well, so the longer team name after it returns false.
        Assert.False(model.ShowLongTeamName([new TeamInfoData { TeamName = new('a', 18) }]));
        Assert.True(model.ShowLongPlayerName([new PlayerData { FirstName = new('a', 18) }]));
        Assert.False(model.ShowLongTeamName([new TeamInfoData { TeamName = new('a', 19) }]));
    }

    [Fact]
    public void A_stored_picture_that_comes_late_leaves_the_new_one()
    {
        using var old = Photo(8);
        using var fresh = Photo(4);
        // Each request gets the stored picture, 8 pixels wide; the new one has 4, so the width
        // tells them apart.
        backend.Answer = _ => new() { Content = new ByteArrayContent(old.ToPng()) };
        backend.Scene.Add<IPhotoChooser>(new Chooser(fresh));
        var player = new PlayerData { PlayerId = "1", ProfilePicturePath = "faces/1.jpg" };
        // Selecting starts to load the stored picture, and TakeAvatar sets the new one before that
        // answer is in. The late answer must not replace it.
        model.SelectPlayer(player);
        model.TakeAvatar(isPictureTakeFromCamera: false);
        backend.Scene.AdvanceBy(0.1);
        Assert.Same(fresh, player.ProfilePicture);

        // Selecting again loads the stored picture anew, and this time nothing newer stands
        // against it.
        model.SelectPlayer(player);
        backend.Scene.AdvanceBy(0.1);
        Assert.Equal(8, ((PixelPicture)player.ProfilePicture!).Width);
    }

    private sealed class Chooser(PixelPicture photo) : IPhotoChooser
    {
        /// <summary>
        /// Calls back before it returns, so the new picture is there before the scene advances.
        /// </summary>
        public void Choose(bool fromCamera, Action<PixelPicture> onChosen) => onChosen(photo);
    }

    internal static PixelPicture Photo(int size)
    {
        using var bitmap = new SkiaSharp.SKBitmap(size, size);
        return new PixelPicture(SkiaSharp.SKImage.FromBitmap(bitmap));
    }
}
