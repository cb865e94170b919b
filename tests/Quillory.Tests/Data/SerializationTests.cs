/*
 * Pins down the JSON and the compressed blocks in which game data is stored and sent. The tests
 * write records with Serialization, read them back and compare the texts, or feed it handmade
 * input, damaged or with foreign type names, and expect a particular exception. SampleGame
 * supplies a filled game for those that need one.
 */
using System.Buffers.Binary;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quillory.Data;
using Quillory.Data.Bonuses;

namespace Quillory.Tests.Data;


public class SerializationTests
{
    private static GameData SampleGame()
    {
        // The same object serves as first player and as current player, so a test can see whether
        // that identity survives.
        var zoe = new Player
        {
            UserId = 3,
            Name = "Zoë 🦉",
            Ages = [AgeLevel.Age.TEEN, AgeLevel.Age.ADULT],
            CollectedRings = [new Ring { Color = Constants.RING_BLUE }],
            Assists = [new Assist { Type = Constants.ASSIST_SKIP, Amount = 2 }],
            CategoriesPlayed = [new CategoryPlayedData { CategoryId = 7, QuestionPlayed = 2 }],
        };
        // The question text looks like a date on purpose: a reader that turns such strings into
        // dates would change it.
        var question = new QuestionData { QuestionMasterID = 40, Question = "2020-01-01T10:00:00", RingData = new() { Options = ["a", "b"], Answer = [1] } };
        question.Assists[Constants.ASSIST_SKIP] = true;
        return new GameData
        {
            Players = [zoe, new Player { UserId = 4, Name = "Ben", Ages = [AgeLevel.Age.JUNIOR] }],
            CurrentPlayer = zoe,
            Categories = [new CategoryData { Category = "PUB QUIZ", AgeList = [1, 3], CreatedDate = new DateTime(2024, 2, 29, 12, 0, 0, DateTimeKind.Utc) }],
            CurrentQuestion = question,
            SpentQuestionsList = new() { ["PUB QUIZ"] = "12,7" },
            UnansweredQuestions = new() { ["PUB QUIZ"] = [question] },
        };
    }

    [Fact]
    public void A_game_comes_back_whole_from_the_room_but_without_its_pools()
    {
        var game = SampleGame();
        var bytes = Serialization.SerializeAndCompress(game);
        var copy = Serialization.DecompressAndDeserialize(bytes);

        // Ages beyond the first are cut off on both sides, and the current player takes over the
        // list of the other game, so the comparison below says nothing about them.
        copy.Players.ForEach(player => player.Ages = [player.Ages[0]]);
        game.Players.ForEach(player => player.Ages = [player.Ages[0]]);
        copy.CurrentPlayer.Ages = game.CurrentPlayer.Ages;
        // The texts agree although only the first game still holds UnansweredQuestions, so the
        // text does not carry that member.
        Assert.Equal(Serialization.SerializeObject(game), Serialization.SerializeObject(copy));
        Assert.Equal("2020-01-01T10:00:00", copy.CurrentQuestion!.Question);
        // Both must be one object again, or a change made through CurrentPlayer would not show in
        // Players.
        Assert.Same(copy.CurrentPlayer, copy.Players[0]);
        Assert.Null(copy.UnansweredQuestions);
    }

    [Fact]
    public void The_footer_counts_the_bytes_of_the_text()
    {
        var player = new Player { Name = "Zoë", Ages = [AgeLevel.Age.TEEN] };
        var bytes = Serialization.SerializePlayerData(player);
        // The last four bytes hold the length of the uncompressed text, low byte first. It counts
        // bytes, not letters: ë takes two in UTF-8, so a count of letters would be one short.
        Assert.Equal(Encoding.UTF8.GetByteCount(Serialization.SerializeObject(player)), BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(^4..)));
        Assert.Equal("Zoë", Serialization.DeserializePlayerData(bytes).Name);
    }

    [Fact]
    public void A_block_of_another_compressor_is_read()
    {
        // The last four bytes state a length of 2. The player that comes out has no board yet:
        // index -1 and type None.
        var player = Serialization.DeserializePlayerData([0x20, 0x7B, 0x7D, 2, 0, 0, 0]);
        Assert.Equal((-1, Board.Type.None), (player.BoardIndex, player.BoardType));
    }

    /// <summary>
    /// After null and the empty array comes a footer without a block. The next four repeat the
    /// block of the test above but state 3, 1, -1 and the largest int in place of 2. The last
    /// states 2 again, but has one more byte before the footer.
    /// </summary>
    public static TheoryData<byte[]?> DamagedBlocks => new(
        null,
        [],
        [2, 0, 0, 0],
        [0x20, 0x7B, 0x7D, 3, 0, 0, 0],
        [0x20, 0x7B, 0x7D, 1, 0, 0, 0],
        [0x20, 0x7B, 0x7D, 0xFF, 0xFF, 0xFF, 0xFF],
        [0x20, 0x7B, 0x7D, 0xFF, 0xFF, 0xFF, 0x7F],
        [0x20, 0x7B, 0x7D, 0, 2, 0, 0, 0]);

    /// <summary>
    /// Callers need to catch one exception type only: null and impossible lengths end in it too,
    /// not in a null or memory error.
    /// </summary>
    [Theory, MemberData(nameof(DamagedBlocks))]
    public void A_damaged_block_is_an_error(byte[]? bytes) =>
        Assert.Throws<InvalidDataException>(() => Serialization.DeserializePlayerData(bytes));

    [Fact]
    public void Only_the_game_names_its_types()
    {
        Assert.StartsWith("{\"$type\":\"Quillory.Data.GameData, Quillory.Data\"", Serialization.Serialize(new GameData()));
        // Nested objects carry their type names as well. The plus sign joins a nested class to its
        // outer one, so renaming or moving such a class changes the stored text.
        Assert.Contains("\"$type\":\"Quillory.Data.QuestionData+RingQuestionData, Quillory.Data\"", Serialization.Serialize(SampleGame()));
        Assert.DoesNotContain("$type", Serialization.SerializeReconnectData(new ReconnectData { SyncData = { CurrentCategory = new() } }));
    }

    /// <summary>
    /// In turn: a type of the runtime, a class of the data assembly that is no record, a known name
    /// with another assembly, and a record that is no Player. A name in the text must not decide
    /// what gets created.
    /// </summary>
    [Theory]
    [InlineData("System.IO.FileInfo, System.Private.CoreLib")]
    [InlineData("Quillory.Data.Serialization, Quillory.Data")]
    [InlineData("Quillory.Data.Player, Elsewhere")]
    [InlineData("Quillory.Data.Ring, Quillory.Data")]
    public void A_stored_game_cannot_name_a_type_of_its_own_choice(string type) =>
        Assert.Throws<JsonSerializationException>(() => Serialization.Deserialize("{\"CurrentPlayer\":{\"$type\":\"" + type + "\"}}"));

    [Fact]
    public void The_reconnect_record_is_read_with_and_without_type_names()
    {
        var record = new ReconnectData
        {
            State = "QuestionView",
            SyncData =
            {
                RemotePlayers = new() { [3] = "device" },
                BonusGameData = new BonusData("QuizBomb", new QuizBombData { Rewards = ["lose"], Result = 0 }, true),
                RingDragAndMatchData = new() { PlayerId = 3, MatchOptions = ["a", null] },
            },
        };
        var plain = Serialization.SerializeReconnectData(record);
        // JSON keys are texts, so the number 3 is written as "3" and has to be turned back on
        // reading.
        Assert.Contains("\"RemotePlayers\":{\"3\":\"device\"}", plain);
        // Builds the form with type names out of the plain one. An array with a type name becomes
        // an object that keeps its elements under $values.
        var named = plain
            .Replace("{\"State\"", "{\"$type\":\"Quillory.Data.ReconnectData, Quillory.Data\",\"State\"")
            .Replace("[\"a\",null]", "{\"$type\":\"System.String[], Quillory.Data\",\"$values\":[\"a\",null]}");
        // Were neither pattern found, Replace would return the plain text and the loop would test
        // the same form twice.
        Assert.NotEqual(plain, named);
        foreach (var text in new[] { plain, named })
            Assert.Equal(plain, Serialization.SerializeReconnectData(Serialization.DeserializeReconnectData(text)));
    }

    [Fact]
    public void What_a_text_leaves_out_keeps_its_default_and_numbers_may_be_texts()
    {
        var question = Serialization.DeserializeObject<QuestionData>("""{"assists":{"Skip":true},"category_id":"12","hint":7,"unknown":[1]}""");
        // The text mentions Skip alone. The other two assists stay from the defaults and keep
        // their order, so reading merges into the existing entries instead of replacing them.
        Assert.Equal([("ExtraTime", false), ("Skip", true), ("HalfHALF", false)], question.Assists.Select(assist => (assist.Key, assist.Value)));
        Assert.Equal((12, "7"), (question.CategoryID, question.Hint));

        // Left out and null differ: TurnTimesConfig is not mentioned and keeps its default object,
        // while RingsConfig is set to null. The outer reviewUrl fills the member ReviewConfig.
        var config = Serialization.DeserializeGlobalConfig("""{"reviewUrl":{"reviewUrl":"x"},"ringsConfig":null}""");
        Assert.Equal("x", config.ReviewConfig.ReviewUrl);
        Assert.Empty(config.TurnTimesConfig.SlowTurnTimes);
        Assert.Null(config.RingsConfig);
    }

    [Fact]
    public void Messages_keep_their_form()
    {
        var colour = Serialization.SerializeObject(Constants.COLOR_BLUE);
        Assert.Equal("""{"r":7,"g":198,"b":229,"a":255}""", colour);
        Assert.Equal(Constants.COLOR_BLUE, Serialization.DeserializeObject<Rgba>(colour));

        var json = Serialization.SerializeObject(new AnswerResultData([1, 2], 50, true, false));
        // The byte array 1, 2 is written as Base64, which gives AQI=.
        Assert.Equal("""{"CurrentPlayer":"AQI=","EarnedPoints":50,"IsCorrectAnswer":true,"IsTurnTimerRunning":false}""", json);
        Assert.Equal(json, Serialization.SerializeObject(Serialization.DeserializeObject<AnswerResultData>(json)));

        json = Serialization.SerializeObject(new SendBoardCategoryData(4, 9, "RING", "Blue"));
        Assert.Equal(json, Serialization.SerializeObject(Serialization.DeserializeObject<SendBoardCategoryData>(json)));

        // JObject keeps the order of the text, so this fixes the order of the members as well as
        // their names.
        var ring = JObject.Parse(Serialization.SerializeObject(new RingSliderRangeData())).Properties().Select(member => member.Name);
        Assert.Equal(["PlayerId", "HostPlayerId", "RingData", "Parts", "TotalParts", "SliderValue", "PointsToEarn", "IsAnswersSelected", "IsWinner", "IsPreQuestionBonus"], ring);
    }

    [Fact]
    public void A_loop_is_left_out_of_log_lines_and_an_error_elsewhere()
    {
        // A space connected to itself is the shortest loop. For log lines the repeated object is
        // skipped and leaves an empty list.
        var loop = new BoardSpace();
        loop.Connections.Add(loop);
        Assert.Contains("\"Connections\":[]", Serialization.SerializeForDebugging(loop));
        Assert.Throws<JsonSerializationException>(() => Serialization.SerializeObject(loop));
    }

    /// <summary>
    /// Empty, null, cut short, and followed by a second value. ThrowsAny accepts subclasses of
    /// JsonException, so reader and serializer errors both count.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("{\"GameId\":1")]
    [InlineData("{} {}")]
    public void A_text_that_holds_no_game_is_an_error(string json) =>
        Assert.ThrowsAny<JsonException>(() => Serialization.Deserialize(json));
}
