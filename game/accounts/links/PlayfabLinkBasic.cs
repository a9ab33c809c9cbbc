using Mercavia.Services;

namespace Mercavia;

/// <summary>Links an identity by requests to the backend.</summary>
public abstract class PlayfabLinkBasic(IContext context) : Entity(context), IBasicLink
{
    BackendClient Client => Context.Get<BackendClient>()!;

    public async void Link(bool forceRelink, Action onComplete, Action<LinkingError> onFailure)
    {
        if (await LinkRequest(forceRelink) is not { } request)
            onFailure(LinkingError.CanceledByUser);
        else if (await Send(request))
            onComplete();
        else
            onFailure(LinkingError.Other);
    }

    public async void Unlink(Action onComplete, Action onFailure)
    {
        if (await Send(UnlinkRequest))
            onComplete();
        else
            onFailure();
    }

    /// <summary>Null when there is no identity to link.</summary>
    protected abstract Task<BackendRequest<Nothing>?> LinkRequest(bool forceRelink);

    protected abstract BackendRequest<Nothing> UnlinkRequest { get; }

    async Task<bool> Send(BackendRequest<Nothing> request)
    {
        var result = await Client.Send(request);
        if (result.IsSuccess)
            return true;
        if (request is LinkPlatform)
            Log.Error($"google play link account;result callback {result.Error}");
        PlayFabErrorHandler.Process(result.Error);
        return false;
    }
}

/// <summary>The account of the platform. One account of the game can be opened by several of them, one for each device.</summary>
public sealed class GooglePlayPlayFabLink(IContext context, IGooglePlayAuth googleAuth) : PlayfabLinkBasic(context)
{
    protected override BackendRequest<Nothing> UnlinkRequest => new UnlinkPlatform(googleAuth.UserId ?? "");

    protected override async Task<BackendRequest<Nothing>?> LinkRequest(bool forceRelink)
    {
        Log.Info($"#google play playfab link; force relink {forceRelink}");
        return await googleAuth.GetServerAuthCodeAsync() is { } code ? new LinkPlatform(code, forceRelink) : null;
    }
}

/// <summary>A text that only the owner of the account knows.</summary>
public sealed class CustomPlayFabLink(IContext context, string customId) : PlayfabLinkBasic(context)
{
    protected override BackendRequest<Nothing> UnlinkRequest => new UnlinkCustomId(customId);

    protected override Task<BackendRequest<Nothing>?> LinkRequest(bool forceRelink) =>
        Task.FromResult<BackendRequest<Nothing>?>(new LinkCustomId(customId, forceRelink));
}
