using Mercavia.Engine;

namespace Mercavia;

/// <summary>A desktop asks nobody, but its system may keep microphones back.</summary>
public sealed class DesktopPermissions(World world) : IPermissionsChecker
{
    public bool CheckPermission(UserPermissions permission, bool nativeOnly) =>
        permission != UserPermissions.MicrophoneUsage || CanListen();

    /// <summary>Only trying tells. Whoever has no microphone is kept from none.</summary>
    bool CanListen()
    {
        var microphones = world.Audio.Microphones;
        var names = microphones.Names;
        foreach (string name in names)
        {
            using var device = microphones.Open(name, SpeechCodec.Rate);
            if (device != null)
                return true;
        }
        return names.Count == 0;
    }
}
