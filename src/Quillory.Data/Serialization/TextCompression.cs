using System.Buffers;
using System.Buffers.Binary;
using System.Text;
using K4os.Compression.LZ4;

namespace Quillory.Data;

/// <summary>A text as one LZ4 block of its UTF-8 bytes, followed by their number in four bytes.</summary>
internal static class TextCompression
{
    private const int FooterLength = sizeof(int);
    /// <summary>No LZ4 block grows by more than this.</summary>
    private const int HighestRatio = 255;

    public static byte[] Compress(string text)
    {
        var input = Encoding.UTF8.GetBytes(text);
        var buffer = ArrayPool<byte>.Shared.Rent(LZ4Codec.MaximumOutputSize(input.Length));
        try
        {
            var length = LZ4Codec.Encode(input, buffer, LZ4Level.L09_HC);
            var result = new byte[length + FooterLength];
            buffer.AsSpan(0, length).CopyTo(result);
            BinaryPrimitives.WriteInt32LittleEndian(result.AsSpan(length), input.Length);
            return result;
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(buffer);
        }
    }

    /// <summary>The text, or null for a damaged block.</summary>
    public static string? Decompress(byte[]? compressed)
    {
        if (compressed is null || compressed.Length <= FooterLength)
            return null;
        var block = compressed.AsSpan(..^FooterLength);
        var size = BinaryPrimitives.ReadInt32LittleEndian(compressed.AsSpan(^FooterLength..));
        // The number comes from another device: check it before so much memory is taken.
        if (size < 0 || size > (long)block.Length * HighestRatio)
            return null;
        var output = new byte[size];
        return LZ4Codec.Decode(block, output) == size ? Encoding.UTF8.GetString(output) : null;
    }
}
