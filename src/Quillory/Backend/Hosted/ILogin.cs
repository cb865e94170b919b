/*
 * Lets other code react to a successful login without knowing its model.
 */
namespace Quillory.Backend;

public interface ILogin
{
    event Action? OnSuccessLogin;
}
