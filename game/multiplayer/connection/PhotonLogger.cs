using Mercavia.Engine;

namespace Mercavia;

/// <summary>The log lines of the realtime service, as long as the configuration wants them.</summary>
public static class PhotonLogger
{
    /// <typeparam name="T">Who speaks.</typeparam>
    public static void Log<T>(string message)
    {
        if (World.Current is { } world && Context.Instance.Get<Config>() is not { LogPhoton: false })
            world.Log.Info($"{"Photon".Highlight("cyan", true)} => {typeof(T).Name.Highlight("yellow", true)}:{message}");
    }
}
