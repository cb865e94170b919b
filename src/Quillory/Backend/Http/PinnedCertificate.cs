using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Quillory.Backend;

/// <summary>Trusts one certificate that no authority has signed. Only its own services have its key, so their name and address may change.</summary>
internal sealed class PinnedCertificate(string file)
{
    public bool Validate(object sender, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors) =>
        errors is SslPolicyErrors.None
        || certificate is not null && IsPinned(certificate);

    // Read at each handshake: the services may have made it after the app had started.
    private bool IsPinned(X509Certificate certificate)
    {
        try
        {
            using var pinned = X509CertificateLoader.LoadCertificateFromFile(file);
            return pinned.RawDataMemory.Span.SequenceEqual(certificate.GetRawCertData());
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or CryptographicException)
        {
            return false;
        }
    }
}
