using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace Quillory.Services.Tokens;

internal static class Secrets
{
    public static string New(int bytes = 32) => Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(bytes));

    /// <summary>Long random texts need no slow hash: nobody can try them all.</summary>
    public static string Hash(string secret) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
