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
    public static string Secret
    {
        get
        {
            string file = KeyFile;
            if (!Path.Exists(file))
                DataSaver.WriteAllText(file, Guid.NewGuid().ToString("N"));
            string secret = File.ReadAllText(file).Trim();
            return secret.Length >= 16 ? secret : throw new IOException($"\"{file}\" holds no key. Put a copy in its place, or remove it.");
        }
    }
}
