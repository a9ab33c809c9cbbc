using System.Text;

namespace Mercavia;

/// <summary>Makes the codes of invitations: not readable at a glance, but no secret either.</summary>
public static class Crypto
{
    public static string Encrypt(string text) => Convert.ToHexStringLower(Swap(Encoding.UTF8.GetBytes(text)));

    /// <exception cref="FormatException">The code holds something else than hexadecimal digits.</exception>
    public static string Decrypt(string code) => Encoding.UTF8.GetString(Swap(Convert.FromHexString(code.AsSpan(0, code.Length & ~1))));

    /// <summary>Swaps the halves of each byte.</summary>
    static byte[] Swap(byte[] bytes)
    {
        for (int i = 0; i < bytes.Length; i++)
            bytes[i] = (byte)(bytes[i] << 4 | bytes[i] >> 4);
        return bytes;
    }
}
