using Mercavia.Services;

namespace Mercavia;

/// <summary>The account at an OpenID Connect provider. If the backend doesn't take his token, a fresh one gets a try.</summary>
public sealed class OpenIdPlayfabLink(IContext context, IOpenIdProvider provider) : PlayfabLinkBasic(context)
{
    protected override async Task<LinkingError?> Link(bool forceRelink)
    {
        var error = await Link(forceRelink, false);
        return error is null or LinkingError.CanceledByUser ? error : await Link(forceRelink, true);
    }

    protected override async Task<bool> Unlink() => await Unlink(false) || await Unlink(true);

    async Task<LinkingError?> Link(bool forceRelink, bool forceRefresh)
    {
        if (await provider.RequestTokenAsync(forceRefresh) is not { } token)
            return LinkingError.CanceledByUser;
        return await Send(new LinkOpenId(provider.Id, token, forceRelink)) is { } error ? GetLinkError(error) : null;
    }

    /// <summary>Whoever can't show that he's the player there mustn't end it.</summary>
    async Task<bool> Unlink(bool forceRefresh) =>
        await provider.RequestTokenAsync(forceRefresh) != null && await Send(new UnlinkOpenId(provider.Id)) == null;

    static LinkingError GetLinkError(BackendError error) =>
        error.Code == BackendErrorCode.LinkedIdentifierAlreadyClaimed ? LinkingError.AlreadyLinked : LinkingError.Other;
}
