using Mercavia.Services;

namespace Mercavia;

/// <summary>Holds the account that the backend has opened. How it is opened is up to what is wrapped round it.</summary>
public sealed class PlayFabAuth(IContext context, string? titleId) : Entity(context), IPlayFabAuth
{
    BackendClient Client => Context.Get<BackendClient>()!;

    public SignedIn? LoginResult { get; set; }

    public string? TitleId => titleId;

    public bool IsLoggedIn => Client.IsSignedIn;

    public void Login(bool doCreateAccount, Action onComplete, Action onFailure)
    {
        Log.Error("There is nothing to sign in with.");
        onFailure();
    }

    public void Logout(Action onComplete, Action onFailure)
    {
        if (Client.IsSignedIn)
        {
            LoginResult = null;
            Client.SignOut();
        }
        onComplete();
    }
}

/// <summary>A kind of sign-in at the backend. Several can share one account by wrapping the same object.</summary>
public abstract class PlayFabAuthDecorator(IContext context, IPlayFabAuth playFabAuth) : Entity(context), IPlayFabAuth
{
    public SignedIn? LoginResult
    {
        get => playFabAuth.LoginResult;
        set => playFabAuth.LoginResult = value;
    }

    public string? TitleId => playFabAuth.TitleId;

    public bool IsLoggedIn => playFabAuth.IsLoggedIn;

    /// <summary>Who signs in with it.</summary>
    protected virtual BackendClient Client => Context.Get<BackendClient>()!;

    public async void Login(bool doCreateAccount, Action onComplete, Action onFailure)
    {
        var client = Client;
        // Or a lost ticket would lead back to the account before, unnoticed.
        client.Renew = null;
        if (await SignIn(client, doCreateAccount) is { } account)
        {
            LoginResult = account;
            onComplete();
        }
        else
            onFailure();
    }

    public void Logout(Action onComplete, Action onFailure) => playFabAuth.Logout(onComplete, onFailure);

    /// <summary>The opened account, or null when it couldn't be opened.</summary>
    protected abstract Task<SignedIn?> SignIn(BackendClient client, bool doCreateAccount);

    /// <summary>Works on any thread.</summary>
    protected Task<BackendResult<SignedIn>> Send(BackendClient client, SignInRequest request) =>
        client.Send(request with { TitleId = TitleId });
}
