/*
 * Joins the account from the sign-in with the name and picture that BackendUser holds. Changed is
 * raised after a sign-in and after each change that the backend accepted, whichever way it was
 * requested.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>Ids as the sign-in gave them; name and picture as the backend holds them now.</summary>
public sealed class UserInfo(IContext context) : Entity(context), IUserInfo
{
    /// <summary>Of players who haven't chosen a name.</summary>
    public const string DefaultName = "Expert";

    SignedIn? _account;

    public event EventHandler? Changed;

    public string MasterId => _account?.PlayerId ?? "";

    public string TitleId => _account?.EntityId ?? "";

    public string Name
    {
        // Null, empty and blank names all read as "Expert".
        get => BackendUser.Name is { } name && !string.IsNullOrWhiteSpace(name) ? name : DefaultName;
        // A refusal passes silently: Name goes on returning the old one, and Changed isn't raised.
        set => BackendUser.SetName(value, Change, static () => { });
    }

    public string? AvatarName
    {
        get => BackendUser.AvatarUrl;
        set => BackendUser.SetAvatarUrl(value ?? "", Change, static () => { });
    }

    public void SetName(string name, Action onSuccess, Action onFailure)
    {
        // Joined delegates run in order, so onSuccess comes before the listeners of Changed.
        BackendUser.SetName(name, onSuccess + Change, onFailure);
        Orders.Await();
    }

    public void SetAvatarName(string? address, Action onSuccess, Action onFailure)
    {
        // Null, for no picture, is sent as an empty string.
        BackendUser.SetAvatarUrl(address ?? "", onSuccess + Change, onFailure);
        Orders.Await();
    }

    public string XBoxGameTag { get; set; } = "";

    public string XboxLiveId => "";

    public bool NewOrCreated => _account?.IsNew == true;

    public void SignIn(SignedIn account)
    {
        _account = account;
        Change();
    }

    void Change() => Changed?.Invoke(this, EventArgs.Empty);
}
