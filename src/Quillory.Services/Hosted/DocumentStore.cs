/*
 * Serves documents from two sources: the inbox comes from the settings, any other collection from
 * the counters table, where each field of a document is a row of its own. All and Find put those
 * rows together again through Read, and Add raises them. Each call opens its own connection, so
 * the store keeps no state between calls.
 */
using Dapper;
using Quillory.Data;
using Quillory.Services.Backend;
using Quillory.Services.Database;

namespace Quillory.Services.Hosted;

/// <summary>The inbox, which people edit in content/config, and the counters of the questions' statistics.</summary>
internal sealed class DocumentStore(GameDatabase database, GameSettings settings)
{
    private const string Inbox = "inbox";
    private const string Counters = "question_stats_";

    /// <summary>
    /// Dapper fills these properties by column name, which is why the query in Read renames its
    /// columns.
    /// </summary>
    private sealed class Row
    {
        public string Document { get; init; } = "";
        public string Field { get; init; } = "";
        public long Value { get; init; }
    }

    public IReadOnlyList<HostedDocument> All(string collection) => collection == Inbox ? settings.Services.Inbox : Read(collection, null);

    public HostedDocument? Find(string collection, string id) =>
        collection == Inbox ? settings.Services.Inbox.FirstOrDefault(document => document.Id == id) : Read(collection, id).FirstOrDefault();

    /// <summary>Adds to all fields or to none. Apps may only count: the rest is read-only for them.</summary>
    public bool Add(string collection, string id, DocumentChange change)
    {
        // Refused before the database is opened: collections without the prefix, the inbox among
        // them, no increments or more than 20, and names over 50 characters.
        if (!collection.StartsWith(Counters, StringComparison.Ordinal) || change.Increments is not { Count: > 0 and <= 20 } || collection.Length > 50 || id.Length > 50)
            return false;
        using var connection = database.Open();
        using var transaction = connection.BeginTransaction();
        // Dapper runs this once for each field. A new field starts at its increment, a known one
        // grows by it: 3 and an increment of 2 make 5. The transaction keeps a failure at a later
        // field from leaving the earlier ones counted.
        connection.Execute("""
            INSERT INTO counters (collection, document, field, value) VALUES (@collection, @id, @Key, @Value)
            ON CONFLICT DO UPDATE SET value = value + excluded.value
            """, change.Increments.Select(field => new { collection, id, field.Key, field.Value }), transaction);
        transaction.Commit();
        return true;
    }

    private List<HostedDocument> Read(string collection, string? id)
    {
        using var connection = database.Open();
        // Without an id the whole collection matches. The table's primary key rules out a field
        // twice in one document, which ToDictionary would answer with an exception.
        return [.. connection.Query<Row>("""
                SELECT document AS Document, field AS Field, value AS Value FROM counters
                WHERE collection = @collection AND (@id IS NULL OR document = @id) ORDER BY document, field
                """, new { collection, id })
            .GroupBy(row => row.Document)
            .Select(document => new HostedDocument(document.Key, document.ToDictionary(row => row.Field, row => (object?)row.Value)))];
    }
}
