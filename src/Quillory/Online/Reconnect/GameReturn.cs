/*
 * Rebuilds a returning device's game from what the room holds. Start reads game and record,
 * settles the turn and the state, hands the game to GameModel, and then either waits for the host
 * or lets Restore load what that state needs. Success runs through a chain of done callbacks to
 * model.Returned; content it can't do without leads to model.Fail. The record is one shared
 * object, so a step that rewrites its State changes both what Restore loads and what model
 * receives. Callbacks are bound to the current attempt, which Start replaces, so Start comes
 * before the other methods.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Online;

/// <summary>Brings a device that is back in its room to where the game is: the game itself, the activity that runs, and what its screen shows.</summary>
/// <remarks>
/// It ends in <see cref="ReconnectModel.OnReconnected"/> or <see cref="ReconnectModel.OnError"/>, or in neither where something never answers:
/// whoever starts it sets a limit. A new attempt takes the place of the one before.
/// </remarks>
internal sealed class GameReturn(ReconnectModel model, PhotonModel room, GameModel game, PersistenceForRecovery recovery)
{
    private const float PauseAfterWait = 1;

    private readonly Scene scene = model.Scene;
    private readonly ReturnMedia media = new(model.Scene, game);
    /// <summary>
    /// Null until the first Start; the other methods rely on that call where they use it with an
    /// exclamation mark.
    /// </summary>
    private Lifetime? attempt;

    /// <summary>
    /// With keepRuntimeGameData the game in memory wins over the room's, but state, category and
    /// turn still come from the record. The room's game must be readable even then, because its
    /// absence fails before the flag is looked at.
    /// </summary>
    public void Start(bool keepRuntimeGameData)
    {
        attempt?.End();
        attempt = new Lifetime(scene);
        media.Stop();
        model.WaitForStateTransition = null;
        // What the host decides from here on reaches the screen that this ends on.
        if (!room.IsHost)
            room.MessagePassing(false);
        if (room.GetGameDataFromRoom() is not { } data)
        {
            scene.Log.Error("Game data is null for reconnection");
            model.Fail(ErrorCodes.ReconnectGameDataNull);
            return;
        }
        if (model.ReadFromRoom(out _) is not { } record)
            return;
        if (keepRuntimeGameData && game.GameData is { } own)
        {
            scene.Log.Information($"Avoiding overwrite the new question with the one from the reconnect data {own.CurrentQuestion?.QuestionMasterID}");
            data = own;
        }
        // Comes before SetGameData, so that the game gets its data with category, player and timer
        // already settled.
        SetTurn(data, record.SyncData);
        // What was decided there has been seen: the game goes on where that leads.
        if (data.Verdict is { Next: { } next } verdict && !verdict.IsShown() && States.QuestionStates.Contains(record.State ?? ""))
            record.State = next;
        game.SetGameData(data);
        scene.Get<AudioController>().StopAllMusic();
        // The game is already handed over here, but nothing is loaded or reported: WaitFor has
        // arranged another Start.
        if (MustWait(record.State, record.SyncData))
            return;
        // Only the host repairs the questions, and not before the game has begun.
        if (room.IsHost && !States.PreGameStates.Contains(record.State ?? "") && !recovery.IsQuestionContentDataValid(data))
            FetchQuestions(attempt.While(GoOn));
        else
            GoOn();

        void GoOn() => Restore(record, record.SyncData, attempt.While(() => model.Returned(record)));
    }

    /// <summary>The files with the questions are damaged or gone. Some that were asked may come again: better than no game.</summary>
    private void FetchQuestions(Action done)
    {
        scene.Log.Warning("The game's questions are fetched again");
        var controller = scene.Get<GameController>();
        var fail = attempt!.While<string>(_ => model.Fail(ErrorCodes.ReconnectInvalidQuestionContent));
        controller.LoadQuestions(attempt.While(() => controller.LoadFinalRoundQuestions(done, fail)), fail);
    }

    private static void SetTurn(GameData data, SyncData sync)
    {
        // The record's category replaces the game's, even when it is null. It is a separate object
        // from its namesake in Categories, so the colour is copied over by Id.
        data.CurrentCategory = sync.CurrentCategory;
        if (sync.CurrentCategory is { } category && data.Categories?.Find(entry => entry.Id == category.Id) is { } twin)
            category.CategoryColor = twin.CategoryColor;
        // Whose turn it is, the game knows best: it is saved with every decision. The record has newer seconds, as long as they are that side's.
        data.CurrentPlayer ??= data.Players?.Find(player => player.UserId == sync.TurnPlayerUserId)!;
        // GetGameDataFromRoom has put its record's TurnTime into the game it returns, so the
        // minimum matters mainly for a game kept from memory: 20 there and 12 in the record gives
        // 12, 8 and 12 stays 8. For another player the timer isn't touched.
        if (data.CurrentPlayer?.UserId == sync.TurnPlayerUserId)
            data.TurnTimer = Math.Min(data.TurnTimer, sync.TurnTime);
    }

    /// <summary>
    /// A branch that calls model.Fail must not call done as well. States without content of their
    /// own, and a null state, are done at once.
    /// </summary>
    private void Restore(ReconnectData record, SyncData sync, Action done)
    {
        switch (record.State)
        {
            case States.QuestionIntroView:
                media.LoadCategoryIntro(sync.CurrentCategory, done);
                break;
            case States.QuestionView:
                RestoreQuestion(done);
                break;
            case States.FinalRoundView:
                RestoreFinalRound(sync, done);
                break;
            case { } ring when ring.StartsWith("Ring", StringComparison.Ordinal):
                RestoreRing(record, ring, done);
                break;
            case States.WinningView:
                HandOverGoldenQuestion(sync, null);
                done();
                break;
            // The guarded case has to stand before the plain one for the same state, which would
            // otherwise take the null too.
            case States.GoldenQuestionIntroView when sync.GoldenQuestion is null:
                scene.Log.Error("No content was found for golden intro ");
                model.Fail(ErrorCodes.ReconnectNoContentForGoldenIntro);
                break;
            case States.GoldenQuestionIntroView:
                HandOverGoldenQuestion(sync, () => media.LoadGoldenIntro(done));
                break;
            case States.GoldenSpinView:
                HandOverGoldenQuestion(sync, () =>
                {
                    Golden.SetGoldenSpinData(sync.GoldenSpinGameData);
                    media.LoadGoldenIntro(done);
                });
                break;
            case States.GoldenQuestionView:
                HandOverGoldenQuestion(sync, () => RestoreGoldenQuestion(sync, done));
                break;
            case States.GoldenQuestionWinView:
                HandOverGoldenQuestion(sync, () =>
                {
                    Golden.SetGoldenQuestionData(sync.GoldenQuestionData);
                    media.LoadGoldenWin(done);
                });
                break;
            default:
                done();
                break;
        }
    }

    private void RestoreQuestion(Action done)
    {
        var data = game.GameData!;
        scene.Log.Information("It will move to question");
        scene.Log.Information($"PreQuestionBonus {data.PreQuestionBonus}, IsHost={room.IsHost}, SelectedAnswer={data.CurrentQuestion?.SelectedAnswer}, TurnTimer={data.TurnTimer}");
        if (data.CurrentQuestion is not { } question)
        {
            model.Fail(ErrorCodes.ReconnectNoContentForQuestion);
            return;
        }
        // Missing media ends the attempt here, unlike in RestoreGoldenQuestion.
        media.LoadQuestion(question, onResult => game.GetQuestionImage(attempt!.While(onResult)), () =>
        {
            game.LoadQuestionStatistics();
            done();
        }, () =>
        {
            scene.Log.Error($"No content was found for question {question.GetMediaPath()}");
            model.Fail(ErrorCodes.ReconnectNoContentForQuestion);
        });
    }

    private void RestoreFinalRound(SyncData sync, Action done)
    {
        if (sync.FinalRoundData is not { } finalRound)
        {
            scene.Log.Error("No content was found for final round");
            model.Fail(ErrorCodes.ReconnectNoContentForFinalRound);
            return;
        }
        // The room's own timer property, when there is one, replaces the seconds in the record; it
        // must do so before the data is handed over below.
        if (room.GetPhotonRoomCustomProperties(PhotonData.finalRoundTimer) is int seconds)
            finalRound.TotalTime = seconds;
        // The game may have been saved last before this round began.
        game.ReconnectFinalRound();
        scene.Get<IReturningFinalRound>().SetFinalRoundData(finalRound);
        done();
    }

    private void RestoreRing(ReconnectData record, string state, Action done)
    {
        // Done still follows a missing ring, and model.Returned then sees SelectQuestionView, as
        // it gets this same record.
        if (record.SyncData.RingOn(state) is null)
        {
            // Nothing to answer there: the side chooses again.
            record.State = States.SelectQuestionView;
            done();
            return;
        }
        scene.Get<IReturningRings>().SetRingData(record.SyncData, state, attempt!.While(() =>
        {
            game.LoadQuestionStatistics();
            done();
        }));
    }

    // The golden question.

    private IReturningGoldenQuestion Golden => scene.Get<IReturningGoldenQuestion>();

    private void HandOverGoldenQuestion(SyncData sync, Action? next) => Golden.SetGoldenQuestion(
        sync.GoldenQuestion, game.GameData?.GoldenQuestionConfig, room.IsHost, sync.IsPlayedGoldenQuestion, next is null ? null : attempt!.While(next));

    private void RestoreGoldenQuestion(SyncData sync, Action done)
    {
        sync.GoldenQuestionData?.Timer = sync.GoldenQuestionTime;
        Golden.SetGoldenQuestionData(sync.GoldenQuestionData);
        // Done serves as both the success and the failure callback, so a question whose media
        // can't be loaded still comes back.
        if (sync.GoldenQuestionData?.Question is { } question)
            media.LoadQuestion(question, onResult => Golden.GetQuestionImage(attempt!.While(onResult)), done, done);
        else
            done();
    }

    /// <summary>While the host's reels turn or its answer is judged there is nothing to come back to: what follows is.</summary>
    private bool MustWait(string? state, SyncData sync) => !room.IsHost && room.IsHostActive && state switch
    {
        States.GoldenSpinView => MustWaitForSpin(sync),
        States.GoldenQuestionView => MustWaitForAnswer(sync),
        _ => false,
    };

    private bool MustWaitForSpin(SyncData sync)
    {
        if (sync.GoldenSpinGameData is not { SpinStarted: true } spin)
            return false;
        scene.Log.Information($"Golden Question Spin {sync.GoldenQuestion?.Result}");
        var isWon = sync.GoldenQuestion?.Result == true;
        if (!isWon && spin.IsResultRevealed)
            return false;
        // A win waits until the state is something other than GoldenSpinView, even once revealed.
        // A loss not yet revealed waits for the next transition, whatever it is; a missing
        // GoldenQuestion counts as a loss.
        WaitFor(state => !isWon || state != States.GoldenSpinView);
        return true;
    }

    private bool MustWaitForAnswer(SyncData sync)
    {
        if (sync.GoldenQuestionData is not { IsAnswerSelected: true } answered)
            return false;
        if (answered is { IsAnswerValidated: true, IsAnswerCorrect: false })
            return false;
        // An answer still being judged waits for any transition; a correct one until the state
        // leaves GoldenQuestionView. A wrong one has returned above.
        WaitFor(state => !answered.IsAnswerValidated || state != States.GoldenQuestionView);
        return true;
    }

    private void WaitFor(Func<string, bool> isOver)
    {
        model.WaitForStateTransition = state =>
        {
            if (!isOver(state))
                return;
            // Cleared first, so that a second transition during the pause doesn't arrange another
            // Start.
            model.WaitForStateTransition = null;
            // Start reads game and record from the room afresh, since the ones read before the
            // wait are out of date.
            attempt!.After(PauseAfterWait, () => Start(keepRuntimeGameData: false));
        };
        // Start held messages back, and the awaited transition couldn't arrive while they are
        // held. The handler is set before this, as held calls may come through as soon as they are
        // released.
        room.MessagePassing(true);
    }
}
