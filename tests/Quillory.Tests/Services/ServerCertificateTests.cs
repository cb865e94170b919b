using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Quillory.Services;
using Quillory.Tests.Files;

namespace Quillory.Tests.Services;

public sealed class ServerCertificateTests(TestServices services) : IClassFixture<TestServices>
{
    private const string Name = "quiz.example.org";

    [Fact]
    public async Task A_server_is_trusted_by_whoever_trusts_its_authority_also_with_the_next_certificate()
    {
        using var folder = new TemporaryFolder();
        var file = Path.Join(folder.Path, "chain.pem");
        using var root = Sign("CN=Root", issuer: null);
        using var between = Sign("CN=Between", root);
        Write();
        await using var server = await LocalServices.Start(services.Options with { DataFolder = folder.Path, CertificateFile = file });

        using var first = await Ask(Name);
        Assert.Equal($"CN={Name}", first.Subject);
        Write();
        File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddMinutes(1));
        using var next = await Ask(Name);
        Assert.NotEqual(first.SerialNumber, next.SerialNumber);
        // The game on the server itself, and a second start, know the services by their own.
        using var own = X509CertificateLoader.LoadCertificateFromFile(server.Settings.CertificateFile);
        Assert.Equal(own, await Ask("localhost", own));

        void Write()
        {
            using var leaf = Sign($"CN={Name}", between);
            File.WriteAllText(file, leaf.ExportCertificatePem() + "\n" + between.ExportCertificatePem() + "\n" + leaf.GetECDsaPrivateKey()!.ExportPkcs8PrivateKeyPem());
        }

        async Task<X509Certificate2> Ask(string host, X509Certificate2? trusted = null)
        {
            using var line = new TcpClient("localhost", server.Settings.Port);
            using var secure = new SslStream(line.GetStream());
            await secure.AuthenticateAsClientAsync(new SslClientAuthenticationOptions
            {
                TargetHost = host,
                CertificateChainPolicy = new X509ChainPolicy { TrustMode = X509ChainTrustMode.CustomRootTrust, CustomTrustStore = { trusted ?? root }, RevocationMode = X509RevocationMode.NoCheck },
            }, TestContext.Current.CancellationToken);
            return new X509Certificate2(secure.RemoteCertificate!);
        }
    }

    private static X509Certificate2 Sign(string subject, X509Certificate2? issuer)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest(subject, key, HashAlgorithmName.SHA256);
        var isAuthority = !subject.EndsWith(Name);
        request.CertificateExtensions.Add(new X509BasicConstraintsExtension(isAuthority, false, 0, critical: true));
        var names = new SubjectAlternativeNameBuilder();
        names.AddDnsName(Name);
        if (!isAuthority)
            request.CertificateExtensions.Add(names.Build());
        if (issuer is null)
            return request.CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));
        using var signed = request.Create(issuer, issuer.NotBefore, issuer.NotAfter, RandomNumberGenerator.GetBytes(8));
        return signed.CopyWithPrivateKey(key);
    }
}
