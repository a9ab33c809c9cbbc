using Mercavia.Services;

namespace Mercavia;

/// <summary>Somebody outside who knows the player, and tells so by OpenID Connect.</summary>
public interface IOpenIdProvider
{
    /// <summary>What the backend calls him; see <see cref="RegisteredPlayfabOpenIdProviders"/>.</summary>
    string Id { get; }

    /// <param name="onObtained">Gets a token that proves who plays; nothing or a blank one when there is none.</param>
    /// <param name="forceRefresh">The last one may have run out.</param>
    void RequestToken(Action<string?> onObtained, bool forceRefresh);
}

/// <summary>Those whom the backend would know.</summary>
public static class RegisteredPlayfabOpenIdProviders
{
    public const string Apple = "game.mercavia",
        EpicGames = "EpicGames";
}

public static class OpenIdProviderExtensions
{
    /// <summary>Null when there is none.</summary>
    public static Task<string?> RequestTokenAsync(this IOpenIdProvider provider, bool forceRefresh)
    {
        var end = new TaskCompletionSource<string?>();
        provider.RequestToken(token => end.TrySetResult(string.IsNullOrWhiteSpace(token) ? null : token), forceRefresh);
        return end.Task;
    }
}

/// <summary>Signs in with a provider's token. If that fails, a fresh one gets a try.</summary>
public sealed class OpenIdPlayFabAuth(IContext context, IPlayFabAuth playFabAuth, IOpenIdProvider provider)
    : PlayFabAuthDecorator(context, playFabAuth)
{
    protected override async Task<SignedIn?> SignIn(BackendClient client, bool doCreateAccount) =>
        await SignIn(client, doCreateAccount, false) ?? await SignIn(client, doCreateAccount, true);

    async Task<SignedIn?> SignIn(BackendClient client, bool doCreateAccount, bool forceRefresh)
    {
        if (await provider.RequestTokenAsync(forceRefresh) is not { } token)
            return null;
        var account = await Send(client, new SignInWithOpenId(provider.Id, token, doCreateAccount));
        if (!account.IsSuccess)
            Log.Error($"Error while trying to Login with OpenId: {account.Error}");
        return account.Value;
    }
}
