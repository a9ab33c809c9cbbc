using System.Security.Cryptography;

namespace Mercavia;

/// <summary>Short texts that don't repeat, to tell requests apart.</summary>
public static class RandomStringGenerator
{
    const string Alphabet = "AaBbCcDdEeFfGgHhIiJjKkLlMmNnOoPpQqRrSsTtUuVvWwXxYyZz0123456789";

    public static string GenerateNewString(int length) => RandomNumberGenerator.GetString(Alphabet, length);
}
