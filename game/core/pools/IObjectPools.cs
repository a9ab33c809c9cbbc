using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lends instances of templates. Whoever gets one places and shows it.</summary>
public interface IObjectPools
{
    /// <summary>A component on the instance; null, with a line in the log, where the template has none.</summary>
    T? GetObject<T>(string path)
        where T : Component;

    void ReleaseObject<T>(T component, string path)
        where T : Component;
}
