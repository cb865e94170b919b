using System.Net;
using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Quillory.Backend;
using Quillory.Engine.Scenes;
using Quillory.Tests.Files;

namespace Quillory.Tests.Backend;

public sealed class HttpTransportTests
{
    private sealed class BreakingStream(int goodBytes) : MemoryStream(new byte[goodBytes])
    {
        public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default) =>
            Position < Length ? base.ReadAsync(buffer, cancellationToken) : throw new HttpIOException(HttpRequestError.ResponseEnded);
    }

    [Fact]
    public void A_file_arrives_whole_or_not_at_all()
    {
        using var folder = new TemporaryFolder();
        using var backend = new TestBackend();
        var path = Path.Join(folder.Path, "clip.mp4");
        var http = backend.Scene.Get<IHttp>();

        HttpCall Download(HttpContent content, HttpStatusCode code = HttpStatusCode.OK)
        {
            backend.Answer = _ => new HttpResponseMessage(code) { Content = content };
            var request = HttpCall.GetFile("https://host/clip.mp4", path);
            http.Send(request, new Lifetime(backend.Scene), _ => { });
            Assert.Equal(RequestOutcome.InProgress, request.Reply.Outcome);
            backend.Scene.Advance(0);
            return request;
        }

        Assert.True(Download(new ByteArrayContent([1, 2, 3])).Reply.IsSuccess);
        Assert.Equal(FailureKind.BrokenTransfer, Download(new StreamContent(new BreakingStream(100))).Reply.Failure);
        var missing = Download(new StringContent("gone"), HttpStatusCode.NotFound).Reply;
        Assert.Equal((RequestOutcome.ProtocolError, 404), (missing.Outcome, missing.StatusCode));
        Assert.Equal([path], Directory.GetFiles(folder.Path));
        Assert.Equal([1, 2, 3], File.ReadAllBytes(path));
    }

    [Fact]
    public void One_certificate_is_trusted_beside_the_systems_under_any_name()
    {
        using var folder = new TemporaryFolder();
        var file = Path.Join(folder.Path, "local.pem");
        using var ours = SelfSigned();
        using var other = SelfSigned();
        var pinned = new PinnedCertificate(file);
        bool Trusts(X509Certificate certificate, SslPolicyErrors errors) => pinned.Validate(this, certificate, null, errors);

        Assert.False(Trusts(ours, SslPolicyErrors.RemoteCertificateChainErrors));
        File.WriteAllText(file, ours.ExportCertificatePem());
        Assert.True(Trusts(ours, SslPolicyErrors.RemoteCertificateChainErrors));
        Assert.False(Trusts(other, SslPolicyErrors.RemoteCertificateChainErrors));
        Assert.True(Trusts(ours, SslPolicyErrors.RemoteCertificateChainErrors | SslPolicyErrors.RemoteCertificateNameMismatch));
        Assert.False(Trusts(other, SslPolicyErrors.RemoteCertificateNameMismatch));
        Assert.True(Trusts(other, SslPolicyErrors.None));
    }

    private static X509Certificate2 SelfSigned()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        return new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256).CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.MaxValue);
    }
}
