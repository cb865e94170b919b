using Dapper;
using Quillory.Services.Database;

namespace Quillory.Services.Tokens;

/// <summary>The tokens that tell who is asking. Never log one: whoever has it is that person.</summary>
/// <remarks>It keeps only hashes: the database gives no token away.</remarks>
internal sealed class TokenStore(GameDatabase database, TimeProvider clock)
{
    private const int KeptPerHolder = 5;
    private static readonly TimeSpan Lifetime = TimeSpan.FromDays(30);

    // A clock that is set right while people play must not end their logins.
    private readonly DateTimeOffset start = clock.GetUtcNow();
    private readonly long started = clock.GetTimestamp();

    private sealed class Row
    {
        public int AccountId { get; init; }
        public string Subject { get; init; } = "";
    }

    /// <summary>A new random token. Its holder's earlier ones stay good for a while: a request may be on its way with one.</summary>
    public string Issue(TokenUse use, TokenHolder holder)
    {
        var token = Secrets.New();
        using var connection = database.Open();
        using var transaction = connection.BeginTransaction();
        connection.Execute(
            "INSERT INTO tokens (hash, use, account_id, subject, issued) VALUES (@hash, @use, @AccountId, @Subject, @now)",
            new { hash = Secrets.Hash(token), use, holder.AccountId, holder.Subject, now = Now }, transaction);
        connection.Execute("""
            DELETE FROM tokens WHERE issued < @oldest OR use = @use AND account_id = @AccountId AND subject = @Subject AND id NOT IN
                (SELECT id FROM tokens WHERE use = @use AND account_id = @AccountId AND subject = @Subject ORDER BY id DESC LIMIT @KeptPerHolder)
            """, new { oldest = Oldest, use, holder.AccountId, holder.Subject, KeptPerHolder }, transaction);
        transaction.Commit();
        return token;
    }

    /// <summary>None for a token that was never issued for this use, or has expired.</summary>
    public TokenHolder? Find(TokenUse use, string? token)
    {
        if (string.IsNullOrEmpty(token))
            return null;
        using var connection = database.Open();
        var row = connection.QuerySingleOrDefault<Row>(
            "SELECT account_id AS AccountId, subject AS Subject FROM tokens WHERE hash = @hash AND use = @use AND issued >= @oldest",
            new { hash = Secrets.Hash(token), use, oldest = Oldest });
        return row is null ? null : new TokenHolder(row.AccountId, row.Subject);
    }

    private long Now => (start + clock.GetElapsedTime(started)).ToUnixTimeSeconds();
    private long Oldest => Now - (long)Lifetime.TotalSeconds;
}
