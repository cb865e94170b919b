/*
 * Takes a turn from the roll to the question's intro. A tap sends a request through
 * PhotonController, and the event that comes back does the work on each device: it rolls, offers
 * spaces, or moves the token and lights a key. After a move the host picks by timer unless a tap
 * is faster, and the pick becomes a category that is sent round as JSON. The flag diceRolled holds
 * off a second roll, isLeaving a second category, and autoCategorySelection is the pending pick.
 */
using Newtonsoft.Json;
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.VirtualBoard;

public sealed partial class SelectRemoteQuestionView
{
    /// <summary>Seconds after a choice until the host goes on by itself.</summary>
    private const float AutoPickTime = 2;

    /// <summary>
    /// Seconds for which the reached space stays lit. It is longer than AutoPickTime, so the light
    /// is still on when the host picks.
    /// </summary>
    private const int HighlightTime = 3;

    // The roll

    public void ButtonRollDiceTapped()
    {
        if (!PhotonController.MayAct())
            return;
        // Rolling here means playing on the screen. The type is sent ahead of the roll, since
        // RollADiceCompleted offers no spaces while it is Physical.
        if (BoardType is not Board.Type.Virtual)
            PhotonController.SelectBoardType(Board.Type.Virtual);
        PhotonController.SelectRollADice();
    }

    private void SelectRollADiceEvent()
    {
        // A second device may have asked while the first one's number came.
        if (!diceRolled)
            DiceController.InitRollADice();
    }

    private void RollADiceInitialized()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // The greeting may still be running with the screen faded out and parts of it shrunk.
        // Stopping it isn't enough: ShowAll has to bring everything to its final state.
        if (newTurnOverlay.IsShown || newTurnAnimation is { HasEnded: false })
        {
            // Another device was ahead of this one.
            newTurnOverlay.KillAnimation();
            newTurnAnimation?.Kill();
            ShowAll();
        }
        diceAnimations.Reset();
        ShowDice(0, false);
        // No way back while the die rolls. Offer shows the button again if there is nothing to
        // choose, and a reset of the dice does so too.
        BackButton.IsShown = false;
        diceAnimations.ShowRollDice(SegueToRollADiceView.Perform);
    }

    private void RollADiceCompleted()
    {
        // With the printed board the die stays ready for another roll, as no choice of a space
        // follows. Otherwise GetPossibleMoves takes over and sets diceRolled.
        ShowDice(DiceController.Result, BoardType is Board.Type.Physical);
        diceAnimations.HideRollDice();
        if (BoardType is not Board.Type.Physical)
            GetPossibleMoves();
    }

    private void OnRollADiceResultReset()
    {
        if (board is null)
            return;
        ShowDice(0, true);
        BackButton.IsShown = true;
        autoCategorySelection?.Cancel();
        foreach (var key in Strip)
            key.Rest();
        lastAvailableCells = null;
        board.ResetBoardState();
        // This handler stays attached from SetUp until the view is destroyed, so a reset can come
        // while another screen is in front.
        if (IsVisible)
            diceAnimations.AnimateDice();
    }

    // The choice of a space

    private void OnVirtualBoardButtonTapped()
    {
        // Before a roll a tap on the board can't choose anything, so it draws the eye to the die
        // instead.
        if (!PhotonController.IsClickAllowed || diceRolled)
            return;
        PlaySound(Constants.SFX_DROP_ITEM);
        diceAnimations.AnimateScale();
    }

    private void SelectBoardCategory(int index, int categoryId, string type, string ringColor)
    {
        if (!PhotonController.MayAct())
            return;
        ResetSpaces();
        // Marks the space on this device without waiting. The token moves only when
        // ChooseBoardCategoryEvent comes back with the same data.
        VirtualBoardCategoryButtons[index].SetState(false, true, false);
        PhotonController.SelectBoardCategory(Serialization.SerializeObject(new SendBoardCategoryData(index, categoryId, type, ringColor)));
        if (BoardType is not Board.Type.Virtual)
            PhotonController.SelectBoardType(Board.Type.Virtual);
        Metrics.LogVirtualBoardSpacePicked(GameModel, index, categoryId, type, ringColor);
    }

    private static SendBoardCategoryData DataOf(UISelectVirtualBoardCategoryButton space) =>
        new(space.indexId, space.CategoryId, space.Type.ToString(), space.ringColor);

    private void ChooseBoardCategoryEvent(string json)
    {
        try
        {
            Choose(Serialization.DeserializeObject<SendBoardCategoryData>(json));
        }
        catch (JsonException fault)
        {
            // A message that isn't readable JSON is logged and dropped, and the turn stays where
            // it was. Other exceptions pass through.
            Scene.Log.Error($"The chosen space can't be read: {fault.Message}");
        }
    }

    private void Choose(SendBoardCategoryData data)
    {
        // Index and type must both fit this device's board. A negative index or one past the end
        // finds no space, and neither case changes the turn.
        if (VirtualBoardCategoryButtons.ElementAtOrDefault(data.BoardIndex) is not { } space || space.Type.ToString() != data.BoardType)
        {
            Scene.Log.Error($"There is no space {data.BoardIndex} {data.BoardType}");
            return;
        }
        PlaySound(Constants.SFX_BUTTONTAP);
        var rollsAgain = space.Type is VirtualBoardData.BoardType.DICE_ROLL;
        // The way depends on the token's present position and on the dice result, so it is worked
        // out before the index is set and the dice are reset below.
        var path = GetPath(WayTo(data.BoardIndex));
        GameController.SetBoardPlayerMovement(false);
        GameController.VirtualBoardIndex(data.BoardIndex);
        UserBoard?.SetCharacterSize(0);
        foreach (var token in Tokens)
            token.SetCharacterAlpha(1);
        // On a space that rolls again, the dice reset takes the board out of its zoom, and the
        // token waits for that to finish. Otherwise it sets off without delay.
        MovePlayerOnBoard(rollsAgain ? board.zoomDuration : 0, path, data.BoardIndex);
        // A pick still waiting from an earlier space must not fire for this one.
        autoCategorySelection?.Cancel();
        Message.Value = "";
        if (rollsAgain)
        {
            diceRolled = false;
            DiceController.ResetDiceResult();
        }
        else
            LightUp(space);
        // Must come before ShowCurrentSpace, because it kills the running highlight and resets all
        // the spaces, the new one included.
        ResetSpaces();
        ShowCurrentSpace(data.BoardIndex, rollsAgain ? 0 : HighlightTime);
    }

    /// <summary>Shows in the strip what the token comes to. The host goes on by itself, unless a tap is faster.</summary>
    private void LightUp(UISelectVirtualBoardCategoryButton space)
    {
        var category = GameData.Categories.Find(known => known.Id == space.CategoryId);
        // A space whose category isn't in this game counts as random, which is also why category
        // can't be null where the next lines use it. Rings are tested first and keep their own key
        // in any case.
        var isRandom = space.Type is VirtualBoardData.BoardType.RANDOM || category is null;
        var chosen = space.IsRing() ? RingButton : isRandom ? RandomButton : Array.Find(CategoryButtons, button => button.IsCategoryButton(category!));
        Action pick = space.IsRing() ? AutoSelectRingCategory : isRandom ? PhotonController.SelectRandomQuestion : () => PickCategory(category!);
        foreach (var key in Strip)
            key.SetState(key == chosen);
        // The timer runs on every device and asks who is host only at its end. If the host changes
        // within the 2 seconds, the new one picks.
        autoCategorySelection = After(AutoPickTime, () =>
        {
            if (PhotonController.IsHost)
                pick();
        });
    }

    /// <summary>
    /// Unlike a tap on the ring key, this doesn't ask MayAct: the host picks for whichever side has
    /// the turn.
    /// </summary>
    private void AutoSelectRingCategory()
    {
        if (RingButton.isActive)
            PhotonController.SelectRingQuestion();
    }

    /// <summary>
    /// Shared by the host's timer and by taps. SelectCategory checks MayAct before it comes here,
    /// the timer checks IsHost.
    /// </summary>
    private void PickCategory(CategoryData category)
    {
        PhotonController.SelectCategory(category.Id, false);
        Metrics.LogVirtualBoardCategorySelected(GameModel, category.Id);
    }

    public void SelectCategory(CategoryData category)
    {
        if (PhotonController.MayAct())
            PickCategory(category);
    }

    public void ButtonRingQuestionTapped()
    {
        if (RingButton.isActive && PhotonController.MayAct())
            PhotonController.SelectRingQuestion();
    }

    public void ButtonRandomQuestionTapped()
    {
        if (RandomButton.isActive && PhotonController.MayAct())
            PhotonController.SelectRandomQuestion();
    }

    // Host: from the pick to the turn's category. A tap and the host's own pick may both come.

    private void SelectCategoryEvent(int id, bool isRandom)
    {
        // Once a category is settled, isLeaving drops the slower of two picks. An id that isn't
        // among the game's categories is dropped as well.
        if (!isLeaving && GameData.Categories.Find(category => category.Id == id) is { } category)
            PhotonController.SendCurrentCategoryData(ChosenCategory.Pack(category, isRandom: isRandom));
    }

    /// <summary>
    /// The drawn category comes back through OnRandomCategorySelected, which sends it on the same
    /// way as a tapped one, only marked as random. Without a category the chain ends there.
    /// </summary>
    private void SelectRandomQuestionEvent() => GameController.GetRandomCategory();

    private void OnRandomCategorySelected(CategoryData? category)
    {
        if (category is not null)
            PhotonController.SelectCategory(category.Id, true);
    }

    private void SelectRingQuestionEvent()
    {
        // Another device may ask from another screen, while the token stands anywhere.
        if (SpaceOf(CurrentPlayer) is { } space && space.IsRing() && GameController.GetCategory(space.CategoryId) is { } category)
            PhotonController.SelectRingCategory(category.Id, space.ringColor);
    }

    private void SelectRingCategoryEvent(int id, string ringColor)
    {
        if (!isLeaving && GameData.Categories.Find(category => category.Id == id) is { } category)
            PhotonController.SendCurrentRingCategoryData(ChosenCategory.Pack(category, ringColor));
    }

    // The category, on every device

    private void SetCurrentCategoryDataEvent(string json)
    {
        if (Read(json) is not { } data)
            return;
        if (data.IsRandom)
            GameController.SelectRandomCategory(data.Category);
        else
            GameController.SelectCategory(data.Category);
    }

    private void SetCurrentRingCategoryDataEvent(string json)
    {
        if (Read(json) is { } data)
            GameController.SelectRingCategory(data.Category, data.RingColor);
    }

    /// <summary>
    /// Once isLeaving is set this gives null, so a second answer to the same choice changes nothing
    /// on this device.
    /// </summary>
    private SendCategoryData? Read(string json) => isLeaving ? null : ChosenCategory.Read(json, Scene.Log);

    private void OnCategorySelected(CategoryData category)
    {
        // Set before anything else, so that no pick or answer arriving from now on can start a
        // second intro.
        isLeaving = true;
        autoCategorySelection?.Cancel();
        // Random goes before ring: a category that is both gets the random intro. The category's
        // own tag is used only when it is neither.
        LeadToIntro(category.IsRandom ? CategoryIntroAsset.Random : category.IsRing ? CategoryIntroAsset.Ring : UICategoryButtonAnimation.TagOf(category.Category), category);
    }

    /// <summary>
    /// The screen changes only at this call, not straight after LeadToIntro, so the intro is ready
    /// when its view appears.
    /// </summary>
    protected override void IntroIsReady(string tag) => SegueNext.Perform();

    // A side that still has its ring question

    private void SelectAutoRingCategoryEvent()
    {
        // Each device starts the turn, but only the host sends, so the space is chosen once for
        // all of them.
        if (PhotonController.IsHost && OwedRing is { } space)
            PhotonController.SelectBoardCategory(Serialization.SerializeObject(DataOf(space)));
    }

    private void OnSetAutoRingCategory(CategoryData category, string ringColor)
    {
        // Finds the space whose ring has the chosen colour, so that the side's index follows a
        // ring picked away from the board. If the colour is empty or no space has it, FindIndex's
        // -1 included, the index stays as it is.
        var index = Scene.Get<BoardModel>().Layout.Spaces.FindIndex(space => SpaceTypes.RingOf(space.BoardType) == ringColor);
        if (ringColor.Length > 0 && index >= 0)
            GameController.VirtualBoardIndex(index);
    }
}
