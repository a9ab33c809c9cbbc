using Mercavia.Services;

namespace Mercavia;

/// <summary>Links an identity by requests to the backend.</summary>
public abstract class PlayfabLinkBasic(IContext context) : Entity(context), IBasicLink
{
    BackendClient? _account;

    public IBasicLink For(BackendClient account)
    {
        var link = (PlayfabLinkBasic)MemberwiseClone();
        link._account = account;
        return link;
    }

    public async void Link(bool forceRelink, Action onComplete, Action<LinkingError> onFailure)
    {
        if (await Link(forceRelink) is { } error)
            onFailure(error);
        else
            onComplete();
    }

    public async void Unlink(Action onComplete, Action onFailure)
    {
        if (await Unlink())
            onComplete();
        else
            onFailure();
    }

    /// <summary>Null when it succeeded.</summary>
    protected abstract Task<LinkingError?> Link(bool forceRelink);

    /// <summary>Whether it succeeded.</summary>
    protected abstract Task<bool> Unlink();

    /// <summary>Null when it succeeded. Whom a device opens must be known: it's an order.</summary>
    protected async Task<BackendError?> Send(BackendRequest<Nothing> request)
    {
        var result = await Orders.Send(request, client: _account);
        if (result.Error is { } error)
            PlayFabErrorHandler.Process(error);
        return result.Error;
    }
}

/// <summary>The account of the platform. One account of the game can be opened by several of them, one for each device.</summary>
public sealed class GooglePlayPlayFabLink(IContext context, IGooglePlayAuth googleAuth) : PlayfabLinkBasic(context)
{
    protected override async Task<LinkingError?> Link(bool forceRelink)
    {
        Log.Info($"#google play playfab link; force relink {forceRelink}");
        // The platform asks nobody: without a code it can't be reached.
        if (await googleAuth.GetServerAuthCodeAsync() is not { } code)
            return LinkingError.Other;
        if (await Send(new LinkPlatform(code, forceRelink)) is not { } error)
            return null;
        Log.Error($"google play link account;result callback {error}");
        return LinkingError.Other;
    }

    protected override async Task<bool> Unlink() => await Send(new UnlinkPlatform(googleAuth.UserId ?? "")) == null;
}

/// <summary>A text that only the owner of the account knows.</summary>
public sealed class CustomPlayFabLink(IContext context, string customId) : PlayfabLinkBasic(context)
{
    protected override async Task<LinkingError?> Link(bool forceRelink) =>
        await Send(new LinkCustomId(customId, forceRelink)) == null ? null : LinkingError.Other;

    protected override async Task<bool> Unlink() => await Send(new UnlinkCustomId(customId)) == null;
}
