using Mercavia.Engine;

namespace Mercavia;

/// <summary>Pictures that came over the net. Those that came last stay.</summary>
public interface ITextureCache
{
    void AddTextureToCache(string key, Sprite texture);

    Sprite? GetTextureFromCache(string key);
}

public sealed class TextureCache(World world) : ITextureCache
{
    /// <summary>Pixels of all that stay: a full mailbox with its faces, and the first pages of the news.</summary>
    const int MostPixels = 30_000_000;

    readonly OrderedDictionary<string, Sprite> _textures = [];

    public void AddTextureToCache(string key, Sprite texture)
    {
        if (!_textures.TryAdd(key, texture))
            world.Log.Error("Tried to load a texture that is already cached");
        while (_textures.Values.Sum(static each => each.Size.X * each.Size.Y) > MostPixels)
            _textures.RemoveAt(0);
    }

    public Sprite? GetTextureFromCache(string key) => _textures.GetValueOrDefault(key);
}
