namespace Mercavia;

/// <summary>
/// This machine as far as one data folder is concerned: another folder is another device, with another account. The id has a file of
/// its own, since whoever loses it loses the account.
/// </summary>
public static class Device
{
    /// <summary>Stays the same from run to run.</summary>
    public static string Id
    {
        get
        {
            string file = Path.Combine(DataSaver.PersistentDataPath, "device-id");
            if (DataSaver.TryReadAllText(file, out string? known) && known.Trim() is { Length: > 0 } id)
                return id;
            id = Guid.NewGuid().ToString("N");
            DataSaver.WriteAllText(file, id);
            return id;
        }
    }
}
