using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Mercavia;

/// <summary>The check values of messages and requests. Others compute the same ones, so none of this may change.</summary>
public static class Hasher
{
    /// <summary>Multiplies by 31 and adds, character by character.</summary>
    public static int GetJavaLikeHash(string text)
    {
        int hash = 0;
        foreach (char c in text)
            hash = unchecked(hash * 31 + c);
        return hash;
    }

    /// <summary>SHA-256.</summary>
    public static byte[] GetHash(string text) => GetHash(Encoding.UTF8.GetBytes(text));

    /// <summary>SHA-256.</summary>
    public static byte[] GetHash(byte[] bytes) => SHA256.HashData(bytes);

    public static int GetHashInt(int value) => value;

    /// <summary>The first four bytes as a number; no digest is taken.</summary>
    public static int GetHashInt(byte[] bytes) => BinaryPrimitives.ReadInt32LittleEndian(bytes);

    public static int GetHashInt(string text) => GetHashInt(GetHash(text));

    public static string GetHashString(string text) => GetHashString(GetHash(text));

    /// <summary>The bytes in hexadecimal digits; no digest is taken.</summary>
    public static string GetHashString(byte[] bytes) => Convert.ToHexString(bytes);
}
