using Quillory.Data;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Rings;

/// <summary>Several options are right, and all of them are asked for.</summary>
public sealed class RingMultipleChoiceTextModel(PhotonModel room, GameModel game, ReconnectModel reconnect)
    : RingMultipleChoiceModel<RingMultipleChoiceTextData>(RingType.MultipleChoiceText, room, game, reconnect);
