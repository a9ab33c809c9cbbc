using Mercavia.Services;
using Newtonsoft.Json;

namespace Mercavia;

/// <summary>The session: from the account's sign-in to the moment when everything may begin.</summary>
public sealed partial class GameService(IContext context) : Entity(context), IGameService
{
    /// <summary>The line may break just then.</summary>
    const int SignInAttempts = 3;

    /// <summary>Seconds between two of them.</summary>
    const float SignInPause = 1;

    int _failures;

    public event EventHandler<Reason>? LoginDone;

    public bool IsLoggedIn { get; private set; }

    public string? SessionKey { get; private set; }

    BackendClient Client => Context.Get<BackendClient>()!;

    public SocialType GetSocialType() => SocialType.Google;

    public void Login()
    {
        Log.Info("BackendAuth: " + BackendAuth.GetType().Name);
        // What belonged to another account waits for this one.
        (IsLoggedIn, SessionKey) = (false, null);
        if (Config.FocusTimeCollection)
            Context.Single(() => new FocusTime(Context));
        _failures = 0;
        SignIn();
    }

    void SignIn() => BackendAuth.Login(true, ContinueLogin, () => TryAgain(SignIn, "Failed to log in"));

    /// <summary>While nobody can be reached, no attempt is lost.</summary>
    void TryAgain(Action step, string reason)
    {
        if (++_failures < SignInAttempts)
            CoroutineManager.WaitForSeconds(SignInPause, () => new WaitForNetworkCommand(Context).OnDone(step).Execute());
        else
            GiveUp(reason);
    }

    public void SetProfileLanguage(Action? onSuccess = null, Action<BackendError>? onError = null) =>
        Ask(
            new SetProfileLanguage(Localization.CurrentLanguageEntry.IsoLanguageName ?? ""),
            _ =>
            {
                Log.Info("GameService.SetProfileLanguage.OnResult");
                onSuccess?.Invoke();
            },
            error =>
            {
                Log.Error($"GameService.SetProfileLanguage.OnError: {error}");
                onError?.Invoke(error);
            }
        );

    void ContinueLogin()
    {
        var account = BackendAuth.LoginResult!;
        SetProfileLanguage();
        UserInfo.SignIn(account);
        Log.Info("login playfab ID: " + account.PlayerId);
        if (Config.LogUnsafeData)
            Log.Info($"platform user: {account.PlatformUserId}, entity: {account.EntityId}, new account: {account.IsNew}");
        RememberAccount(account.PlayerId);
        if (UserInfo.NewOrCreated)
            NativeAvatarProvider.Setup(this.TakeProfile);
        BeginSession();
    }

    void BeginSession() =>
        Send(
            CloudScripts
                .Login.MakeSeveralAttempts()
                .OnSuccess(session =>
                {
                    SessionKey = session.SessionKey;
                    if (string.IsNullOrEmpty(SessionKey))
                        GiveUp("Can't get authentication key");
                    else
                        new PostProcessLoginCommand(Context).OnDone(FinishLogin).Execute();
                })
                .OnFailure(error => TryAgain(BeginSession, "ContinueLogin error: " + error))
        );

    void FinishLogin()
    {
        IsLoggedIn = true;
        LoginDone?.Invoke(this, Reason.Success);
    }

    /// <summary>Adds the account to those that signed in on this machine.</summary>
    void RememberAccount(string id)
    {
        List<string>? known = null;
        try
        {
            known = JsonConvert.DeserializeObject<List<string>>(Variables.Accounts.Value);
        }
        catch (JsonException e)
        {
            Log.Warning("The list of accounts was broken and starts anew: " + e.Message);
        }
        known ??= [];
        if (known.Contains(id))
            return;
        known.Add(id);
        Variables.Accounts.Value = JsonConvert.SerializeObject(known);
    }

    void GiveUp(string reason)
    {
        Log.Error(reason);
        CriticalErrorHandler.ShutdownGame();
    }

    /// <summary>Sends a request; one of the callbacks runs on the world's thread, once.</summary>
    async void Ask<T>(BackendRequest<T> request, Action<T> onSuccess, Action<BackendError> onError)
        where T : notnull
    {
        var result = await Client.Send(request);
        if (result.IsSuccess)
        {
            onSuccess(result.Value);
            return;
        }
        PlayFabErrorHandler.Process(result.Error);
        onError(result.Error);
    }
}
