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
        var user = await Client.Send(new GetPlatformUser(Device.Secret + Config.CustomID));
        var account = user.IsSuccess ? await Client.Send(new SignInWithPlatform(user.Value.Code, doCreateAccount)) : null;
        if (account is { IsSuccess: true })
        {
            LoginResult = account.Value;
            onComplete();
            return;
        }
        var error = user.Error ?? account!.Error!;
        Log.Error($"The sign-in failed: {error}");
        BackendErrorHandler.Process(error);
        onFailure();
    }
}
