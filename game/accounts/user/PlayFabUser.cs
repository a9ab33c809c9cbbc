using Mercavia.Services;

namespace Mercavia;

/// <summary>The player as the backend knows him. It keeps nothing itself: all that it tells belongs to the account that is signed in.</summary>
public sealed class PlayFabUser(IContext context) : Entity(context), IUser
{
    BackendClient Client => Context.Get<BackendClient>()!;

    SignedIn? Account => Context.Get<IAccountManager>()?.Default.Auth.LoginResult;

    public string Id => Account?.PlayerId ?? "";

    public string? Name => Account?.Profile.DisplayName;

    public string? AvatarUrl => Account?.Profile.AvatarUrl;

    public void Refresh(Action onComplete, Action onFailure) => Change(new GetProfile(Id), (_, told) => told, onComplete, onFailure);

    // The backend may store a name otherwise than it was written.
    public void SetName(string name, Action onComplete, Action onFailure) =>
        Change(new SetDisplayName(name), (known, told) => known with { DisplayName = told.DisplayName }, onComplete, onFailure);

    public void SetAvatarUrl(string avatarUrl, Action onComplete, Action onFailure)
    {
        Log.Info("PlayfabUser set avatar " + avatarUrl);
        Change(new SetAvatarUrl(avatarUrl), (known, told) => known with { AvatarUrl = told.AvatarUrl }, onComplete, onFailure);
    }

    /// <param name="take">What is known from now on. Answers can overtake each other, so each counts only for what it was about.</param>
    async void Change(BackendRequest<Profile> request, Func<Profile, Profile, Profile> take, Action onComplete, Action onFailure)
    {
        var profile = await (request is GetProfile ? Client.Send(request) : Orders.Set(request));
        if (profile.IsSuccess)
        {
            if (BackendAuth.LoginResult is { } account && account.PlayerId == profile.Value.PlayerId)
                BackendAuth.LoginResult = account with { Profile = take(account.Profile, profile.Value) };
            onComplete();
            return;
        }
        if (request is SetAvatarUrl)
            Log.Warning($"PlayfabUser set avatar caught error {profile.Error}");
        PlayFabErrorHandler.Process(profile.Error);
        onFailure();
    }
}
