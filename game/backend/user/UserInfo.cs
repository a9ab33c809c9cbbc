using Mercavia.Services;

namespace Mercavia;

/// <summary>Filled by the sign-in.</summary>
public sealed class UserInfo : IUserInfo
{
    const string DefaultName = "Expert";

    SignedIn? _account;

    public event EventHandler? Changed;

    public string MasterId => _account?.PlayerId ?? "";

    public string TitleId => _account?.EntityId ?? "";

    public string Name => string.IsNullOrWhiteSpace(_account?.Profile.DisplayName) ? DefaultName : _account.Profile.DisplayName;

    public string? AvatarName => _account?.Profile.AvatarUrl;

    public bool NewOrCreated => _account?.IsNew == true;

    public void SignIn(SignedIn account)
    {
        _account = account;
        Changed?.Invoke(this, EventArgs.Empty);
    }
}
