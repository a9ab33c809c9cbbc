using System.Text;

namespace Mercavia;

/// <summary>Makes the codes of invitations: not readable at a glance, but no secret either.</summary>
public static class Crypto
{
    public static string Encrypt(string text) => Convert.ToHexStringLower(Swap(Encoding.UTF8.GetBytes(text)));

    /// <exception cref="FormatException">The code holds something else than hexadecimal digits.</exception>
    public static string Decrypt(string code) => Encoding.UTF8.GetString(Swap(Convert.FromHexString(string.Concat(Split(code, 2)))));

    /// <summary>Pieces of that size. A shorter tail is dropped.</summary>
    public static IEnumerable<string> Split(string text, int size) =>
        text.Chunk(size).Where(piece => piece.Length == size).Select(piece => new string(piece));

    /// <summary>Turns the bits of a byte to the left; those that fall out come in again.</summary>
    public static byte Shl(byte value, int n) => byte.RotateLeft(value, n & 7);

    public static byte Shr(byte value, int n) => byte.RotateRight(value, n & 7);

    /// <summary>Swaps the halves of each byte.</summary>
    static byte[] Swap(byte[] bytes)
    {
        for (int i = 0; i < bytes.Length; i++)
            bytes[i] = Shl(bytes[i], 4);
        return bytes;
    }
}
