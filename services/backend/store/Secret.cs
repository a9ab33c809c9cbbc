using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace Mercavia.Services;

/// <summary>Keys that open something. Clients hold them, the store only knows their hashes.</summary>
static class Secret
{
    public static string Create() => Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(32));

    /// <summary>A plain hash will do: whatever is hashed here is long and random, so nobody can try it out.</summary>
    public static byte[] Hash(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));
}
