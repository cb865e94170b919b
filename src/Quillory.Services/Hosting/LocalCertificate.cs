using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Quillory.Engine.Files;

namespace Quillory.Services.Hosting;

/// <summary>The certificate of this machine's services: no other machine has its key, and nobody but the game trusts it.</summary>
internal static class LocalCertificate
{
    private const string CertificateFile = "certificate.pem";
    private const string KeyFile = "certificate.key";

    public static X509Certificate2 Load(ServicesFolder data)
    {
        var (certificateFile, keyFile) = (data.PathOf(CertificateFile), data.PathOf(KeyFile));
        try
        {
            var kept = X509Certificate2.CreateFromPemFile(certificateFile, keyFile);
            if (kept.NotAfter > DateTime.Now.AddMonths(1))
                return Usable(kept);
        }
        catch (Exception e) when (e is IOException or CryptographicException)
        {
            // None yet, or a damaged one: a new one is as good.
        }
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var made = Make(key);
        WholeFile.Write(keyFile, Encoding.ASCII.GetBytes(key.ExportPkcs8PrivateKeyPem()));
        WholeFile.Write(certificateFile, Encoding.ASCII.GetBytes(made.ExportCertificatePem()));
        return Usable(made);
    }

    public static bool IsOurs(string certificateFile, X509Certificate? certificate)
    {
        try
        {
            using var ours = X509CertificateLoader.LoadCertificateFromFile(certificateFile);
            return certificate is not null && ours.RawDataMemory.Span.SequenceEqual(certificate.GetRawCertData());
        }
        catch (CryptographicException)
        {
            return false;
        }
    }

    private static X509Certificate2 Make(ECDsa key)
    {
        var request = new CertificateRequest("CN=Quillory on this machine", key, HashAlgorithmName.SHA256);
        var names = new SubjectAlternativeNameBuilder();
        // The game knows the certificate itself, under whatever name it finds us.
        names.AddDnsName("localhost");
        names.AddIpAddress(IPAddress.Loopback);
        names.AddIpAddress(IPAddress.IPv6Loopback);
        request.CertificateExtensions.Add(names.Build());
        request.CertificateExtensions.Add(new X509BasicConstraintsExtension(false, false, 0, critical: true));
        request.CertificateExtensions.Add(new X509EnhancedKeyUsageExtension([new Oid("1.3.6.1.5.5.7.3.1")], critical: false));
        return request.CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddYears(10));
    }

    // Windows can't serve with a key that was never stored.
    public static X509Certificate2 Usable(X509Certificate2 certificate)
    {
        using (certificate)
            return X509CertificateLoader.LoadPkcs12(certificate.Export(X509ContentType.Pfx), null);
    }
}
