using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Server.Kestrel.Https;

namespace Quillory.Services.Hosting;

/// <summary>A server shows the certificate that an authority has signed for its name. Whoever asks for no name or for this machine gets our own.</summary>
internal static class ServerCertificates
{
    public static TlsHandshakeCallbackOptions For(ServiceOptions options, ServicesFolder data)
    {
        var own = SslStreamCertificateContext.Create(LocalCertificate.Load(data), null, offline: true);
        // Authorities sign for a few months: the next certificate comes into the same files.
        var signed = options.CertificateFile is { } file ? new LiveFile<SslStreamCertificateContext>(file, chain => Read(chain, options.KeyFile ?? file)) : null;
        _ = signed?.Value;
        return new TlsHandshakeCallbackOptions
        {
            OnConnection = connection => ValueTask.FromResult(new SslServerAuthenticationOptions
            {
                ServerCertificateContext = connection.ClientHelloInfo.ServerName is "" or "localhost" ? own : signed?.Value ?? own,
            }),
        };
    }

    private static SslStreamCertificateContext Read(string chain, string keyFile)
    {
        var certificates = new X509Certificate2Collection();
        certificates.ImportFromPem(chain);
        try
        {
            var own = X509Certificate2.CreateFromPem(chain, File.ReadAllText(keyFile));
            return SslStreamCertificateContext.Create(LocalCertificate.Usable(own), certificates, offline: true);
        }
        catch (ArgumentException fault)
        {
            throw new CryptographicException($"{keyFile} isn't the certificate's key.", fault);
        }
    }
}
