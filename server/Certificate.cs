using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Mercavia.Server;

/// <summary>The certificate that the server shows, from a file that may be replaced while it runs.</summary>
/// <param name="path">PEM with certificate, chain and key.</param>
sealed class Certificate(string path)
{
    volatile SslStreamCertificateContext _current = Read(path);

    public SslServerAuthenticationOptions Options => new() { ServerCertificateContext = _current };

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
