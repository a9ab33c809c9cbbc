using System.Net.Security;
using System.Security.Authentication;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Mercavia.Server;

/// <summary>The certificate that the server shows, from a file that may be replaced while it runs.</summary>
/// <param name="path">PEM with certificate, chain and key.</param>
sealed class Certificate(string path)
{
    /// <summary>Days before its end from which on the log tells of it. By then a new one should have come by itself.</summary>
    const int Notice = 14;

    volatile SslStreamCertificateContext _current = Read(path);

    /// <remarks>
    /// By version 1.3 whoever has a line may ask for new keys without end. Each time costs the server more than a request, and no limit above sees it.
    /// </remarks>
    public SslServerAuthenticationOptions Options =>
        new() { ServerCertificateContext = _current, EnabledSslProtocols = SslProtocols.Tls12 };

    /// <summary>What is wrong with its time, or soon will be; null for nothing.</summary>
    public string? FindFault(DateTime now)
    {
        var end = _current.TargetCertificate.NotAfter;
        return end < now ? $"The certificate {path} has ended on {end:yyyy-MM-dd}. Nobody can come in"
            : end < now.AddDays(Notice) ? $"The certificate {path} ends on {end:yyyy-MM-dd}, and no new one has come"
            : null;
    }

    /// <summary>Lines that are open keep the old one.</summary>
    /// <exception cref="IOException">The file holds no certificate with a key. The old one stays.</exception>
    public void ReadAgain() => _current = Read(path);

    static SslStreamCertificateContext Read(string path)
    {
        try
        {
            using var read = X509Certificate2.CreateFromPemFile(path);
            var chain = new X509Certificate2Collection();
            chain.ImportFromPemFile(path);
            // Some systems only serve keys that came this way.
            var certificate = X509CertificateLoader.LoadPkcs12(read.Export(X509ContentType.Pfx), null);
            return SslStreamCertificateContext.Create(certificate, chain, offline: true);
        }
        catch (CryptographicException e)
        {
            throw new IOException($"{path} can't be used: {e.Message}", e);
        }
        catch (UnauthorizedAccessException e)
        {
            throw new IOException($"{path} can't be read by the user {Environment.UserName}.", e);
        }
    }
}
