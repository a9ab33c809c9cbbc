using System.Text;

namespace Mercavia.Engine;

/// <summary>A file of the asset folder on its way into an object.</summary>
public sealed class AssetFile(Assets assets, string path, string file)
{
    public Assets Assets { get; } = assets;

    /// <summary>The asset's path as it was asked for, without an extension.</summary>
    public string Path { get; } = path;

    public string FullName { get; } = file;

    public byte[] Bytes() => File.ReadAllBytes(FullName);

    /// <summary>UTF-8, with or without a byte-order mark.</summary>
    public string Text() => File.ReadAllText(FullName, Encoding.UTF8);
}
