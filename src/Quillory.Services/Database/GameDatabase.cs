using Dapper;
using Microsoft.Data.Sqlite;
using Quillory.Services.Hosting;

namespace Quillory.Services.Database;

/// <summary>The one file with accounts, players, games and everything else that is there tomorrow.</summary>
internal sealed class GameDatabase : IDisposable
{
    private const string FileName = "quillory.db";

    // Of SQLite: the file holds no database, or one that contradicts itself.
    private const int Corrupt = 11, NoDatabase = 26;

    private readonly string connectionString;

    public GameDatabase(ServicesFolder data, TimeProvider clock, ILogger<GameDatabase> log)
    {
        connectionString = new SqliteConnectionStringBuilder { DataSource = data.PathOf(FileName), ForeignKeys = true }.ToString();
        try
        {
            Prepare();
        }
        catch (SqliteException fault) when (fault.SqliteErrorCode is Corrupt or NoDatabase)
        {
            Dispose();
            log.LogError("{File} is damaged ({Message}). It is kept as {Kept}, and a new one begins.", FileName, fault.Message, SetAside(data, clock.GetLocalNow()));
            Prepare();
        }
    }

    private void Prepare()
    {
        using var connection = Open();
        connection.Execute("PRAGMA journal_mode = WAL");
        if (connection.ExecuteScalar<string>("PRAGMA quick_check(1)") is not "ok" and var finding)
            throw new SqliteException(finding, Corrupt);
        for (var version = connection.ExecuteScalar<int>("PRAGMA user_version"); version < Schema.Steps.Length; version++)
        {
            using var transaction = connection.BeginTransaction();
            connection.Execute(Schema.Steps[version] + $"; PRAGMA user_version = {version + 1}", transaction: transaction);
            transaction.Commit();
        }
    }

    /// <summary>With what SQLite has written beside it: somebody may want to save what can be saved.</summary>
    private static string SetAside(ServicesFolder data, DateTimeOffset now)
    {
        var name = $"damaged-{now:yyyyMMdd-HHmmss}.db";
        foreach (var part in new[] { "", "-wal", "-shm" })
            if (File.Exists(data.PathOf(FileName + part)))
                File.Move(data.PathOf(FileName + part), data.PathOf(name + part), overwrite: true);
        return name;
    }

    public SqliteConnection Open()
    {
        var connection = new SqliteConnection(connectionString);
        connection.Open();
        // Whoever finds the file busy tries again after a few milliseconds. The library itself would sleep for 150 each time.
        connection.Execute("PRAGMA busy_timeout = 5000");
        return connection;
    }

    public void Dispose()
    {
        using var connection = new SqliteConnection(connectionString);
        SqliteConnection.ClearPool(connection);
    }
}
