/*
 * Supplies the user's data to the game, null without a user.
 */
using Quillory.Data;

namespace Quillory.Play;

public interface IAccount
{
    UserData? User { get; }
}
