namespace Mercavia;

/// <summary>Loads what the game is made of by short path: configuration, pictures, templates.</summary>
public interface IResourceManager
{
    /// <summary>The same object for the same path; null, with a line in the log, where there is none.</summary>
    T? Load<T>(string? path)
        where T : class;

    /// <summary>Loads in a later frame, and gives what <see cref="Load{T}"/> would. Without a path the answer comes at once.</summary>
    void LoadAssetAsync<T>(string? path, Action<T?> onLoaded)
        where T : class;

    /// <summary>Everything of a type in a folder.</summary>
    IReadOnlyList<T> LoadAll<T>(string? folder)
        where T : class;

    /// <summary>Lets go of what was delivered beside the program, but for the bundles that every screen needs.</summary>
    void UnloadBundles();
}
