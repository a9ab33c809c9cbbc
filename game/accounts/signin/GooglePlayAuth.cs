using Mercavia.Services;

namespace Mercavia;

/// <summary>The account of the platform that the game runs on.</summary>
public interface IGooglePlayAuth : IAuth
{
    /// <summary>Null while nobody is signed in there.</summary>
    string? UserId { get; }

    /// <summary>The file with the key that opens the account.</summary>
    string KeyFile { get; }

    /// <summary>Gives a code with which the backend can ask the platform who signs in. It takes each code once.</summary>
    void GetServerAuthCode(Action<string> onComplete, Action onFailure);

    /// <summary>Asks the platform for its user again, without a word to anybody. Once he is signed in, this works on any thread.</summary>
    Task<BackendResult<PlatformUser>> RequestUser();
}

/// <summary>
/// Every data folder has an account of its own at the platform, opened by the folder's secret for the server. A custom id in the configuration makes
/// another one.
/// </summary>
public sealed class GooglePlayAuth(IContext context) : Entity(context), IGooglePlayAuth
{
    BackendClient? _client;
    string _secret = "";
    PlatformUser? _user;
    bool _isServerAuthCodeUsed;

    public string? UserId => _user?.Id;

    public string KeyFile { get; private set; } = Device.KeyFile;

    public bool IsLoggedIn => _user != null;

    public async void Login(bool doCreateAccount, Action onComplete, Action onFailure)
    {
        if (_user != null || await SignIn())
            onComplete();
        else
            onFailure();
    }

    public void Logout(Action onComplete, Action onFailure)
    {
        Log.Info("#sign-in.google: log out");
        _user = null;
        onComplete();
    }

    public async void GetServerAuthCode(Action<string> onComplete, Action onFailure)
    {
        Log.Info("#sign-in.google: requesting server auth code");
        if (_isServerAuthCodeUsed)
        {
            Log.Info("#sign-in.google: server auth code was used; trying to request new");
            if (await SignIn())
                Log.Info("OnSilentAuthComplete invoke");
        }
        else
            Log.Info("#sign-in.google: server auth code was not used");
        if (_user == null || _isServerAuthCodeUsed)
        {
            Log.Error("GetServerAuthCode error!");
            onFailure();
            return;
        }
        _isServerAuthCodeUsed = true;
        onComplete(_user.Code);
    }

    public Task<BackendResult<PlatformUser>> RequestUser() => _client!.Send(new GetPlatformUser(_secret));

    async Task<bool> SignIn()
    {
        Log.Info("#sign-in.google: started");
        _client = Context.Get<BackendClient>()!;
        var user = await ChooseUser();
        Log.Info("#sign-in.google: auth finished");
        if (!user.IsSuccess)
        {
            Log.Error($"#sign-in.google: got error: {user.Error.Code} ({user.Error.Message})");
            PlayFabErrorHandler.Process(user.Error, isTriedAgain: true);
            if (user.Error.Code == BackendErrorCode.Outgrown)
                CriticalErrorHandler.ShutdownGame("network_dlg_newer_account");
            return false;
        }
        Log.Info("#sign-in.google: success");
        Log.Info($"#sign-in.google user:\nUserId: {user.Value.Id}");
        (_user, _isServerAuthCodeUsed) = (user.Value, false);
        return true;
    }

    /// <summary>Of several keys for one server that is his with which he has played most. The others stay where they are.</summary>
    async Task<BackendResult<PlatformUser>> ChooseUser()
    {
        BackendResult<PlatformUser>? chosen = null;
        var files = Device.FindKeyFiles(Context.Get<Launch>()?.Server ?? "");
        foreach (string file in files)
        {
            string secret = Device.Read(file) + Config.CustomID;
            var user = await _client!.Send(new GetPlatformUser(secret, files.Count > 1));
            if (!user.IsSuccess)
                return user;
            if (chosen is not { Value: { } best } || user.Value.Played > best.Played)
                (chosen, _secret, KeyFile) = (user, secret, file);
        }
        return chosen!;
    }
}
