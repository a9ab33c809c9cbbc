using Mercavia.Services;

namespace Mercavia;

/// <summary>The player's account at the PlayStation Network.</summary>
public interface IPSNAuth : IAuth
{
    /// <summary>Gets a code for the backend, and the number of the service that gave it, once the sign-in has come so far.</summary>
    Action<string, int>? AuthCallback { set; }
}

/// <summary>Signs in there first, then at the backend.</summary>
/// <param name="redirectUri">Belongs to the network's own settings for this game.</param>
public sealed class PSNPlayfabAuth(IContext context, IPSNAuth auth, IPlayFabAuth playFabAuth, string redirectUri)
    : PlayFabAuthDecorator(context, playFabAuth)
{
    protected override async Task<SignedIn?> SignIn(BackendClient client, bool doCreateAccount)
    {
        var end = new TaskCompletionSource<(string Code, int Issuer)?>();
        auth.AuthCallback = (code, issuer) => end.TrySetResult((code, issuer));
        auth.Login(doCreateAccount, static () => { }, () => end.TrySetResult(null));
        if (await end.Task is not { } proof)
            return null;
        var account = await Send(client, new SignInWithPsn(proof.Code, proof.Issuer, redirectUri, doCreateAccount));
        if (!account.IsSuccess)
            Log.Error("Auth problemes: " + account.Error.Message);
        return account.Value;
    }
}
