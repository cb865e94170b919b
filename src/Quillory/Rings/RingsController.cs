/*
 * Passes the other screens' calls straight to the rings model and keeps no state of its own; only
 * the restoring of a ring question adds something, namely whether this device is the room's host
 * at that moment.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;

namespace Quillory.Rings;

/// <summary>The other screens' way to the ring questions.</summary>
public sealed class RingsController(RingsModel model, PhotonModel room) : SceneObject, IReturningRings
{
    public bool OverrideNormalRingQuestions => model.OverrideNormalRingQuestions;
    public void ChooseRings() => model.ChooseRings();
    public void SetRingData(SyncData syncData, string hostState, Action onSuccess) => model.SetRingData(syncData, room.IsHost, hostState, onSuccess);
    public bool GetRingAnswerState(SyncData syncData, string hostState) => model.GetRingAnswerState(syncData, hostState);
}
