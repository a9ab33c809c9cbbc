using Mercavia.Engine;

namespace Mercavia;

/// <summary>Fetches pictures of news, letters and players from their addresses.</summary>
public interface IExternalTextureProvider
{
    /// <param name="longest">Units of the longer side of the place in which it's shown.</param>
    /// <param name="callback">Gets the picture, at once if it's there already.</param>
    /// <param name="onFailure">Runs instead where none can be had.</param>
    void LoadImage(string url, float longest, Action<Sprite>? callback, Action? onFailure = null);
}

/// <summary>Asks for each picture once in each size, however many want it.</summary>
public sealed class ExternalTextureProvider(IContext context) : Entity(context), IExternalTextureProvider
{
    /// <summary>Begins the address of a picture that came with the game, before its path.</summary>
    const string OwnPictures = "mercavia://pictures/";

    /// <summary>Pixels for each unit: a picture stays sharp when the window grows, up to 3840 by 2160.</summary>
    const int Density = 2;

    const int Attempts = 3;

    static readonly TimeSpan Pause = TimeSpan.FromSeconds(2);

    /// <summary>So many come at once: a hundred files that wait to be unpacked would fill the memory, too.</summary>
    readonly SemaphoreSlim _lines = new(4);

    readonly Dictionary<string, Task<Sprite?>> _busy = [];

    public async void LoadImage(string url, float longest, Action<Sprite>? callback, Action? onFailure)
    {
        if (await Load(url, (int)(longest * Density)) is { } picture)
            callback?.Invoke(picture);
        else
            onFailure?.Invoke();
    }

    async Task<Sprite?> Load(string url, int longest)
    {
        if (url.StartsWith(OwnPictures, StringComparison.Ordinal))
            return ResourceManager.Load<Sprite>(url[OwnPictures.Length..]);
        string key = $"{longest} {url}";
        if (TextureCache.GetTextureFromCache(key) is { } known)
            return known;
        if (_busy.TryGetValue(key, out var loading))
            return await loading;
        var picture = await (_busy[key] = Fetch(url, longest));
        // Whoever asks later may have more luck.
        _busy.Remove(key);
        if (picture != null)
            TextureCache.AddTextureToCache(key, picture);
        return picture;
    }

    async Task<Sprite?> Fetch(string url, int longest)
    {
        for (int i = 0; i < Attempts; i++)
        {
            await _lines.WaitAsync();
            try
            {
                var answer = await World.Http.Get(url);
                if (answer.Ok)
                    return await World.Assets.Unpack(url, answer.Body, longest);
                Log.Error($"error while loading from url {url} : {answer.Error ?? $"status {answer.Status}"}");
            }
            finally
            {
                _lines.Release();
            }
            await Task.Delay(Pause, World.Time);
        }
        return null;
    }
}
