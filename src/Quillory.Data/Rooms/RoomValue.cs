using System.Text.Json.Serialization;

namespace Quillory.Data.Rooms;

/// <summary>What a property or an argument of a call can hold: exactly one of these is set.</summary>
public sealed record RoomValue
{
    public string? Text { get; init; }
    public int? Number { get; init; }
    public float? Fraction { get; init; }
    public bool? Flag { get; init; }
    public byte[]? Bytes { get; init; }
    public int[]? Numbers { get; init; }
    public Dictionary<int, string>? TextsByNumber { get; init; }
    public Dictionary<string, bool>? FlagsByText { get; init; }

    /// <summary>The value itself; a map is a copy of its own, as every device has one.</summary>
    /// <exception cref="InvalidDataException">None is set.</exception>
    [JsonIgnore]
    public object Content =>
        (object?)Text ?? Number ?? Fraction ?? Flag ?? Bytes ?? Numbers
        ?? (TextsByNumber is { } texts ? (object)new Dictionary<int, string>(texts) : null)
        ?? (FlagsByText is { } flags ? (object)new Dictionary<string, bool>(flags) : null)
        ?? throw new InvalidDataException("The value is empty.");

    /// <summary>About as many bytes as it has.</summary>
    [JsonIgnore]
    public int Size => sizeof(int) + (Text?.Length ?? 0) + (Bytes?.Length ?? 0) + sizeof(int) * (Numbers?.Length ?? 0)
        + (TextsByNumber?.Values.Sum(text => text.Length) ?? 0) + (FlagsByText?.Keys.Sum(text => text.Length) ?? 0);

    public static RoomValue Of(object value) => value switch
    {
        string text => new() { Text = text },
        int number => new() { Number = number },
        float fraction => new() { Fraction = fraction },
        bool flag => new() { Flag = flag },
        byte[] bytes => new() { Bytes = bytes },
        int[] numbers => new() { Numbers = numbers },
        Dictionary<int, string> texts => new() { TextsByNumber = new(texts) },
        Dictionary<string, bool> flags => new() { FlagsByText = new(flags) },
        _ => throw new ArgumentException($"A {value.GetType().Name} can't travel in a room.", nameof(value)),
    };
}
