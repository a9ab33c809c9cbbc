using Mercavia.Engine;

namespace Mercavia;

/// <summary>Fetches pictures of players from their addresses.</summary>
public interface IExternalTextureProvider
{
    /// <param name="callback">Gets the picture, at once if it's there already. Nothing comes where none can be had.</param>
    void LoadImage(string url, Action<Sprite> callback);
}

/// <summary>Asks for each picture once.</summary>
public sealed class ExternalTextureProvider(IContext context) : Entity(context), IExternalTextureProvider
{
    readonly Dictionary<string, Task<Sprite?>> _images = [];

    public async void LoadImage(string url, Action<Sprite> callback)
    {
        if (!_images.TryGetValue(url, out var image) || image is { IsCompleted: true, Result: null })
            _images[url] = image = Load(url);
        if (await image is { } sprite)
            callback(sprite);
    }

    async Task<Sprite?> Load(string url) => await World.Http.Get(url) is { Ok: true } answer ? Sprite.Decode(url, answer.Body) : null;
}
