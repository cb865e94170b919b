using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>A card of the setup's last step: takes a saved player or team into the game, with a genius and some assists.</summary>
public abstract partial class SideCardCell<T> : ListCell<T> where T : class, ISavedSide
{
    private const int MostAssists = 20;

    private readonly SideKind<T> kind;

    /// <summary>The shown record; once the side is in the game, the setup holds the same one.</summary>
    protected T Data { get; private set; } = null!;

    public bool IsSelected { get; private set; }

    /// <summary>Multiplies the size of the genius: wide windows have higher cards.</summary>
    public float AspectRatioFactor { get; set; } = 1;

    protected abstract string ChooseCharacterSound { get; }

    protected abstract void ShowFaces();

    public override void Init(T data)
    {
        Data = data;
        SetState(false);
        Show();
    }

    /// <summary>For a list that was read anew and still has the same sides in the same order: the new record takes over what was chosen here.</summary>
    public void Replace(T data)
    {
        Adopt(from: Data, data);
        Show();
    }

    private void Show()
    {
        if (kind.FindChosen(Data) is { } chosen)
        {
            // The list was read anew: from now on this record is the one that plays.
            Adopt(from: chosen, Data);
            kind.Update(Data);
            if (!IsSelected)
                SetState(true);
        }
        SideName.Value = Data.DisplayName ?? "";
        ShowFaces();
        assistsPanel.Show(Data.AssistAmount);
        ShowCharacter();
    }

    private void Adopt(T from, T data)
    {
        (data.CharacterName, data.AssistAmount) = (from.CharacterName, from.AssistAmount);
        Data = data;
    }

    public void ButtonSelectTapped()
    {
        Play(Constants.SFX_BUTTONTAP);
        if (!IsSelected && IsRefused())
            return;
        if (IsSelected)
        {
            Scene.Get<GameSetupController>().UnselectCharacter(Data.CharacterName);
            Data.CharacterName = CharacterData.CharacterName.Unselected;
            kind.Deselect(Data);
        }
        else
            kind.Select(Data);
        SetState(!IsSelected);
        ShowCharacter();
    }

    private bool IsRefused()
    {
        var reason = kind.ChosenSides >= GameSetup.MostSides ? Constants.TERM_YOU_CAN_ONLY_ADD_MAX_PLAYERS : kind.ObstacleOf(Data);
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
        Scene.Get<GameSetupController>().UnselectCharacter(Data.CharacterName);
        Data.CharacterName = character;
        if (!IsSelected)
        {
            ButtonSelectTapped();
            return;
        }
        kind.Update(Data);
        ShowCharacter();
    }

    public void ButtonIncrementAssistsTapped() => ChangeAssists(1);
    public void ButtonDecrementAssistsTapped() => ChangeAssists(-1);

    private void ChangeAssists(int by)
    {
        Play(Constants.SFX_GRAB_ITEM);
        assistsPanel.Rest();
        if (Data.AssistAmount + by is not (>= 0 and <= MostAssists and var amount))
            return;
        Data.AssistAmount = amount;
        assistsPanel.Show(amount);
        if (IsSelected)
            kind.Update(Data);
    }

    public void ButtonEditTapped() => kind.Edit(Data);

    public void TooltipTapped() => Scene.Get<PopupOverlayView>().ShowTooltip(TooltipConstants.ASSISTS, TooltipConstants.ASSIST_TIP);

    /// <summary>Reminds of the genius that a chosen side still lacks.</summary>
    public void AnimateCharacterActive() => ShowCharacter();

    public bool LacksGenius => IsSelected && Data.CharacterName == CharacterData.CharacterName.Unselected;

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
        geniusSlot.Show(Data.CharacterName, AspectRatioFactor);
        geniusSlot.Ask(LacksGenius);
    }

    protected void Play(string sound) => Scene.Get<AudioController>().PlaySound(sound);
}
