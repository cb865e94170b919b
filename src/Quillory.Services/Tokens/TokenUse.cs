namespace Quillory.Services.Tokens;

public enum TokenUse
{
    /// <summary>The access token of a login; the subject is the device.</summary>
    Account = 1,
    /// <summary>Buys a session of the hosted app services.</summary>
    HostedSignIn = 2,
    HostedSession = 3,
    /// <summary>A registered game; the subject is its id.</summary>
    Game = 4,
    /// <summary>The golden question of a game; the subject is the game's id.</summary>
    GoldenQuestion = 5,
}

public sealed record TokenHolder(int AccountId, string Subject = "");
