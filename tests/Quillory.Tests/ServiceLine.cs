using Quillory.Backend;
using Quillory.Data;

namespace Quillory.Tests;

/// <summary>To the services of a test, whose storage has another port than the shipped settings say.</summary>
internal class ServiceLine(ServiceSettings settings) : DelegatingHandler(
    new SocketsHttpHandler { SslOptions = { RemoteCertificateValidationCallback = new PinnedCertificate(settings.CertificateFile).Validate } })
{
    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        if (request.RequestUri!.AbsoluteUri is var address && address.StartsWith(Constants.STORAGE_HOST_BASE_URL, StringComparison.Ordinal))
            request.RequestUri = new Uri(settings.Storage + address[Constants.STORAGE_HOST_BASE_URL.Length..]);
        return base.SendAsync(request, cancellationToken);
    }
}
