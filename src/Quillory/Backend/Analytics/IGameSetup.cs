/*
 * Hands out the setup data of a game through a getter alone.
 */
using Quillory.Data;

namespace Quillory.Backend;

public interface IGameSetup
{
    GameSetupData GameSetupData { get; }
}
