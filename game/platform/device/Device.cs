namespace Mercavia;

/// <summary>
/// This machine as far as one data folder is concerned: another folder is another device, with another account. What makes it this one
/// has a file of its own, since whoever loses it loses the account.
/// </summary>
public static class Device
{
    /// <summary>Names the device in logs and reports.</summary>
    public static string Id => Hasher.GetHashString("device/" + Secret)[..16];

    /// <summary>Opens the device's account: never show or log it.</summary>
    public static string Secret
    {
        get
        {
            string file = Path.Combine(DataSaver.PersistentDataPath, "device-key");
            if (DataSaver.TryReadAllText(file, out string? known) && known.Trim() is { Length: >= 16 } secret)
                return secret;
            secret = Guid.NewGuid().ToString("N");
            DataSaver.WriteAllText(file, secret);
            return secret;
        }
    }
}
