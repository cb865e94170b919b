/*
 * Sends requests straight to the services over HTTP and checks the JSON that comes back, without
 * the app's own clients in between. A test usually takes an app from the fixture, signs it up,
 * puts some data in place through Ask and reads it back through another path. Refused covers
 * requests that must be turned down, and Post gives the bare reply where the status code matters.
 * Since state lives in the services between calls, the order of the calls within a test is part of
 * what it checks.
 */
using System.IO.Compression;
using System.Net;
using Newtonsoft.Json.Linq;
using Quillory.Data;

namespace Quillory.Tests.Services;

/// <summary>
/// xUnit shares one TestServices among the tests of this class, so each test that stores something
/// signs up an account of its own and does not meet the data of the others.
/// </summary>
public sealed class BackendTests(TestServices services) : IClassFixture<TestServices>
{
    /// <summary>
    /// A row holds a path, a request and the JSON paths that its reply must contain; a row without
    /// any only needs the call to succeed. The single quotes are read by Newtonsoft.Json and keep
    /// the rows free of escapes.
    /// </summary>
    [Theory]
    [InlineData("users/generalUserDataV3", null, "data.country[0].language", "data.version[0].heading")]
    [InlineData("users/GetConfig", "{'regionId':1}", "data.turnTimesConfig.normalTurnTimes.4", "data.goldenQuestionConfig.symbol[0].prizeTypeId")]
    [InlineData("users/register", "{'deviceToken':'d','dob':null,'marketing':0}", "data.userId", "data.token", "data.emailAuth")]
    [InlineData("users/profileUpdate", "{'firstName':'Ada','dob':'07/03/1990'}")]
    [InlineData("users/updateCountry", "{'countryId':12}")]
    [InlineData("users/setSupportData", "{'phoneNo':0,'emailNo':'a@b.c','description':'Help'}")]
    [InlineData("messages_new/getmessage", "{'region':1}", "data.heading", "data.message")]
    [InlineData("users/getChildListV2", "{'userParentId':1}", "childList")]
    [InlineData("user_games/getTeamInfoV3", "{'userId':1}", "data")]
    [InlineData("user_games/getPlayersStatsV4", "{'type':'Team'}", "data")]
    [InlineData("user_games/addGameV4", "{'gameType':2,'userList':''}", "gameId", "sessionToken", "lastGameComplete", "isWinnerLastThreeGames")]
    [InlineData("categories/GetCatalog", "{'region':'UK'}", "data.Items[0].data.PercentageUsed", "data.package", "tags[0].tagName")]
    [InlineData("questions/getQuestionsV5", "{'categoryId':'5','category':null}", "data[3].questionMasterId", "askedQuestionslist")]
    [InlineData("questions/finalRoundV4", "{'child_id':1}", "data[0].answer2", "askedQuestionslist")]
    [InlineData("user_categories/GetSpinTheWheel", "{'ExcludeRewards':['wheelspin_lose']}", "data.Options[0]", "data.Result")]
    [InlineData("user_categories/GetSafeReward", "{}", "data")]
    public async Task Every_reply_has_its_members_in_the_envelope(string path, string? request, params string[] members)
    {
        using var app = await services.NewApp().SignUp();

        var envelope = await app.Ask(path, request is null ? null : JObject.Parse(request));

        // SelectToken gives null only for a path that leads nowhere. A member that is there with a
        // JSON null or an empty list passes, so this checks the shape and not the values.
        Assert.All(members, member => Assert.NotNull(envelope.SelectToken(member)));
    }

    /// <summary>
    /// In turn: no JSON at all, JSON that breaks off, a list instead of an object, text where a
    /// number belongs, and lists with a null in them. The last two can be read as JSON and must
    /// still be refused.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("{")]
    [InlineData("[]")]
    [InlineData("{'gameId':'many'}")]
    [InlineData("{'gameId':1,'child':[null]}")]
    [InlineData("{'gameId':1,'category':[null]}")]
    public async Task What_is_no_request_is_refused(string? json)
    {
        using var app = await services.NewApp().SignUp();
        using var reply = await app.Post("user_games/saveGamesDetailsV3", json);
        Assert.Equal(HttpStatusCode.BadRequest, reply.StatusCode);
    }

    [Fact]
    public async Task What_is_too_large_is_refused()
    {
        using var app = await services.NewApp().SignUp();
        // Asks before it sends the body, or the refusal would cut it short.
        app.Http.DefaultRequestHeaders.ExpectContinue = true;
        // 5 << 20 is 5,242,880 characters for the picture alone; the name beside it is valid, so
        // only the size can be the cause.
        using var reply = await app.Post("users/addUserV2", $"{{'firstName':'Ada','profilePic':'{new string('x', 5 << 20)}'}}");
        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, reply.StatusCode);
        // The refusal must also have left no player behind.
        Assert.Empty((await app.Ask("users/getChildListV2", new { }))["childList"]!);
    }

    [Theory]
    [InlineData("users/getChildListV2")]
    [InlineData("users/getFirebaseToken")]
    [InlineData("categories/GetCatalog")]
    [InlineData("golden_question/play")]
    public async Task Without_a_login_nothing_personal_is_answered(string path)
    {
        // Not signed up, so the first request goes out without a login and the second with a token
        // nobody gave out; both must be refused alike.
        using var app = services.NewApp();
        Assert.Contains("login", await app.Refused(path, new { userId = 1 }));
        app.Token = "guessed";
        Assert.Contains("login", await app.Refused(path, new { userId = 1 }));
    }

    [Fact]
    public async Task An_account_belongs_to_its_device()
    {
        using var ada = await services.NewApp().SignUp();
        using var thief = services.NewApp();
        // Knowing the id of an account is not enough: neither another device's token nor a missing
        // one opens it.
        await thief.Refused("users/checkLogin", new { id = ada.UserId, deviceToken = thief.Device });
        await thief.Refused("users/checkLogin", new { id = ada.UserId });
    }

    [Fact]
    public async Task Nobody_reaches_the_players_teams_and_games_of_others()
    {
        using var ada = await services.NewApp().SignUp();
        // Ben has a valid login too, so the refusals below come from whose data it is and not from
        // a missing login.
        using var ben = await services.NewApp().SignUp();
        var (one, two) = (await ada.AddPlayer("One"), await ada.AddPlayer("Two"));
        await ada.Ask("user_games/addTeam", new { teamName = "Us", userList = $"{one},{two}", logoId = "0" });
        // The team's id is taken from the list, as Ben needs a real one to try his hand at.
        var team = (int)(await ada.Ask("user_games/getTeamInfoV3", new { }))["data"]![0]!["id"]!;
        var (game, session) = await ada.AddGame(one, two);

        await ben.Refused("users/editChildUserV2", new { childId = one, firstName = "Mine", age_id = 1 });
        await ben.Refused("users/deleteChildUser", new { childId = one });
        await ben.Refused("user_games/addTeam", new { teamName = "Mine", userList = $"{one},{two}" });
        await ben.Refused("user_games/updateTeam", new { teamId = team, teamName = "Mine", userList = $"{one},{two}" });
        await ben.Refused("user_games/deleteTeam", new { teamId = team });
        await ben.Refused("user_games/saveGamesDetailsV3", new { gameId = game, winner = one });
        await ben.Refused("golden_question/play", new { sessionToken = session });

        // Refusing is not enough; the names and their order must also be as they were before Ben's
        // attempts.
        Assert.Equal(["One", "Two"], (await ada.Ask("users/getChildListV2", new { userParentId = ada.UserId }))["childList"]!.Select(player => (string)player["firstName"]!));
        // Ben names Ada's id in the request and still gets no team of hers: the id in the body
        // does not decide whose teams are listed.
        Assert.Empty((await ben.Ask("user_games/getTeamInfoV3", new { userId = ada.UserId }))["data"]!);
    }

    [Fact]
    public async Task A_players_picture_comes_back_by_its_path_and_goes_with_the_player()
    {
        using var app = await services.NewApp().SignUp();
        byte[] jpeg = [0xFF, 0xD8, 0xFF, 1, 2, 3];
        await app.Ask("users/addUserV2", new { firstName = "Zoë", age = "TEEN", age_id = 2, AddExtraTime = true, profilePic = Packed(jpeg) });

        var player = (await app.Ask("users/getChildListV2", new { }))["childList"]![0]!.ToObject<PlayerData>()!;
        Assert.Equal(("Zoë", AgeLevel.Age.TEEN, true), (player.FirstName, player.Age, player.AddExtraTime));
        // The player holds a path only, which becomes an address behind the storage's base.
        var address = services.Settings.Storage + player.ProfilePicturePath;
        Assert.Equal(jpeg, await app.Http.GetByteArrayAsync(address, TestContext.Current.CancellationToken));

        // The app sends no picture when it couldn't load the old one.
        await app.Ask("users/editChildUserV2", new { childId = player.PlayerId, firstName = "Zoe", age_id = 2, profilePic = "" });
        // Packed in the same way as the first picture, so it is refused for the bytes inside and
        // not for its wrapping.
        await app.Refused("users/editChildUserV2", new { childId = player.PlayerId, firstName = "Zoe", age_id = 2, profilePic = Packed([1, 2, 3]) });
        // Neither the empty picture nor the refused one has replaced the first, so the path is
        // unchanged.
        Assert.Equal(player.ProfilePicturePath, (string?)(await app.Ask("users/getChildListV2", new { }))["childList"]![0]!["profilePic"]);

        await app.Ask("users/deleteChildUser", new { childId = player.PlayerId });
        // The address worked before the player was deleted, so the missing file shows that the
        // deletion reached the storage as well.
        Assert.Equal(HttpStatusCode.NotFound, (await app.Http.GetAsync(address, TestContext.Current.CancellationToken)).StatusCode);
    }

    /// <summary>
    /// Packs a picture the way these requests carry it: gzip first, then Base64 to fit into JSON.
    /// </summary>
    private static string Packed(byte[] picture)
    {
        using var packed = new MemoryStream();
        // The gzip stream must be closed before the bytes are taken, because it writes its last
        // block only then. That closes the memory stream too, whose ToArray still works
        // afterwards.
        using (var gzip = new GZipStream(packed, CompressionLevel.Fastest)) gzip.Write(picture);
        return Convert.ToBase64String(packed.ToArray());
    }

    [Fact]
    public async Task A_team_keeps_its_members_order_and_its_name_until_it_is_changed()
    {
        using var app = await services.NewApp().SignUp();
        var (one, two, three) = (await app.AddPlayer("One"), await app.AddPlayer("Two"), await app.AddPlayer("Three"));
        // Three stands before One, against the order in which they were added, so a list sorted by
        // id would be noticed.
        await app.Ask("user_games/addTeam", new { teamName = "Owls", logoId = "0", userList = $"{three},{one}" });
        var team = await Team();
        Assert.Equal(["Three", "One"], team.TeamPlayers!.Select(member => member.PlayerData!.FirstName));

        // Refused for having a single member, and this with teamNameUpdate set to 1: had any of it
        // been stored, the name below would be Larks.
        await app.Refused("user_games/updateTeam", new { teamId = team.Id, teamName = "Larks", logoId = "0", userList = $"{one}", teamNameUpdate = "1" });
        // With teamNameUpdate at 0 the new name is ignored while the new members are taken, so the
        // team is still called Owls but now holds Two and One.
        await app.Ask("user_games/updateTeam", new { teamId = team.Id, teamName = "Larks", logoId = "0", userList = $"{two},{one}", teamNameUpdate = "0" });
        team = await Team();
        Assert.Equal("Owls", team.TeamName);
        Assert.Equal([two, one], team.TeamPlayers!.Select(member => member.UserChildId));

        // One alone is no team.
        await app.Ask("users/deleteChildUser", new { childId = two });
        Assert.Empty((await app.Ask("user_games/getTeamInfoV3", new { }))["data"]!);

        // Asks anew each time, so the checks see what is stored and not what was sent.
        async Task<TeamInfoData> Team() => (await app.Ask("user_games/getTeamInfoV3", new { }))["data"]![0]!.ToObject<TeamInfoData>()!;
    }

    [Fact]
    public async Task Statistics_count_each_game_once_however_often_its_record_comes()
    {
        using var app = await services.NewApp().SignUp();
        var (one, two) = (await app.AddPlayer("One"), await app.AddPlayer("Two"));
        await app.AddPlayer("Never played");
        var (first, _) = await app.AddGame(one, two);
        // The records of a game carry running totals, not additions: One has 4 questions after
        // this round and 8, not 12, after the final record.
        await Save(first, round: true, winner: 0, (one, 4, 1), (two, 3, 3));
        await Save(first, round: false, winner: two, (one, 8, 2), (two, 9, 7));
        // A round's record that arrives after the final one must change nothing, neither the
        // totals nor the winner.
        await Save(first, round: true, winner: 0, (one, 6, 2), (two, 6, 5));
        var (second, _) = await app.AddGame(one, two);
        await Save(second, round: false, winner: 0, (one, 1, 1), (two, 1, 0));

        var statistics = (await app.Ask("user_games/getPlayersStatsV4", new { type = "Player" }))["data"]!.ToObject<List<PlayerStatsData>>()!;

        // Two has 9 + 1 = 10 questions and 7 + 0 = 7 right, One 8 + 1 = 9 and 2 + 1 = 3. The
        // winner stands first although he was added second, and the player without a game is not
        // listed.
        Assert.Equal([("Two", 2, 1, 10, 7), ("One", 2, 0, 9, 3)],
            statistics.Select(player => (player.UserName, player.GamePlayed, player.Wins, player.QuestionsAskedCount, player.QuestionCorrect)));

        // Sends the same body to the path for a round or to the one for a finished game; a winner
        // of 0 stands for none.
        Task Save(int game, bool round, int winner, params (int Id, int Asked, int Correct)[] sides) => app.Ask(
            round ? "user_games/saveGamesDetailsRound" : "user_games/saveGamesDetailsV3",
            new { gameId = game, winner, child = sides.Select(side => new { id = side.Id, questionplayed = side.Asked, correct = side.Correct, rings = "Red,Blue" }) });
    }

    [Fact]
    public async Task Another_flag_changes_the_words_and_not_the_memory_of_what_was_asked()
    {
        using var app = await services.NewApp().SignUp();
        var (english, german) = (await FinalRound("UK"), await FinalRound("DE"));
        Assert.Equal(["Is water wet?"], english["data"]!.Select(question => (string?)question["question"]));
        Assert.Equal(["Ist Wasser nass?", "Ist Feuer kalt?"], german["data"]!.Select(question => (string?)question["question"]));

        // The ids of both German questions, one more than the English round has.
        var asked = string.Join(',', german["data"]!.Select(question => question["questionMasterId"]));
        var game = (int)(await app.Ask("user_games/addGameV4", new { gameType = 1, userList = "" }))["gameId"]!;
        await app.Ask("user_games/saveGamesDetailsV3", new { gameId = game, finalRound = new { questions = asked } });
        // Saved from the German round and read back in the English one: the list is kept per
        // account and not per region, and even holds the question that has no English words.
        Assert.Equal(asked, (string?)(await FinalRound("UK"))["askedQuestionslist"]);
        // A question has the same id in both languages, which is what lets the two regions share
        // one memory.
        Assert.Contains((string)english["data"]![0]!["questionMasterId"]!, asked);

        Task<JObject> FinalRound(string region) => app.Ask("questions/finalRoundV4", new { region });
    }

    [Fact]
    public async Task Asked_questions_are_listed_oldest_first_and_counted_in_the_catalogue()
    {
        using var app = await services.NewApp().SignUp();
        var ids = (await Bank())["data"]!.Select(question => (int)question["questionMasterId"]!).ToList();
        var (game, _) = await app.AddGame();
        await Save($"{ids[2]},{ids[0]}");
        // Asking ids[2] again makes it the latest, so it moves behind ids[0]; the unknown 999 and
        // the x that is no number are passed over without spoiling the rest.
        await Save($"{ids[2]},999,x");

        Assert.Equal($"{ids[0]},{ids[2]}", (string?)(await Bank())["askedQuestionslist"]);
        // Two different questions out of four make 50%; the one asked twice counts once.
        Assert.Equal("50%", (string?)(await app.Ask("categories/GetCatalog", new { })).SelectToken("data.Items[0].data.PercentageUsed"));
        await app.Ask("questions/resetQuestions", new { categoryId = 5 });
        Assert.Equal("", (string?)(await Bank())["askedQuestionslist"]);

        Task<JObject> Bank() => app.Ask("questions/getQuestionsV5", new { categoryId = "5" });
        Task Save(string questions) => app.Ask("user_games/saveGamesDetailsV3", new { gameId = game, category = new[] { new { categoryId = 5, Questions = questions } } });
    }

    [Fact]
    public async Task The_golden_question_is_judged_here_and_only_its_first_answer_counts()
    {
        using var app = await services.NewApp().SignUp();
        var (_, session) = await app.AddGame();
        var golden = (await app.Ask("golden_question/play", new { sessionToken = session, region = "UK" })).ToObject<GoldenQuestion>()!;
        Assert.True(golden.Result);
        Assert.Equal(1, golden.PrizeDetails!.PrizeCodeId);
        var question = golden.GoldenQuestionData!;
        // The right answer is held back, so the app cannot judge by itself and has to send its
        // choice to validate.
        Assert.Equal("", question.CorrectAnswer);
        // Playing the same session again before an answer brings the same question, so nobody can
        // draw until an easy one comes.
        var again = (await app.Ask("golden_question/play", new { sessionToken = session })).ToObject<GoldenQuestion>()!;
        Assert.Equal(question.QuestionMasterID, again.GoldenQuestionData!.QuestionMasterID);

        // The answers ascend, and "What is 3 times 1?" names the right one.
        var right = question.Question[8].ToString();
        // The place among the four answers gives the letter: a right answer in Answer2 has index 1
        // and becomes B.
        var letter = "ABCD"[Array.IndexOf([question.Answer1, question.Answer2, question.Answer3, question.Answer4], right)].ToString();
        var verdict = await Answer(letter);
        Assert.True((bool)verdict["isCorrect"]!);
        Assert.Matches("^FILM-[A-Z0-9]{4}$", (string?)verdict["discountCode"]);
        // A second answer, whatever its letter, gets the first verdict back with the same code, so
        // trying again wins nothing more.
        Assert.Equal(verdict.ToString(), (await Answer("D")).ToString());
        // Once it is answered, the session yields no further golden question.
        await app.Refused("golden_question/play", new { sessionToken = session });
        await app.Refused("golden_question/claim", new { goldenQuestionToken = golden.GoldenQuestionToken, firstName = "Ada" });

        Task<JObject> Answer(string answer) => app.Ask("golden_question/validate", new { goldenQuestionToken = golden.GoldenQuestionToken, answer });
    }

    [Theory]
    [InlineData(1)]
    [InlineData(12)]
    [InlineData(99)]
    public async Task A_region_without_documents_of_its_own_gets_the_English_ones(int region)
    {
        // Used without signing up: the configuration is answered before there is an account.
        using var app = services.NewApp();
        var config = (await app.Ask("users/GetConfig", new { regionId = region }))["data"]!.ToObject<GlobalConfig>()!;
        Assert.Equal("documents/en/rules.pdf", config.InstructionConfig.Url);
        Assert.StartsWith("http://localhost:", config.WhatsNewConfig.Url);
    }
}
