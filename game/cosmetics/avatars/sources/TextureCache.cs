using Mercavia.Engine;

namespace Mercavia;

/// <summary>Pictures that came over the net, by their addresses. They stay as long as the program runs.</summary>
public interface ITextureCache
{
    void AddTextureToCache(string key, Sprite texture);

    Sprite? GetTextureFromCache(string key);
}

public sealed class TextureCache(World world) : ITextureCache
{
    readonly Dictionary<string, Sprite> _textures = [];

    public void AddTextureToCache(string key, Sprite texture)
    {
        if (!_textures.TryAdd(key, texture))
            world.Log.Error("Tried to load a texture that is already cached");
    }

    public Sprite? GetTextureFromCache(string key) => _textures.GetValueOrDefault(key);
}
