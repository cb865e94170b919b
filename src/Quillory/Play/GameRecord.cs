using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Shell;

namespace Quillory.Play;

/// <summary>What the backend hears of a game: that it began, how it stands, how it ended.</summary>
internal sealed class GameRecord(CurrentGame game, GameSave save, PhotonModel room, ApiModel api, Log log)
{
    public event Action? OnGameSavedToServer;

    public void AddNewGame(UserData? user, Action? onComplete, Action<AlertData>? onError)
    {
        var data = game.Running;
        api.AddGame(new()
        {
            UserId = user?.UserId ?? 0,
            GameType = api.GetGameType(data),
            GameMode = 1,
            UserList = api.GetGamePlayersList(data.Players),
            CategoryList = api.GetCategoryList(data.Categories),
        }, response =>
        {
            log.Information($"game id: {response.GameId}");
            if (response.GameId == 0)
            {
                log.Error("[GameModel] response.GameId is 0");
                onError?.Invoke(new AlertData(null, ErrorCodes.AddGame));
                return;
            }
            data.GameId = response.GameId;
            data.SessionToken = response.SessionToken;
            onComplete?.Invoke();
        }, error => Fail(error, ErrorCodes.AddGame, onError));
    }

    /// <summary>Reports the game when it ends or is given up. Only the host's device does; the others are done at once.</summary>
    public void SaveGame(UserData? user, string hostPlayerId, Action? onComplete, Action<AlertData>? onError)
    {
        log.Information("SAVE GAME");
        var isStarted = game.Data is { GameId: not 0 } && room.IsGameStart;
        if (!isStarted && !save.SavedGameExists())
        {
            save.Delete();
            onComplete?.Invoke();
            return;
        }
        // Without the saved game the model may still hold another one, which must not be reported in its place.
        if (!isStarted && !save.Load(isLoadForSave: true))
        {
            onComplete?.Invoke();
            return;
        }
        if (hostPlayerId != room.MyUserId)
        {
            save.Delete();
            onComplete?.Invoke();
            return;
        }
        if (user is null || game.Data is not { } data)
        {
            log.Error($"SaveGame failed: The '{(user is null ? "user" : "gameData")}' object was null.");
            onComplete?.Invoke();
            return;
        }
        // After a restart this device is in no room yet, and so no host to the save: the record needs the questions all the same.
        if (!isStarted && data.AnsweredQuestions is null)
            save.RestoreQuestions(data);
        var record = Describe(data, user);
        log.Information("SaveGameDetails");
        api.SaveGameDetails(record, _ =>
        {
            data.IsDataSavedToServer = true;
            OnGameSavedToServer?.Invoke();
            onComplete?.Invoke();
        }, error => Fail(error, ErrorCodes.SaveGamesDetails, onError));
    }

    public void SaveGamePerRound(UserData user, Action? onComplete, Action<string>? onError)
    {
        log.Information("SaveGamePerRound");
        api.SaveGameDetailsRound(Describe(game.Running, user), _ => onComplete?.Invoke(), onError);
    }

    private ApiModel.SaveGameDetailsRequest Describe(GameData data, UserData user) => new()
    {
        UserId = user.UserId,
        GameId = data.GameId,
        // A standard game is won in the final round, whoever holds more rings.
        Winner = data.Winner is { } winner ? Ranking.Of(data, winner, log)[0].UserId : 0,
        Category = api.GetCategoryData(data),
        CategoryAge = api.GetCategoryAgeData(data),
        FinalRound = new() { Questions = api.GetFinalQuestionsQuestionsList(data) },
        Player = api.GetPlayersData(data),
    };

    private void Fail(string error, int code, Action<AlertData>? onError)
    {
        log.Error(error);
        onError?.Invoke(new AlertData(error, code));
    }
}
