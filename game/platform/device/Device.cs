using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// This machine as far as one data folder is concerned: another folder is another device, with another account. What makes it this one
/// has a file of its own, since whoever loses it loses the account.
/// </summary>
public static class Device
{
    /// <summary>Names the device in logs and reports.</summary>
    public static string Id => Hasher.GetHashString("device/" + Secret)[..16];

    /// <summary>The file that makes it this one.</summary>
    public static string KeyFile => Path.Combine(DataSaver.PersistentDataPath, "device-key");

    /// <summary>Opens the device's account: never show or log it.</summary>
    /// <exception cref="IOException">It can't be read or kept. It is never replaced, for the account would go with it.</exception>
    public static string Secret => Read(KeyFile);

    /// <summary>
    /// The files with a player's keys for a server, mostly one. Each server elsewhere hears a key of its own, with which it can open nothing at the
    /// others; under another of its names it hears the one that it knows. Who came by two names before the game knew that they are one server's has two.
    /// </summary>
    /// <param name="server">As <see cref="Launch.Server"/> names it.</param>
    public static IReadOnlyList<string> FindKeyFiles(string server)
    {
        if (FindFile(server) is not { } file)
            return [KeyFile];
        string[] names = [.. Config.Read().ServerNames.Select(FindFile).OfType<string>()];
        if (!names.Contains(file))
            names = [file];
        if (!Path.Exists(file) && names.FirstOrDefault(Path.Exists) is { } source)
            DataSaver.WriteAllText(file, Read(source));
        return [.. names.Where(name => name == file || Path.Exists(name)).DistinctBy(Read)];
    }

    /// <summary>Null for a server of this machine.</summary>
    static string? FindFile(string server) =>
        Uri.TryCreate(server, UriKind.Absolute, out var address) && address.Scheme is "http" or "https"
            ? $"{KeyFile}@{address.Authority.Replace(':', '-')}"
            : null;

    /// <inheritdoc cref="Secret"/>
    public static string Read(string keyFile)
    {
        if (!Path.Exists(keyFile))
            DataSaver.WriteAllText(keyFile, Guid.NewGuid().ToString("N"));
        OwnerOnly.Close(keyFile);
        string secret = File.ReadAllText(keyFile).Trim();
        return secret.Length >= 16 ? secret : throw new IOException($"\"{keyFile}\" holds no key. Put a copy in its place, or remove it.");
    }
}
