using Quillory.Data;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Rings;

/// <summary>Several pictures are right, and all of them are asked for.</summary>
public sealed class RingMultipleChoiceImagesModel(PhotonModel room, GameModel game, ReconnectModel reconnect)
    : RingMultipleChoiceModel<RingMultipleChoiceImagesData>(RingType.MultipleChoiceImages, room, game, reconnect);
