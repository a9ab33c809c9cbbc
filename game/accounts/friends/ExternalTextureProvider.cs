using Mercavia.Engine;
using Image = (string Url, int Longest);

namespace Mercavia;

/// <summary>Fetches pictures of news, letters and players from their addresses.</summary>
public interface IExternalTextureProvider
{
    /// <param name="longest">Units of the longer side of the place in which it's shown.</param>
    /// <param name="callback">Gets the picture, at once if it's there already. Nothing comes where none can be had.</param>
    void LoadImage(string url, float longest, Action<Sprite> callback);
}

/// <summary>Asks for each picture once in each size, and keeps those that came last.</summary>
public sealed class ExternalTextureProvider(IContext context) : Entity(context), IExternalTextureProvider
{
    /// <summary>Begins the address of a picture that came with the game, before its path.</summary>
    const string OwnPictures = "mercavia://pictures/";

    /// <summary>Pixels for each unit: a picture stays sharp when the window grows, up to 3840 by 2160.</summary>
    const int Density = 2;

    /// <summary>Pixels of all that are kept: a full mailbox, and the first pages of the news.</summary>
    const int MostPixels = 30_000_000;

    /// <summary>So many come at once: a hundred files that wait to be unpacked would fill the memory, too.</summary>
    readonly SemaphoreSlim _lines = new(4);

    readonly Dictionary<Image, Task<Sprite?>> _images = [];

    /// <summary>Pictures from outside, with their pixels, the oldest first.</summary>
    readonly Queue<(Image Image, int Pixels)> _kept = [];
    long _pixels;

    public async void LoadImage(string url, float longest, Action<Sprite> callback)
    {
        var image = (url, (int)(longest * Density));
        if (!_images.TryGetValue(image, out var loading) || loading is { IsCompleted: true, Result: null })
            _images[image] = loading = Load(image);
        if (await loading is { } sprite)
            callback(sprite);
    }

    async Task<Sprite?> Load(Image image)
    {
        var (url, longest) = image;
        if (url.StartsWith(OwnPictures, StringComparison.Ordinal))
            return ResourceManager.Load<Sprite>(url[OwnPictures.Length..]);
        await _lines.WaitAsync();
        try
        {
            var answer = await World.Http.Get(url);
            if (answer.Ok)
                return Keep(image, await World.Assets.Unpack(url, answer.Body, longest));
            Log.Warning($"{answer.Error ?? $"status {answer.Status}"}: {url}");
            return null;
        }
        finally
        {
            _lines.Release();
        }
    }

    Sprite? Keep(Image image, Sprite? picture)
    {
        if (picture == null)
            return null;
        int pixels = (int)(picture.Size.X * picture.Size.Y);
        _kept.Enqueue((image, pixels));
        for (_pixels += pixels; _pixels > MostPixels; )
        {
            var (oldest, freed) = _kept.Dequeue();
            _images.Remove(oldest);
            _pixels -= freed;
        }
        return picture;
    }
}
