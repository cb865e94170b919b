namespace Quillory.Services.Tokens;

/// <summary>The tokens that tell who is asking. Never log one: whoever has it is that person.</summary>
public interface ITokens
{
    /// <summary>A new random token. Its holder's earlier ones stay good for a while: a request may be on its way with one.</summary>
    string Issue(TokenUse use, TokenHolder holder);

    /// <summary>None for a token that was never issued for this use, or has expired.</summary>
    TokenHolder? Find(TokenUse use, string? token);
}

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
