using Dapper;
using Microsoft.Data.Sqlite;
using Quillory.Services.Hosting;

namespace Quillory.Services.Database;

/// <summary>The one file with accounts, players, games and everything else that is there tomorrow.</summary>
internal sealed class GameDatabase : IDisposable
{
    private readonly string connectionString;

    public GameDatabase(ServicesFolder data)
    {
        connectionString = new SqliteConnectionStringBuilder { DataSource = data.PathOf("quillory.db"), ForeignKeys = true }.ToString();
        using var connection = Open();
        connection.Execute("PRAGMA journal_mode = WAL");
        for (var version = connection.ExecuteScalar<int>("PRAGMA user_version"); version < Schema.Steps.Length; version++)
        {
            using var transaction = connection.BeginTransaction();
            connection.Execute(Schema.Steps[version] + $"; PRAGMA user_version = {version + 1}", transaction: transaction);
            transaction.Commit();
        }
    }

    public SqliteConnection Open()
    {
        var connection = new SqliteConnection(connectionString);
        connection.Open();
        return connection;
    }

    public void Dispose()
    {
        using var connection = new SqliteConnection(connectionString);
        SqliteConnection.ClearPool(connection);
    }
}
