using Mercavia.Engine;

namespace Mercavia;

/// <summary>Fetches pictures of news, letters and players from their addresses.</summary>
public interface IExternalTextureProvider
{
    /// <param name="callback">Gets the picture, at once if it's there already. Nothing comes where none can be had.</param>
    void LoadImage(string url, Action<Sprite> callback);
}

/// <summary>Asks for each picture once, and keeps those that came last.</summary>
public sealed class ExternalTextureProvider(IContext context) : Entity(context), IExternalTextureProvider
{
    /// <summary>Begins the address of a picture that came with the game, before its path.</summary>
    const string OwnPictures = "mercavia://pictures/";

    /// <summary>Pixels of a picture's longer side: nowhere is it shown larger. And of all that are kept.</summary>
    const int Longest = 1600,
        MostPixels = 60_000_000;

    readonly Dictionary<string, Task<Sprite?>> _images = [];

    /// <summary>Pictures from outside, with their pixels, the oldest first.</summary>
    readonly Queue<(string Url, int Pixels)> _kept = [];
    long _pixels;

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
            return Keep(url, await World.Assets.Unpack(url, answer.Body, Longest));
        Log.Warning($"{answer.Error ?? $"status {answer.Status}"}: {url}");
        return null;
    }

    Sprite? Keep(string url, Sprite? picture)
    {
        if (picture == null)
            return null;
        int pixels = (int)(picture.Size.X * picture.Size.Y);
        _kept.Enqueue((url, pixels));
        for (_pixels += pixels; _pixels > MostPixels; )
        {
            var (oldest, freed) = _kept.Dequeue();
            _images.Remove(oldest);
            _pixels -= freed;
        }
        return picture;
    }
}
