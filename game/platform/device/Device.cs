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
    /// The file with the key for a server. Each one elsewhere hears a key of its own, with which it can open nothing at the others. The first one gets
    /// the device's: its players had that before servers were told apart.
    /// </summary>
    /// <param name="server">As <see cref="Launch.Server"/> names it.</param>
    public static string FindKeyFile(string server)
    {
        if (!Uri.TryCreate(server, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
            return KeyFile;
        string file = $"{KeyFile}@{address.Authority.Replace(':', '-')}";
        if (!Path.Exists(file) && Directory.GetFiles(DataSaver.PersistentDataPath, Path.GetFileName(KeyFile) + "@*").Length == 0)
            DataSaver.WriteAllText(file, Secret);
        return file;
    }

    /// <inheritdoc cref="Secret"/>
    public static string Read(string keyFile)
    {
        if (!Path.Exists(keyFile))
            DataSaver.WriteAllText(keyFile, Guid.NewGuid().ToString("N"));
        string secret = File.ReadAllText(keyFile).Trim();
        return secret.Length >= 16 ? secret : throw new IOException($"\"{keyFile}\" holds no key. Put a copy in its place, or remove it.");
    }
}
