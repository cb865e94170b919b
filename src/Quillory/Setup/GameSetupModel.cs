using Newtonsoft.Json;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>A new game while it is being set up: its rules, its sides and their geniuses, and the wizard's step.</summary>
public sealed partial class GameSetupModel : SceneObject, IModel, IGameSetup
{
    private const string FirstGame = "FirstGame";

    private readonly AudioModel AudioModel;
    private readonly GeniusesCatalogue GeniusesCatalogue;
    private readonly SettingsStore settings;
    private string justPlayNavigation = "";

    public GameSetupModel(AudioModel audio, GeniusesCatalogue geniuses, SettingsStore settings) =>
        (AudioModel, GeniusesCatalogue, this.settings) = (audio, geniuses, settings);

    /// <summary>A setting or the chosen sides have changed.</summary>
    public event Action<GameSetupData>? OnGameDataUpdated;
    public event Action<GameSetup.State>? OnGameSetupStateUpdated;
    public event Action? OnStoredSetupSet;
    public event Action? OnPlayersSetupCompleted;
    public event Action? OnCategoriesSetupCompleted;

    /// <summary>"NewGame" or "JoinGame": what the player was about to do when the first game's information came up.</summary>
    public event Action<string>? OnJustPlay;

    /// <summary>Replaced as a whole by a new, a stored and a rejoined game's setup.</summary>
    public GameSetupData GameSetupData { get; private set; } = new();

    /// <summary>The game as the lobby creates it; none before the sides are complete.</summary>
    public GameData? GameData { get; private set; }

    /// <summary>The geniuses that no side has taken yet.</summary>
    public List<GeniusData> AvailableCharacters { get; } = [];

    public GameSetup.State gameSetupState { get; private set; }

    public bool IsFirstStep => gameSetupState == GameSetup.State.GameType;
    public bool IsLastStep => gameSetupState == GameSetup.State.Other;

    /// <summary>What the present step asks for has been chosen.</summary>
    public bool AllowNextStep => gameSetupState switch
    {
        GameSetup.State.GameType => GameSetupData.GameType != Game.Type.Unknown,
        GameSetup.State.PlayersType => GameSetupData.PlayersType != Players.Type.Unknown,
        _ => true,
    };

    private static List<int> RingOptions => GlobalConfigModel.GlobalConfig?.StandardGameConfig.RingOptions ?? [];

    // A game for no ring at all would begin with its final round.
    private static int LeastRings => RingOptions is [var first, ..] && first > 0 ? first : 1;

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed)
    {
        ResetAvailableCharacters();
        onCompleted(this);
    }

    // Steps

    public void BeginGameSetup()
    {
        GameSetupData = new GameSetupData { TargetedRings = LeastRings };
        SetPlayersType(Players.Type.Unknown);
        SetGameType(Game.Type.Unknown);
        SetBonuses(true);
        gameSetupState = GameSetup.State.GameType;
        RaiseUpdated();
    }

    public void SetNextStep() => MoveTo(gameSetupState + 1);
    public void SetPreviousStep() => MoveTo(gameSetupState - 1);

    private void MoveTo(GameSetup.State state)
    {
        gameSetupState = state;
        OnGameSetupStateUpdated?.Invoke(state);
    }

    private void RaiseUpdated() => OnGameDataUpdated?.Invoke(GameSetupData);

    // Settings

    public void SetGameType(Game.Type type)
    {
        if (type != GameSetupData.GameType)
            AudioModel.PlaySound(Constants.SFX_BUTTONTAP);
        GameSetupData.GameType = type;
        RaiseUpdated();
    }

    /// <summary>Starts the type's list of sides anew.</summary>
    public void SetPlayersType(Players.Type type)
    {
        if (type != Players.Type.Unknown)
        {
            GameSetupData.Players = type == Players.Type.Individual ? [] : null;
            GameSetupData.Teams = type == Players.Type.Team ? [] : null;
            // Their ids would be read as those of the other type.
            GameSetupData.SelectedPlayers = null;
        }
        if (type != GameSetupData.PlayersType)
            AudioModel.PlaySound(Constants.SFX_BUTTONTAP);
        GameSetupData.PlayersType = type;
        RaiseUpdated();
    }

    public void SetBonuses(bool isActive)
    {
        GameSetupData.IsBonusesActive = isActive;
        RaiseUpdated();
    }

    public void SetTurnTimeType(TurnTime.Type type)
    {
        GameSetupData.TurnTimeType = type;
        RaiseUpdated();
    }

    public void SetTurnTimerDuration(TurnTime.Type type) => SetTurnTimeType(type);
    public void EnableTurnTimer(bool isOn) => SetTurnTimeType(isOn ? TurnTime.Type.Normal : TurnTime.Type.NoTimer);

    public void SetRings(int count)
    {
        GameSetupData.TargetedRings = count;
        RaiseUpdated();
    }

    /// <param name="index">Of the configuration's numbers of rings, which may have become fewer since they were shown.</param>
    public void SetGameDuration(int index)
    {
        if (index >= 0 && index < RingOptions.Count)
            SetRings(RingOptions[index]);
    }

    // Completing

    public void CompletePlayersGameSetup()
    {
        GameData = new GameData
        {
            Players = GameSetupData.SelectedPlayers ?? [],
            GameType = GameSetupData.GameType,
            TurnTimeType = GameSetupData.TurnTimeType,
            PlayersType = GameSetupData.PlayersType,
            TargetedRings = GameSetupData.TargetedRings,
            IsBonusesActive = GameSetupData.IsBonusesActive,
        };
        OnPlayersSetupCompleted?.Invoke();
    }

    /// <param name="categories">The six chosen ones first; they take the ring colours by their places.</param>
    public void CompleteCategoriesGameSetup(List<CategoryData> categories)
    {
        GameData!.Categories = categories;
        foreach (var (category, colour) in categories.Zip(RingColours))
            category.CategoryColor = colour;
        GameSetupData.Categories = [.. categories.Take(RingColours.Length)];
        // Now it holds all that the next evening may want again.
        StoreGameSetup();
        OnCategoriesSetupCompleted?.Invoke();
    }

    private static readonly Rgba[] RingColours =
        [Constants.COLOR_GREEN, Constants.COLOR_ORANGE, Constants.COLOR_BLUE, Constants.COLOR_PURPLE, Constants.COLOR_RED, Constants.COLOR_YELLOW];

    /// <summary>Describes a loaded or rejoined game to those who read the setup later.</summary>
    public void RepopulateFromGameData(GameData gameData, string roomName) => GameSetupData = new GameSetupData
    {
        IsBonusesActive = gameData.IsBonusesActive,
        PlayersType = gameData.PlayersType,
        TurnTimeType = gameData.TurnTimeType,
        GameType = gameData.GameType,
        TargetedRings = gameData.TargetedRings,
        SelectedPlayers = gameData.Players,
        Categories = gameData.Categories,
        RoomName = roomName,
        GameId = gameData.GameId,
    };

    // The first game

    public bool IsFirstGame => settings.GetInt(FirstGame) != 1;
    public void StoreFirstGameAnnouncement() => settings.Set(FirstGame, 1);
    public void NewGameSelected() => justPlayNavigation = "NewGame";
    public void JoinGameSelected() => justPlayNavigation = "JoinGame";
    public void JustPlaySelected() => OnJustPlay?.Invoke(justPlayNavigation);

    // The last completed setup

    public bool HasStoredSetup => settings.Has(Constants.GAME_SETUP);
    public void StoreGameSetup() => settings.Set(Constants.GAME_SETUP, Serialization.SerializeObject(GameSetupData));

    /// <summary>A text that cannot be read leaves everything as it is.</summary>
    public void SetStoredSetup()
    {
        try
        {
            GameSetupData = Serialization.DeserializeObject<GameSetupData>(settings.GetText(Constants.GAME_SETUP));
        }
        catch (JsonException error)
        {
            Scene.Log.Error($"The stored setup cannot be read: {error.Message}");
            return;
        }
        BringBackSides();
        OnStoredSetupSet?.Invoke();
    }

    /// <summary>Whether the game can go on to its sides. A stored setup may lack what the wizard would have asked for: the wizard then returns to that step.</summary>
    public bool CompleteSettings()
    {
        var setup = GameSetupData;
        if (setup.TargetedRings < 1)
            setup.TargetedRings = LeastRings;
        if (setup.GameType is not (Game.Type.Standard or Game.Type.Points))
            MoveTo(GameSetup.State.GameType);
        else if (setup.PlayersType is not (Players.Type.Individual or Players.Type.Team))
            MoveTo(GameSetup.State.PlayersType);
        else
        {
            if (setup.PlayersType == Players.Type.Team)
                setup.Teams ??= [];
            else
                setup.Players ??= [];
            return true;
        }
        return false;
    }
}
