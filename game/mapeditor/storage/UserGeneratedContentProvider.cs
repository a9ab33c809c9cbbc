using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// What players have made, as the backend's catalogue tells of it. What was seen once is remembered, and the player's own list is asked for
/// only once.
/// </summary>
public sealed class UserGeneratedContentProvider : Entity
{
    readonly Dictionary<string, Creation> _cache = [];
    string? _listed;

    public UserGeneratedContentProvider(IContext context)
        : base(context) =>
        // Another one may have been signed in here before.
        GameService.ExecuteAfterEachLogin(() =>
        {
            if (_listed != UserInfo.MasterId)
                _cache.Clear();
        });

    /// <summary>The player's own, in the order in which he began them; null before they have been listed.</summary>
    public IReadOnlyList<Creation>? Own =>
        _listed != null && _listed == UserInfo.MasterId
            ? [.. _cache.Values.Where(each => each.CreatorId == _listed).OrderBy(each => each.Created)]
            : null;

    BackendClient Client => Context.Get<BackendClient>()!;

    public Creation? Find(string? id) => id == null ? null : _cache.GetValueOrDefault(id);

    /// <summary><see cref="Own"/>, asked for where it isn't known.</summary>
    public async Task<BackendResult<IReadOnlyList<Creation>>> GetOwn()
    {
        if (Own is { } known)
            return new(known);
        string player = UserInfo.MasterId;
        var result = await Client.Send(new GetOwnCreations());
        if (!result.IsSuccess)
            return result.Failed<IReadOnlyList<Creation>>();
        foreach (var each in result.Value)
            Remember(each);
        _listed = player;
        return new(result.Value);
    }

    /// <summary>Null when there is none that the player may see.</summary>
    public async Task<BackendResult<FoundCreation>> Get(string id)
    {
        if (Find(id) is { } known)
            return new(new FoundCreation(known));
        var result = await Client.Send(new GetCreation(id));
        if (result.Value?.Creation is { } found)
            Remember(found);
        return result;
    }

    /// <summary>
    /// Keeps something in place of what has the same id. Where the backend has none of that id any more, it's new. If no answer comes, it may have
    /// been kept all the same: see <see cref="FindKept"/>.
    /// </summary>
    /// <param name="id">Null for something new.</param>
    /// <param name="replaces">The file that it replaces. What was changed on another machine meanwhile stays, and this becomes new.</param>
    /// <param name="draft">With the address that <see cref="Upload"/> gave.</param>
    public async Task<BackendResult<Creation>> Save(string? id, string? replaces, CreationDraft draft)
    {
        BackendResult<Creation>? result = null;
        if (id != null)
        {
            result = await Client.Send(new UpdateDraft(id, draft, replaces));
            if (result.Error is { Code: BackendErrorCode.InvalidRequest or BackendErrorCode.Outdated } refusal)
            {
                Log.Warning($"Can't update item: \"{refusal}\", creating new one");
                _cache.Remove(id);
                result = null;
                if (refusal.Code == BackendErrorCode.Outdated)
                    await Get(id);
            }
        }
        result ??= await Client.Send(new CreateDraft(draft));
        if (result.IsSuccess)
            Remember(result.Value);
        return result;
    }

    public async Task<BackendResult<Nothing>> Delete(string id)
    {
        var result = await Client.Send(new DeleteCreation(id));
        // An answer may have been lost, and there is nothing of that id any more.
        if (result.Error is { Code: BackendErrorCode.InvalidRequest })
            result = new(default(Nothing));
        if (result.IsSuccess)
            _cache.Remove(id);
        return result;
    }

    public Task<BackendResult<string>> Upload(byte[] content) => Client.Send(new UploadFile(content));

    /// <summary>What the player's own list at the backend says of a file whose saving had no answer; null when it wasn't kept.</summary>
    public async Task<BackendResult<FoundCreation>> FindKept(string file)
    {
        var result = await Client.Send(new GetOwnCreations());
        return result.IsSuccess
            ? new(new FoundCreation(result.Value.FirstOrDefault(each => each.Content.Files.Contains(file))))
            : result.Failed<FoundCreation>();
    }

    /// <summary>Lets everybody see it as it is now.</summary>
    public Task<BackendResult<Nothing>> Publish(string id) => Client.Send(new PublishDraft(id));

    public Task<BackendResult<byte[]>> Download(string address) => Client.Send(new DownloadFile(address));

    void Remember(Creation creation) => _cache[creation.Id] = creation;
}
