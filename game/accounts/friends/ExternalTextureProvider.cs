using Mercavia.Engine;

namespace Mercavia;

/// <summary>Fetches pictures of news, letters and players from their addresses.</summary>
public interface IExternalTextureProvider
{
    /// <param name="callback">Gets the picture, at once if it's there already. Nothing comes where none can be had.</param>
    void LoadImage(string url, Action<Sprite> callback);
}

/// <summary>Asks for each picture once.</summary>
public sealed class ExternalTextureProvider(IContext context) : Entity(context), IExternalTextureProvider
{
    /// <summary>Begins the address of a picture that came with the game, before its path.</summary>
    const string OwnPictures = "mercavia://pictures/";

    readonly Dictionary<string, Task<Sprite?>> _images = [];

    public async void LoadImage(string url, Action<Sprite> callback)
    {
        if (!_images.TryGetValue(url, out var image) || image is { IsCompleted: true, Result: null })
            _images[url] = image = Load(url);
        if (await image is { } sprite)
            callback(sprite);
    }

    async Task<Sprite?> Load(string url)
    {
        if (url.StartsWith(OwnPictures, StringComparison.Ordinal))
            return ResourceManager.Load<Sprite>(url[OwnPictures.Length..]);
        var answer = await World.Http.Get(url);
        if (answer.Ok)
            return Sprite.Decode(url, answer.Body);
        Log.Warning($"{answer.Error ?? $"status {answer.Status}"}: {url}");
        return null;
    }
}
