namespace Mercavia;

/// <summary>A number of the player's that this device keeps, and the backend has a copy of.</summary>
/// <param name="name">Its key in both places. All that have the same name are the same number.</param>
/// <param name="isPublic">Whether other players may read the copy.</param>
public sealed class SecuredValueAsPlayerData(IContext context, uint defaultValue, string name, bool autosaveToPlayfab, bool isPublic)
    : Entity(context)
{
    public uint Get() => (uint)DataSaver.GetInt(name, (int)defaultValue);

    public string GetName() => name;

    public void Set(uint value, bool disableAutosave = false)
    {
        DataSaver.SetInt(name, (int)value);
        DataSaver.Save();
        if (autosaveToPlayfab && !disableAutosave)
            Context.Single(() => new BasicGameStats(Context)).SaveSpecificDataToPlayfab(name, value, isPublic);
    }
}
