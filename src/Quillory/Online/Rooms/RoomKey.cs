using System.Security.Cryptography;
using Quillory.Engine.Files;

namespace Quillory.Online;

/// <summary>The secret by which rooms know this device again. It stays in the data folder and goes to the room service alone.</summary>
public static class RoomKey
{
    // Beside the settings, not in them: those are emptied when the user logs out.
    private const string FileName = "room-key";

    // Rooms refuse a short one.
    private const int Length = 64;

    public static string Of(DataFolder folder) => new LastingText(folder, FileName, () => RandomNumberGenerator.GetHexString(Length, lowercase: true), Length).Value;
}
