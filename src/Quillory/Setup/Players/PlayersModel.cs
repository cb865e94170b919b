using System.Globalization;
using System.IO.Compression;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>The account's saved players and teams: lists them with their results, and holds the one that is being edited.</summary>
public sealed partial class PlayersModel(ApiModel ApiModel, SettingsStore settings) : SceneObject, IModel
{
    private const string PlayerNameAlertShownKey = "PlayerNameAlertShownKey";

    public event Action<PlayerData>? OnCurrentPlayerDataUpdated;
    public event Action<Picture>? OnProfilePictureUpdated;
    public event Action? OnPlayerSelected;
    public event Action? OnPlayerEdited;
    public event Action? OnPlayerDeleted;

    /// <summary>Editing or deleting a player, or anything with a team, has failed.</summary>
    public event Action<AlertData>? OnError;

    /// <summary>The faces that every screen shows.</summary>
    public static PlayersImageCache PlayersImageCache => Scene.Current.Get<PlayersImageCache>();

    /// <summary>The player being made or edited: a saved one is the record of the list that it was chosen from.</summary>
    public PlayerData CurrentPlayer { get; private set; } = new();

    /// <summary>The current player isn't saved yet.</summary>
    public bool NewPlayer { get; private set; }

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed)
    {
        onCompleted(this);
    }

    // The current player

    public void CreateNewPlayer()
    {
        CurrentPlayer = new PlayerData { FirstName = "", LastName = "", ProfilePicturePath = "" };
        NewPlayer = true;
    }

    public void SelectPlayer(PlayerData player)
    {
        (CurrentPlayer, NewPlayer) = (player, false);
        player.ProfilePicture = null;
        if (player.ProfilePicturePath is { Length: > 0 } path)
            // A picture taken meanwhile is the newer one.
            Life.GetRemoteTexture(path, picture => player.ProfilePicture ??= picture);
        OnPlayerSelected?.Invoke();
    }

    public void SetPlayerFirstName(string firstName) => Change(player => player.FirstName = firstName.TrimStart());
    public void SetPlayerLastName(string lastName) => Change(player => player.LastName = lastName.TrimStart());
    public void SetPlayerAge(AgeLevel.Age age) => Change(player => player.Age = age);
    public void SetPlayerAddExtraTime(bool isAddExtraTime) => Change(player => player.AddExtraTime = isAddExtraTime);

    private void Change(Action<PlayerData> change)
    {
        change(CurrentPlayer);
        OnCurrentPlayerDataUpdated?.Invoke(CurrentPlayer);
    }

    /// <summary>Lets the user take a picture or choose a photo, and cut it to a square; who gives up keeps the old picture.</summary>
    public void TakeAvatar(bool isPictureTakeFromCamera)
    {
        var player = CurrentPlayer;
        Scene.Get<IPhotoChooser>().Choose(isPictureTakeFromCamera, picture =>
        {
            player.ProfilePicture = picture;
            OnCurrentPlayerDataUpdated?.Invoke(player);
            OnProfilePictureUpdated?.Invoke(picture);
        });
    }

    // Saving players

    /// <summary>Answers through the two callbacks, not through the events.</summary>
    public void AddPlayer(UserData user, Action OnPlayerAdded, Action<AlertData> OnError) =>
        ApiModel.AddPlayer(Fill(new ApiModel.AddPlayerRequest { Id = user.UserId }, user),
            response => Succeed("Player added", response.Message, OnPlayerAdded),
            error => Fail("Failed to add player", error, ErrorCodes.AddUser, OnError));

    public void EditPlayer(UserData user)
    {
        if (TryReadId(ErrorCodes.EditChildUser, out var id))
            ApiModel.EditPlayer(Fill(new ApiModel.EditPlayerRequest { PlayerId = id }, user),
                response => Succeed("Player edited", response.Message, OnPlayerEdited),
                error => Fail("Failed to edit player", error, ErrorCodes.EditChildUser, OnError));
    }

    public void DeletePlayer()
    {
        if (TryReadId(ErrorCodes.DeleteChildUser, out var id))
            ApiModel.DeletePlayer(new() { PlayerId = id },
                response => Succeed("Player deleted", response.Message, OnPlayerDeleted),
                error => Fail("Failed to delete player", error, ErrorCodes.DeleteChildUser, OnError));
    }

    private bool TryReadId(int errorCode, out int id)
    {
        if (int.TryParse(CurrentPlayer.PlayerId, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out id))
            return true;
        Fail("The player's id is no number", "", errorCode, OnError);
        return false;
    }

    private T Fill<T>(T request, UserData user) where T : ApiModel.PlayerRequest
    {
        var player = CurrentPlayer;
        (request.FirstName, request.LastName) = (player.FirstName, player.LastName);
        (request.Age, request.AgeId) = (player.Age.ToString(), (int)player.Age);
        request.Country = user.CountryCode;
        // An account without a region can have players all the same.
        request.CountryId = int.TryParse(user.CountryId, NumberStyles.None, CultureInfo.InvariantCulture, out var country) ? country : 0;
        request.AddExtraTime = player.AddExtraTime;
        request.ProfilePic = player.ProfilePicture is PixelPicture picture ? GetCompressedImage(picture) : "";
        return request;
    }

    /// <summary>The form in which pictures travel: JPEG, packed with gzip, in Base64.</summary>
    public static string GetCompressedImage(PixelPicture image)
    {
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionMode.Compress))
            gzip.Write(image.ToJpeg(quality: 50));
        return Convert.ToBase64String(packed.ToArray());
    }

    private void Succeed(string what, string? message, Action? tell)
    {
        Scene.Log.Information($"{what}: {message}");
        tell?.Invoke();
    }

    private void Fail(string what, string error, int errorCode, Action<AlertData>? tell)
    {
        Scene.Log.Error($"{what}: {error}");
        tell?.Invoke(new AlertData(error, errorCode));
    }

    // Lists

    /// <summary>The players with their results, the best first.</summary>
    /// <param name="type">Of the results: <see cref="Terms.PLAYER"/> or <see cref="Terms.TEAM"/>.</param>
    public void GetPlayersDataAndStats(int userId, string type, Action<List<PlayerData>> onPlayersData, Action<AlertData> onError) =>
        ApiModel.GetPlayers(new() { UserId = userId }, response =>
        {
            var players = response.ResponseData?.Players ?? [];
            foreach (var player in players)
                player.DisplayName = SideNames.Of(player, players);
            GetRanking(ApiModel.UserId, type, ranking =>
            {
                foreach (var player in players)
                    player.PlayerStatsData = ranking.Find(stats => stats.UserChildId.ToString(CultureInfo.InvariantCulture) == player.PlayerId);
                onPlayersData(BestFirst(players, player => player.PlayerStatsData));
            }, onError);
        }, error => Fail("Failed to get players", error, ErrorCodes.GetChildList, onError));

    /// <summary>Everybody's results by their wins; those of players who are gone keep their places.</summary>
    private void GetRanking(int userId, string type, Action<List<PlayerStatsData>> onRanking, Action<AlertData> onError) =>
        ApiModel.GetPlayerStats(new() { UserId = userId, Type = type }, response =>
        {
            var ranking = response.PlayersStats.OrderByDescending(stats => stats.Wins).ToList();
            for (var i = 0; i < ranking.Count; i++)
                ranking[i].Position = i + 1;
            onRanking(ranking);
        }, error => Fail("Failed to get statistics", error, ErrorCodes.GetPlayersStats, onError));

    private static List<T> BestFirst<T>(IEnumerable<T> sides, Func<T, PlayerStatsData?> statsOf) =>
        [.. sides.OrderByDescending(side => statsOf(side)?.Wins ?? int.MinValue)];

    /// <summary>Loads everybody's face, so that later screens show them at once.</summary>
    public void PreloadProfileImages(int userId) =>
        ApiModel.GetPlayers(new() { UserId = userId }, response =>
        {
            foreach (var player in response.ResponseData?.Players ?? [])
                PlayersImageCache.LoadPlayerImage(player.ProfilePicturePath, _ => { });
        }, error => Scene.Log.Error($"Failed to init profile pictures cache: {error}"));

    public static string GetPlayerDisplayName(PlayerData playerData, List<PlayerData> players) => SideNames.Of(playerData, players);
    public static string GetTeamDisplayName(string? teamName) => SideNames.OfTeam(teamName);

    /// <summary>Whether to tell that long names are cut: once on a device, whoever has the first one.</summary>
    public bool ShowLongPlayerName(IEnumerable<PlayerData> playersData) => IsLongNameNew(playersData.Any(SideNames.IsLong));

    /// <inheritdoc cref="ShowLongPlayerName"/>
    public bool ShowLongTeamName(IEnumerable<TeamInfoData> teamsData) => IsLongNameNew(teamsData.Any(SideNames.IsLong));

    private bool IsLongNameNew(bool hasLongName)
    {
        if (!hasLongName || settings.GetText(PlayerNameAlertShownKey, "false") == "true")
            return false;
        settings.Set(PlayerNameAlertShownKey, "true");
        return true;
    }
}
