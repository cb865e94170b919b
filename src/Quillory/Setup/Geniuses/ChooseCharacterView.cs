/*
 * Shows the geniuses over the setup's screens and reports the one picked for a side. Show builds
 * the view, keeps the caller's callback and starts every button; once all have loaded, the model's
 * pool decides which are lit and which are dark. A tap hands the genius and the callback to
 * GameSetupController and closes the view. While it is up, the fully visible views of lesser depth
 * are made transparent, and Left brings them back.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>All ten geniuses, of which a side of the new game picks one. Those of other sides stand in the dark.</summary>
public sealed partial class ChooseCharacterView : UIView, ICharacterChoice
{
    private readonly UISegue SegueClose;
    private Action<CharacterData.CharacterName>? OnSelected;
    private readonly List<UIView> covered = [];
    private int charactersLoaded;

    public ChooseCharacterView()
    {
        Depth = 50;
        SegueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss };
        Scene.Add<ICharacterChoice>(this);
    }

    public static ChooseCharacterView Instance => Scene.Current.Get<ChooseCharacterView>();

    public override void SetUp() => HideItself();

    public void Show(Action<CharacterData.CharacterName> OnSelected)
    {
        Build();
        this.OnSelected = OnSelected;
        // Set back before the first Init, since a button that reported at once would otherwise
        // drop out of the count.
        charactersLoaded = 0;
        foreach (var genius in Geniuses)
            genius.Init(CharacterLoaded);
        ShowItself();
        // The delay grows along the diagonals: button 7 stands in column 2 of row 1 and waits 0.03
        // * 3 = 0.09.
        for (var i = 0; i < Geniuses.Count; i++)
            Geniuses[i].PopIn(0.03f * (i % Columns + i / Columns));
    }

    protected override void Built()
    {
        foreach (var genius in Geniuses)
            genius.OnTapped += CharacterTapped;
    }

    private void CharacterLoaded()
    {
        // The states are set once, by the last button to report; until then none is marked as free
        // or taken.
        if (++charactersLoaded == Geniuses.Count)
            UpdateCharactersState();
    }

    private void UpdateCharactersState()
    {
        var available = Scene.Get<GameSetupModel>().AvailableCharacters;
        foreach (var genius in Geniuses)
            if (available.Exists(free => free.Id == genius.Id))
                genius.SetUnselected();
            else
                genius.SetSelected();
    }

    private void CharacterTapped(CharacterData.CharacterName character)
    {
        Scene.Log.Information($"Selected Character: {character}");
        PlaySound(Constants.SFX_GRAB_ITEM);
        // The view closes without waiting to learn whether the controller ran the callback.
        Scene.Get<GameSetupController>().SelectCharacter(character, () => OnSelected?.Invoke(character));
        CloseView();
    }

    public void ButtonCloseTapped()
    {
        PlaySound(Constants.SFX_BACK_BUTTON_TAPPED);
        CloseView();
    }

    public void TooltipTapped() => Scene.Get<PopupOverlayView>().ShowTooltipWithoutGenius(TooltipConstants.NEW_GENIUSES, TooltipConstants.NEW_GENIUSES_TIP);

    public void CloseView() => SegueClose.Perform();

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        // Nothing of the screens behind can be seen: drawing them all the same would cost frames.
        covered.AddRange(Scene.Get<UIStoryboard>().Views.Where(view => view != this && view.Depth < Depth && view is { IsVisible: true, Alpha: 1 }));
        covered.ForEach(view => view.SetAlpha(0));
    }

    protected override void Left()
    {
        // Full alpha is the right value to return to, because only views with an Alpha of 1 were
        // gathered. The list is then emptied, as the next appearance adds to it.
        covered.ForEach(view => view.SetAlpha(1));
        covered.Clear();
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        foreach (var genius in Geniuses)
            genius.DestroyGenius();
    }
}
