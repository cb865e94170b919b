/*
 * Writes and reads multicast DNS messages by hand, as bytes in network order. A null Instance
 * makes Write ask one question, and a name makes it answer with two records: a pointer from the
 * kind of service to the instance, and a service record with the port. Read goes through questions
 * and answers in order and returns at the first that concerns the game. ReadName moves the shared
 * position on, so each record must be skipped by its exact length.
 */
using System.Buffers.Binary;
using System.Text;

namespace Quillory.Services.House;

/// <summary>The two messages of multicast DNS that the game needs: "who has a game here?" and "I, on this port".</summary>
/// <param name="Instance">Who answers, by a name that is new at each start; none in a question.</param>
internal readonly record struct Announcement(string? Instance, int Port)
{
    public static readonly Announcement Question = new(null, 0);

    private const ushort Pointer = 12, Service = 33, Internet = 1;
    private const int HeaderLength = 12;
    /// <summary>
    /// The top bit marks a response, the next set bit an authoritative one.
    /// </summary>
    private const int AnswerFlag = 0x8400;
    private const int SecondsToKeep = 10;
    private const int LongestName = 16;
    private const int MostRecords = 32;
    private static readonly string[] Kind = ["_quillory", "_tcp", "local"];

    /// <summary>
    /// Labels are written without compression. Instance must have at most 63 characters, or
    /// ReadName refuses it.
    /// </summary>
    public byte[] Write()
    {
        var message = new MemoryStream();
        Number(0);
        Number(Instance is null ? 0 : AnswerFlag);
        Number(Instance is null ? 1 : 0);
        Number(Instance is null ? 0 : 2);
        Number(0);
        Number(0);
        Name(Kind);
        Number(Pointer);
        Number(Internet);
        if (Instance is not null)
        {
            string[] own = [Instance, .. Kind], machine = [Instance, "local"];
            Record(() => Name(own));
            Name(own);
            Number(Service);
            Number(Internet);
            // A lambda in a struct can't reach the struct's own members, so it captures a copy.
            var port = Port;
            Record(() =>
            {
                Number(0);
                Number(0);
                Number(port);
                Name(machine);
            });
        }
        return message.ToArray();

        void Number(int value)
        {
            message.WriteByte((byte)(value >> 8));
            message.WriteByte((byte)value);
        }

        void Name(string[] labels)
        {
            foreach (var label in labels)
            {
                message.WriteByte((byte)label.Length);
                message.Write(Encoding.ASCII.GetBytes(label));
            }
            message.WriteByte(0);
        }

        // The length comes before the content but is known only after it, so a zero holds its
        // place. For instance "abc" the service record has 6 bytes of numbers and 11 of name: 17
        // is written back at start.
        void Record(Action content)
        {
            Number(0);
            Number(SecondsToKeep);
            var start = (int)message.Position;
            Number(0);
            content();
            var length = (int)message.Position - start - 2;
            message.Position = start;
            Number(length);
            message.Position = message.Length;
        }
    }

    /// <summary>None in what other programs tell each other, and in what makes no sense.</summary>
    public static Announcement? Read(ReadOnlySpan<byte> message)
    {
        if (message.Length < HeaderLength || message.IndexOf("_quillory"u8) < 0)
            return null;
        var (isAnswer, questions, answers) = (message[2] >= 0x80, At(message, 4), At(message, 6));
        // The counts are the sender's claim, up to 65535 each, so they are limited before the
        // loops.
        if (questions + answers > MostRecords)
            return null;
        var at = HeaderLength;
        for (; questions > 0; questions--)
        {
            if (ReadName(message, ref at) is not { } name || at + 4 > message.Length)
                return null;
            if (!isAnswer && name.SequenceEqual(Kind))
                return Question;
            at += 4;
        }
        for (; answers > 0; answers--)
        {
            if (ReadName(message, ref at) is not { } name || at + 10 > message.Length)
                return null;
            var (type, length) = (At(message, at), At(message, at + 8));
            at += 10;
            if (at + length > message.Length)
                return null;
            // Priority, weight and port fill six bytes, and a target must follow. The port is the
            // third number, at offset 4.
            if (type == Service && length > 6 && name.Count == Kind.Length + 1 && name.Skip(1).SequenceEqual(Kind))
                return new Announcement(name[0], At(message, at + 4));
            at += length;
        }
        return null;
    }

    private static int At(ReadOnlySpan<byte> message, int at) => BinaryPrimitives.ReadUInt16BigEndian(message[at..]);

    /// <summary>
    /// On success the position is just behind the name as it stands in the record; on null it is
    /// unchanged.
    /// </summary>
    private static List<string>? ReadName(ReadOnlySpan<byte> message, ref int at)
    {
        var labels = new List<string>();
        int? end = null;
        // Labels and jumps both count as steps. A jump back can lead through labels to the same
        // pointer again, and only this limit ends that.
        for (var (place, steps) = (at, 0); place < message.Length && steps < LongestName; steps++)
        {
            int length = message[place];
            if (length == 0)
            {
                at = end ?? place + 1;
                return labels;
            }
            if (length >= 0xC0)
            {
                if (place + 1 >= message.Length)
                    return null;
                // Only the first jump sets the end: a pointer C0 0C at 40 continues at 12, but the
                // record goes on at 42.
                end ??= place + 2;
                var target = At(message, place) & 0x3FFF;
                // A name may go on further up: only there, or it would never end.
                if (target >= place)
                    return null;
                place = target;
                continue;
            }
            if (length > 63 || place + 1 + length > message.Length)
                return null;
            labels.Add(Encoding.ASCII.GetString(message.Slice(place + 1, length)));
            place += 1 + length;
        }
        return null;
    }
}
