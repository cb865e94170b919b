using System.Diagnostics;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Shell;

namespace Quillory.Play;

/// <summary>The game in this device's folder, so that it survives the app being closed.</summary>
internal sealed class GameSave(CurrentGame game, PhotonModel room, PersistenceForRecovery recovery, Persistence files, SettingsStore settings, Log log)
{
    public const string FileName = "SavedGameData.json";

    private static readonly Rgba[] CategoryColours =
    [
        Constants.COLOR_GREEN, Constants.COLOR_ORANGE, Constants.COLOR_BLUE, Constants.COLOR_PURPLE, Constants.COLOR_RED, Constants.COLOR_YELLOW,
    ];

    private int decisions;

    public event Action? OnGameSaved;
    public event Action? OnGameSaveDeleted;
    public event Action<bool>? OnGameLoaded;
    public event Action? OnGameLoadedFailed;

    public bool IsGameSaved() => settings.Has(Constants.SAVED_GAME);
    public bool SavedGameExists() => IsGameSaved() && files.Exists(FileName);

    /// <summary>Saves a game that has started; a game in the lobby is nothing to come back to.</summary>
    public void Save()
    {
        if (decisions > 0 || game.IsForgotten || game.Data is not { } data || !room.IsGameStart)
            return;
        log.Information($"Saving game id:{data.GameId}, isGameCompleted: {data.Winner is not null}. Starts");
        var started = Stopwatch.GetTimestamp();
        Write(data);
        if (room.IsHost)
            recovery.SaveQuestionsIds(data);
        log.Information($"Saving game finished: {(long)Stopwatch.GetElapsedTime(started).TotalMilliseconds} ms");
        OnGameSaved?.Invoke();
    }

    /// <summary>A decision with everything that follows from it here is saved once, when it is complete. Cut off before, it was never made.</summary>
    public void Together(Action decide)
    {
        decisions++;
        try
        {
            decide();
        }
        finally
        {
            decisions--;
        }
        Save();
    }

    public void SaveForReconnection()
    {
        if (game.Data is { } data)
            Write(data);
    }

    public void Delete()
    {
        log.Information("DeleteGameSave");
        game.IsForgotten = true;
        settings.Delete(Constants.SAVED_GAME);
        settings.Delete(Constants.PLAYED_ROOM_ID);
        OnGameSaveDeleted?.Invoke();
    }

    /// <returns>Whether the saved game is now the current one.</returns>
    public bool Load(bool isLoadForSave)
    {
        log.Information("LoadGame From Saved file");
        if (Read() is not { } saved)
        {
            Delete();
            OnGameLoadedFailed?.Invoke();
            return false;
        }
        game.Data = saved;
        OnGameLoaded?.Invoke(isLoadForSave);
        return true;
    }

    /// <summary>Gives a game its questions back, as far as the files have them.</summary>
    public void RestoreQuestions(GameData data)
    {
        try
        {
            recovery.RestoreQuestionsContentFromSavedFiles(data);
        }
        catch (Exception fault)
        {
            log.Error($"The game's questions can't be restored: {fault.Message}");
        }
    }

    private GameData? Read()
    {
        if (!files.Exists(FileName) || files.LoadFile(FileName) is not { } text || string.IsNullOrWhiteSpace(text))
            return null;
        try
        {
            var saved = Serialization.Deserialize(text, log.Information);
            // Colours belong to places and are not in the file.
            foreach (var (category, colour) in saved.Categories.Zip(CategoryColours))
                category.CategoryColor = colour;
            if (room.IsHost)
                recovery.RestoreQuestionsContentFromSavedFiles(saved);
            return saved;
        }
        // Whatever is wrong with the files: the player gets a new game instead of none.
        catch (Exception fault)
        {
            log.Error($"The saved game can't be read: {fault.Message}");
            return null;
        }
    }

    private void Write(GameData data)
    {
        files.SaveFile(FileName, Serialization.Serialize(data, log.Information));
        if (settings.GetText(Constants.SAVED_GAME) == "gameSaved" && settings.GetText(Constants.PLAYED_ROOM_ID) == room.RoomName)
            return;
        settings.Set(Constants.SAVED_GAME, "gameSaved");
        settings.Set(Constants.PLAYED_ROOM_ID, room.RoomName);
        // At once: without the keys nobody looks for the file after a crash.
        settings.Save();
    }
}
