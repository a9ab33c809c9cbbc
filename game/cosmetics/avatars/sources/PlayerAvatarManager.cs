using Mercavia.Engine;

namespace Mercavia;

/// <summary>Loads each address once, however many ask for it. Portraits of characters have addresses too, and need no net.</summary>
public sealed class PlayerAvatarManager(IContext context) : Entity(context), IPlayerAvatarManager
{
    const int Attempts = 3;

    /// <summary>Pixels of a face's longer side: nowhere is it shown larger.</summary>
    const int Longest = 512;

    static readonly TimeSpan Pause = TimeSpan.FromSeconds(2);

    /// <summary>Who waits, by address.</summary>
    readonly Dictionary<string, Download> _busy = [];

    public event EventHandler<(string Url, Sprite? Texture)>? AvatarLoaded;

    public void RequestPlayerAvatar(string? url)
    {
        if (string.IsNullOrEmpty(url))
            AvatarLoaded?.Invoke(this, (url ?? "", null));
        else if (Find(url) is { } texture)
            AvatarLoaded?.Invoke(this, (url, texture));
        else
            Await(url).IsAnnounced = true;
    }

    public void RequestPlayerAvatar(string? url, Action<Sprite>? onSuccess, Action? onFailure)
    {
        if (string.IsNullOrEmpty(url))
            onFailure?.Invoke();
        else if (Find(url) is { } texture)
            onSuccess?.Invoke(texture);
        else
            Await(url)
                .Waiting.Add(loaded =>
                {
                    if (loaded != null)
                        onSuccess?.Invoke(loaded);
                    else
                        onFailure?.Invoke();
                });
    }

    public Sprite? LoadPortrait(string name) => ResourceManager.Load<Sprite>(name);

    public bool TryGetTextureFromCache(string? url, out Sprite? texture)
    {
        texture = null;
        if (string.IsNullOrEmpty(url))
            Log.Warning("TryGetTextureFromCache url is null");
        else
            texture = Find(url);
        return texture != null;
    }

    Sprite? Find(string url) =>
        TextureCache.GetTextureFromCache(url)
        ?? (
            url.StartsWith(CharacterDefinition.PortraitsRoot, StringComparison.Ordinal)
            && CharacterSet.GetDefinition(character => character.PortraitUrl == url) is { } character
                ? LoadPortrait(character.PortraitName)
                : null
        );

    Download Await(string url)
    {
        if (!_busy.TryGetValue(url, out var download))
        {
            _busy[url] = download = new Download();
            Load(url, download);
        }
        return download;
    }

    async void Load(string url, Download download)
    {
        Sprite? texture = null;
        for (int failures = 0; failures < Attempts; )
        {
            var answer = await World.Http.Get(url);
            if (answer.Ok)
            {
                texture = await World.Assets.Unpack(url, answer.Body, Longest);
                break;
            }
            failures++;
            Log.Error($"error while loading from url {url} : {answer.Error ?? $"status {answer.Status}"}");
            await Task.Delay(Pause, World.Time);
        }
        if (texture != null)
            TextureCache.AddTextureToCache(url, texture);
        // Whoever asks later may have more luck.
        _busy.Remove(url);
        foreach (var answer in download.Waiting)
            answer(texture);
        if (download.IsAnnounced)
            AvatarLoaded?.Invoke(this, (url, texture));
    }

    sealed class Download
    {
        public List<Action<Sprite?>> Waiting { get; } = [];

        public bool IsAnnounced { get; set; }
    }
}
