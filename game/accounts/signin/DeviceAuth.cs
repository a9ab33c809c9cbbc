using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Signs in with the account that belongs to this data folder: the platform's account service hands out a code for it, and the backend
/// takes the code. A custom id in the configuration is an account of its own.
/// </summary>
public sealed class DeviceAuth(IContext context) : Entity(context), IBackendAuth
{
    BackendClient Client => Context.Get<BackendClient>()!;

    public SignedIn? LoginResult { get; private set; }

    public bool IsLoggedIn => Client.IsSignedIn;

    public async void Login(bool doCreateAccount, Action onComplete, Action onFailure)
    {
        var client = Client;
        string secret = Device.Secret + Config.CustomID;
        var account = await SignIn(client, secret, doCreateAccount);
        if (account.IsSuccess)
        {
            LoginResult = account.Value;
            client.Renew = () => SignInAgain(client, secret, account.Value.PlayerId);
            onComplete();
            return;
        }
        Log.Error($"The sign-in failed: {account.Error}");
        BackendErrorHandler.Process(account.Error);
        onFailure();
    }

    static async Task<BackendResult<SignedIn>> SignIn(BackendClient client, string secret, bool createAccount)
    {
        var user = await client.Send(new GetPlatformUser(secret));
        return user.IsSuccess ? await client.Send(new SignInWithPlatform(user.Value.Code, createAccount)) : user.Failed<SignedIn>();
    }

    static async Task<bool> SignInAgain(BackendClient client, string secret, string player)
    {
        var account = await SignIn(client, secret, createAccount: false);
        // Nobody goes on as somebody else without noticing.
        if (account.IsSuccess && account.Value.PlayerId != player)
            client.SignOut();
        return account.IsSuccess && client.IsSignedIn;
    }
}
