using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>A card of the setup's last step: takes a saved player or team into the game, with a genius and some assists.</summary>
public abstract partial class SideCardCell<T> : ListCell<T> where T : class
{
    private const int MostAssists = 20;

    protected GameSetupController GameSetupController { get; } = GameSetupController.Instance;
    protected PlayersController PlayersController { get; } = PlayersController.Instance;

    /// <summary>The shown record; once the side is in the game, the setup holds the same one.</summary>
    protected T Data { get; private set; } = null!;

    public bool IsSelected { get; private set; }

    /// <summary>Multiplies the size of the genius: wide windows have higher cards.</summary>
    public float AspectRatioFactor { get; set; } = 1;

    protected abstract ref CharacterData.CharacterName CharacterOf(T side);
    protected abstract ref int AssistsOf(T side);
    protected abstract int SelectedCounter { get; }
    protected abstract string ChooseCharacterSound { get; }

    /// <summary>What the setup holds for the same player or team.</summary>
    protected abstract T? Stored { get; }

    protected abstract void ShowSide();
    protected abstract void Select();
    protected abstract void Deselect();
    protected abstract void Update();

    /// <summary>The term of what keeps the side out of a game; none when it can play.</summary>
    protected virtual string? Obstacle => null;

    public override void Init(T data)
    {
        Data = data;
        SetState(false);
        Show();
    }

    /// <summary>Shows a new record of the same player or team, which takes over what was chosen here.</summary>
    protected void Replace(T data)
    {
        Adopt(from: Data, data);
        Show();
    }

    private void Show()
    {
        if (Stored is { } stored)
        {
            // The list was read anew: from now on this record is the one that plays.
            Adopt(from: stored, Data);
            Update();
            if (!IsSelected)
                SetState(true);
        }
        ShowSide();
        assistsPanel.Show(AssistsOf(Data));
        ShowCharacter();
    }

    private void Adopt(T from, T data)
    {
        (CharacterOf(data), AssistsOf(data)) = (CharacterOf(from), AssistsOf(from));
        Data = data;
    }

    public void ButtonSelectTapped()
    {
        Play(Constants.SFX_BUTTONTAP);
        if (!IsSelected && IsRefused())
            return;
        if (IsSelected)
        {
            GameSetupController.UnselectCharacter(CharacterOf(Data));
            CharacterOf(Data) = CharacterData.CharacterName.Unselected;
            Deselect();
        }
        else
            Select();
        SetState(!IsSelected);
        ShowCharacter();
    }

    private bool IsRefused()
    {
        var reason = SelectedCounter >= GameSetup.MostSides ? Constants.TERM_YOU_CAN_ONLY_ADD_MAX_PLAYERS : Obstacle;
        if (reason is not null)
            Scene.Get<IAlerts>().Tell(Constants.TERM_WARNING, reason);
        return reason is not null;
    }

    public void ButtonSelectCharacterTapped()
    {
        Play(ChooseCharacterSound);
        if (IsSelected || !IsRefused())
            Scene.Get<ICharacterChoice>().Show(Life.While<CharacterData.CharacterName>(TakeCharacter));
    }

    private void TakeCharacter(CharacterData.CharacterName character)
    {
        GameSetupController.UnselectCharacter(CharacterOf(Data));
        CharacterOf(Data) = character;
        if (IsSelected)
            ShowCharacter();
        else
            ButtonSelectTapped();
    }

    public void ButtonIncrementAssistsTapped() => ChangeAssists(1);
    public void ButtonDecrementAssistsTapped() => ChangeAssists(-1);

    private void ChangeAssists(int by)
    {
        Play(Constants.SFX_GRAB_ITEM);
        assistsPanel.Rest();
        if (AssistsOf(Data) + by is not (>= 0 and <= MostAssists and var amount))
            return;
        AssistsOf(Data) = amount;
        assistsPanel.Show(amount);
        if (IsSelected)
            Update();
    }

    public abstract void ButtonEditTapped();

    public void TooltipTapped() => PopupOverlayView.Instance.ShowTooltip(TooltipConstants.ASSISTS, TooltipConstants.ASSIST_TIP);

    /// <summary>Reminds of the genius that a chosen side still lacks.</summary>
    public void AnimateCharacterActive() => ShowCharacter();

    public bool LacksGenius => IsSelected && CharacterOf(Data) == CharacterData.CharacterName.Unselected;

    private void SetState(bool isSelected)
    {
        IsSelected = isSelected;
        selectButton.SetSelected(isSelected);
        card.BorderColour = isSelected ? Palette.Accent : Palette.Paper;
        if (isSelected)
            assistsPanel.Pulse();
        else
            assistsPanel.Rest();
    }

    private void ShowCharacter()
    {
        geniusSlot.Show(CharacterOf(Data), AspectRatioFactor);
        geniusSlot.Ask(LacksGenius);
    }

    protected static void Play(string sound) => AudioController.Instance.PlaySound(sound);
}
