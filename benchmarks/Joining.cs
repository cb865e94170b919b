/*
 * Starts two local services on one computer, lets one device create a room on the first, and times
 * how long a device on the second takes to get into it by its code. Each Device owns a scene and a
 * client whose state changes while Wait advances that scene. The device that joins leaves and
 * joins again 15 times, and the middle and the worst time are printed.
 */
using System.Diagnostics;
using Quillory.Data;
using Quillory.Data.Rooms;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Services;

namespace Quillory.Benchmarks;

/// <summary>From the typed code to the room, when another computer of the house has it. The lobby is there in the next frame.</summary>
internal static class Joining
{
    public static async Task Run()
    {
        var folder = Directory.CreateTempSubdirectory("quillory-joining-").FullName;
        // Both services are disposed at the end of this block, before the folder that holds their
        // data is deleted.
        await using (var hers = await Start("hers"))
        await using (var his = await Start("his"))
        {
            using Device ada = new(hers, "Ada"), ben = new(his, "Ben");
            ada.Wait(RoomState.Idle);
            ada.Client.Create("eu_abcde", new Dictionary<string, object>());
            ada.Wait(RoomState.InRoom);
            // The two have to be up before anybody can type a code.
            await Task.Delay(1000);
            var times = new double[15];
            for (var i = 0; i < times.Length; i++)
            {
                // Leaving has to be finished before the next join. The wait stands before the
                // clock starts, so it is not counted.
                ben.Wait(RoomState.Idle);
                var started = Stopwatch.GetTimestamp();
                // The first join is that of a newcomer; from the second on Ben has been in this
                // room before.
                ben.Client.Join("eu_abcde", asMember: i > 0);
                ben.Wait(RoomState.InRoom);
                times[i] = Stopwatch.GetElapsedTime(started).TotalSeconds;
                ben.Client.Leave();
                // As fast as people are let in again and again.
                await Task.Delay(1000);
            }
            Array.Sort(times);
            Console.WriteLine($"from the code to the room on another computer: {times[times.Length / 2]:0.00} s, {times[^1]:0.00} s at worst");
        }
        Directory.Delete(folder, recursive: true);

        // The two get separate data folders, and port 0, by convention a request for a free port,
        // so that they do not compete for one number.
        Task<LocalServices> Start(string name) => LocalServices.Start(new() { DataFolder = Path.Join(folder, name), Port = 0, PagesPort = 0, HousePort = 0 });
    }

    private sealed class Device : IDisposable
    {
        private readonly Scene scene = new();

        public Device(LocalServices services, string name)
        {
            using var running = scene.Enter();
            Client = scene.Add(new RoomClient(scene.Add(new NetworkRoomConnection(scene, OnlineSettings.For(services.Settings), name, new string('k', 64)))));
            Client.Connect("");
        }

        public RoomClient Client { get; }

        /// <summary>
        /// Advances the scene without sleeping until the client reaches the state, and returns at
        /// once if it is there already. The limit of 10 s is real time, whereas the scene moves 1
        /// ms in each round.
        /// </summary>
        public void Wait(RoomState state)
        {
            for (var since = Stopwatch.GetTimestamp(); Client.State != state; scene.Advance(0.001))
                if (Stopwatch.GetElapsedTime(since).TotalSeconds > 10)
                    throw new TimeoutException($"The device is {Client.State}, not {state}.");
        }

        public void Dispose() => scene.Dispose();
    }
}
