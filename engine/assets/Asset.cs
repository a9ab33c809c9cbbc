namespace Mercavia.Engine;

/// <summary>
/// A configuration asset: a class whose fields, private ones too, are stored as JSON under their own names. Every load of one path
/// gives the same object, so it may keep what it works out at run time in fields marked <see cref="NonSerializedAttribute"/>.
/// </summary>
public abstract class Asset
{
    [NonSerialized]
    string _path = "";

    /// <summary>Where it was loaded from; empty for one made in code.</summary>
    public string Path
    {
        get => _path;
        internal set => _path = value;
    }

    public string Name => Path[(Path.LastIndexOf('/') + 1)..];

    /// <summary>After all fields were read.</summary>
    protected internal virtual void OnLoaded() { }
}
