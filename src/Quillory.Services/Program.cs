/*
 * Runs the author commands when the first argument is "questions", and otherwise the services
 * until they end. The exit code is 2 for arguments that can't be parsed, 1 for a start that failed
 * in an expected way, and 0 after a normal end.
 */
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using Quillory.Services.Content;
using Quillory.Services.Content.Authors;
using Quillory.Services.Hosting;

namespace Quillory.Services;

internal static class Program
{
    private static async Task<int> Main(string[] args)
    {
        if (args is ["questions", .. var wish])
            return AuthorCommands.Run(wish, Console.Out);
        if (ServiceOptions.Parse(args) is not { } options)
        {
            Console.Error.WriteLine(ServiceOptions.Usage);
            return 2;
        }
        try
        {
            // Returns once the ports are bound, so whoever reads the line below can connect at
            // once. Leaving the block disposes the services before the process exits.
            await using var services = await LocalServices.Start(options);
            Console.WriteLine($"Ready at {services.Settings.Address}");
            await services.Ended;
            return 0;
        }
        catch (AlreadyRunningException fault)
        {
            // For a game it's all the same who serves it.
            if (options.UntilIdle is not null)
                return 0;
            Console.Error.WriteLine(fault.Message);
            return 1;
        }
        catch (Exception fault) when (fault is ContentException or SqliteException or IOException or CryptographicException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine(fault.Message);
            return 1;
        }
    }
}
