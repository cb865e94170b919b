/*
 * Writes two silent wave files into a temporary folder and offers catalogues whose entries point
 * at them, so that audio code has real files to load. The entry "Lost" names a file that the
 * constructor does not write, and one genius has no winning music, which gives tests two gaps to
 * meet. The files exist as long as the folder, so whatever reads through Assets has to be done
 * before Dispose.
 */
using System.Buffers.Binary;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Tests.Files;

namespace Quillory.Tests.Shell;

/// <summary>A few silent sounds with their catalogues.</summary>
internal sealed class SoundFolder : IDisposable
{
    private readonly TemporaryFolder folder = new();

    public SoundFolder()
    {
        File.WriteAllBytes(Path.Join(folder.Path, "short.wav"), Wave(seconds: 1));
        File.WriteAllBytes(Path.Join(folder.Path, "long.wav"), Wave(seconds: 4));
    }

    public SoundsCatalogue Sounds { get; } = new()
    {
        Sounds = [Entry("Tap", "short.wav", 0.5f), Entry("Alarm", "long.wav", 1), Entry(Constants.SFX_MODAL_VIEW_SHOWN, "short.wav", 1), Entry("Lost", "none.wav", 1)],
        BackgroundMusic = [Entry("Calm", "long.wav", 0.5f), Entry("Wild", "long.wav", 1)],
    };

    public GeniusesCatalogue Geniuses { get; } = new()
    {
        Geniuses = [Winner(CharacterData.CharacterName.Tamsk), Winner(CharacterData.CharacterName.Pasko), new() { Id = CharacterData.CharacterName.Lunor }],
    };

    public Assets Assets(Worker worker) => new(worker, folder.Path);

    public void Dispose() => folder.Dispose();

    /// <summary>
    /// Sixteen-bit mono takes two bytes a sample, so one second gives 44 + 8000 * 2 = 16044 bytes.
    /// The samples stay zero, which is silence.
    /// </summary>
    public static byte[] Wave(int seconds)
    {
        const int rate = 8000;
        var file = new byte[44 + seconds * rate * 2];
        "RIFF----WAVEfmt "u8.CopyTo(file);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(4), file.Length - 8);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(16), 16);
        // Two 16-bit fields in one little-endian write: format 1 (PCM) below, one channel above.
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(20), 1 | 1 << 16);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), rate);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(28), rate * 2);
        // Again two fields: two bytes a frame below, 16 bits a sample above.
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(32), 2 | 16 << 16);
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), file.Length - 44);
        return file;
    }

    private static SoundData Entry(string name, string clip, float scale) => new() { Name = name, Clip = clip, Scale = scale };

    private static GeniusData Winner(CharacterData.CharacterName id) => new() { Id = id, WinningMusic = Entry(id.ToString(), "long.wav", 1) };
}
