using System.Globalization;
using Mercavia.Services;

namespace Mercavia;

/// <summary>A number of the player's that this device keeps, and the backend has a copy of.</summary>
/// <param name="name">Its key in both places.</param>
/// <param name="isPublic">Whether other players may read the copy.</param>
public sealed class SecuredValueAsPlayerData(IContext context, uint defaultValue, string name, bool autosaveToPlayfab, bool isPublic)
    : Entity(context)
{
    uint _value = (uint)DataSaver.GetInt(name, (int)defaultValue);

    public uint Get() => _value;

    public string GetName() => name;

    public void Set(uint value, bool disableAutosave = false)
    {
        _value = value;
        DataSaver.SetInt(name, (int)value);
        DataSaver.Save();
        if (autosaveToPlayfab && !disableAutosave && Context.Get<BackendClient>()!.IsSignedIn)
            GameService.UpdatePlayerData(
                new Dictionary<string, string?> { [name] = value.ToString(CultureInfo.InvariantCulture) },
                saved =>
                {
                    if (saved)
                        Log.Info("Successfully updated user data");
                },
                isPublic: isPublic
            );
    }
}
