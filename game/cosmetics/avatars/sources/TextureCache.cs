using Mercavia.Engine;

namespace Mercavia;

/// <summary>Pictures that came over the net, by their addresses. Those that came last stay.</summary>
public interface ITextureCache
{
    void AddTextureToCache(string key, Sprite texture);

    Sprite? GetTextureFromCache(string key);
}

public sealed class TextureCache(World world) : ITextureCache
{
    /// <summary>Others say where their pictures lie, and can say so anew all the time.</summary>
    const int Most = 100;

    readonly OrderedDictionary<string, Sprite> _textures = [];

    public void AddTextureToCache(string key, Sprite texture)
    {
        if (!_textures.TryAdd(key, texture))
            world.Log.Error("Tried to load a texture that is already cached");
        else if (_textures.Count > Most)
            _textures.RemoveAt(0);
    }

    public Sprite? GetTextureFromCache(string key) => _textures.GetValueOrDefault(key);
}
