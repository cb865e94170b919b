using Quillory.Data;

namespace Quillory.Home;

public enum LoginFailure
{
    /// <summary>None is stored on this device.</summary>
    NoAccount,

    /// <summary>The backend has none like the stored one, or not any more.</summary>
    UnknownAccount,

    /// <summary>The stored account may be good. The backend hears no more logins for some minutes.</summary>
    MustWait,

    /// <summary>The stored account may be good. The login didn't get through.</summary>
    NoAnswer,
}

internal static class LoginFailures
{
    /// <summary>What to tell the player, as a term.</summary>
    /// <param name="error">The backend's own words.</param>
    public static string Message(this LoginFailure failure, string error) => failure switch
    {
        LoginFailure.UnknownAccount => "Account.Unknown",
        LoginFailure.MustWait => "Account.MustWait",
        LoginFailure.NoAnswer => Constants.TERM_NO_INTERNET_CONNECTION,
        LoginFailure.NoAccount => error,
    };
}
