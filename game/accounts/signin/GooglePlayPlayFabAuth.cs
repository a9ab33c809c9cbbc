using Mercavia.Services;

namespace Mercavia;

/// <summary>Signs in with the platform's account: first there, then at the backend.</summary>
public sealed class GooglePlayPlayFabAuth(IContext context, IPlayFabAuth playFabAuth, IGooglePlayAuth googlePlay)
    : PlayFabAuthDecorator(context, playFabAuth)
{
    protected override async Task<SignedIn?> SignIn(BackendClient client, bool doCreateAccount)
    {
        if (!await googlePlay.LoginAsync(true) || await googlePlay.GetServerAuthCodeAsync() is not { } code)
            return null;
        var account = await Send(client, new SignInWithPlatform(code, doCreateAccount));
        if (account.IsSuccess)
        {
            client.Renew = () => SignInAgain(client, account.Value.PlayerId);
            return account.Value;
        }
        Log.Error($"Could not login with GoogleAcc. \nError:\n {account.Error}");
        PlayFabErrorHandler.Process(account.Error, isTriedAgain: true);
        if (account.Error.Code == BackendErrorCode.TooMany)
            CriticalErrorHandler.ShutdownGame("network_dlg_too_many_newcomers");
        else if (account.Error.Code == BackendErrorCode.OtherGame)
            CriticalErrorHandler.ShutdownGame("network_dlg_other_game");
        else if (account.Error.Code == BackendErrorCode.ShutOut)
            CriticalErrorHandler.ShutdownGame("network_dlg_shut_out");
        return null;
    }

    /// <summary>After the server has lost the ticket.</summary>
    async Task<BackendResult<SignedIn>> SignInAgain(BackendClient client, string player)
    {
        var user = await googlePlay.RequestUser().ConfigureAwait(false);
        if (!user.IsSuccess)
            return user.Failed<SignedIn>();
        var account = await Send(client, new SignInWithPlatform(user.Value.Code, false)).ConfigureAwait(false);
        // Nobody goes on as somebody else without noticing.
        if (account.IsSuccess && account.Value.PlayerId != player)
            client.SignOut();
        return account;
    }
}

public static class GooglePlayAuthExtensions
{
    /// <summary>Null when there is no code to be had.</summary>
    public static Task<string?> GetServerAuthCodeAsync(this IGooglePlayAuth googlePlay)
    {
        var end = new TaskCompletionSource<string?>();
        googlePlay.GetServerAuthCode(code => end.TrySetResult(code), () => end.TrySetResult(null));
        return end.Task;
    }
}
