using System.Globalization;
using System.Numerics;
using System.Security.Cryptography;
using System.Text;

namespace Quillory.Services.House;

/// <summary>Two computers find out whether they know the same join code, and neither tells it.</summary>
/// <remarks>
/// A join code is short: whoever got a hash of it could try all of them at home. So the code only chooses the number with which both agree on a key (SPEKE).
/// Whoever doesn't know it learns from one exchange whether one guess was right, and nothing else.
/// </remarks>
internal sealed class CodeProof
{
    private const int Length = 256;
    private const int SecretLength = 32;

    /// <summary>The 2048-bit group of RFC 3526.</summary>
    private static readonly BigInteger Prime = BigInteger.Parse(
        "0FFFFFFFFFFFFFFFFC90FDAA22168C234C4C6628B80DC1CD129024E088A67CC74020BBEA63B139B22514A08798E3404DDEF9519B3CD3A431B302B0A6DF25F14374FE1356D6D51C245"
        + "E485B576625E7EC6F44C42E9A637ED6B0BFF5CB6F406B7EDEE386BFB5A899FA5AE9F24117C4B1FE649286651ECE45B3DC2007CB8A163BF0598DA48361C55D39A69163FA8FD24CF5F"
        + "83655D23DCA3AD961C62F356208552BB9ED529077096966D670C354E4ABC9804F1746C08CA18217C32905E462E36CE3BE39E772C180E86039B2783A2EC07A28FB5C55DF06F4C52C9"
        + "DE2BCBF6955817183995497CEA956AE515D2261898FA051015728E5A8AACAA68FFFFFFFFFFFFFFFF", NumberStyles.HexNumber, CultureInfo.InvariantCulture);

    private readonly BigInteger secret = Number(RandomNumberGenerator.GetBytes(SecretLength));

    public CodeProof(string code)
    {
        var wide = Number(Rfc2898DeriveBytes.Pbkdf2(code, "quillory"u8, 1, HashAlgorithmName.SHA512, Length));
        Public = Bytes(BigInteger.ModPow(BigInteger.ModPow(wide, 2, Prime), secret, Prime));
    }

    /// <summary>For the other side.</summary>
    public byte[] Public { get; }

    /// <summary>What shows that each side knows the code.</summary>
    /// <param name="guest">The public number of the side that asks, <paramref name="host"/> that of the side that has the room; one of them is ours.</param>
    /// <param name="certificate">The one that the host shows. Whoever stands in the middle has another.</param>
    /// <returns>None when the other side's number makes no sense.</returns>
    public (byte[] OfHost, byte[] OfGuest)? With(byte[] guest, byte[] host, ReadOnlySpan<byte> certificate)
    {
        var other = guest == Public ? host : guest;
        var number = Number(other);
        if (other.Length != Length || number <= 1 || number >= Prime - 1)
            return null;
        byte[] key = SHA256.HashData([.. Bytes(BigInteger.ModPow(number, secret, Prime)), .. guest, .. host, .. SHA256.HashData(certificate)]);
        return (HMACSHA256.HashData(key, "host"u8), HMACSHA256.HashData(key, "guest"u8));
    }

    private static BigInteger Number(byte[] bytes) => new(bytes, isUnsigned: true, isBigEndian: true);

    private static byte[] Bytes(BigInteger number)
    {
        var bytes = number.ToByteArray(isUnsigned: true, isBigEndian: true);
        return [.. new byte[Length - bytes.Length], .. bytes];
    }
}
