namespace Mercavia.Services;

/// <summary>
/// Signs in with the word of a service that this backend can't ask. It refuses: whoever makes such a word up would get somebody's account.
/// </summary>
public abstract record SignInFromOutside : SignInRequest
{
    internal sealed override SignedIn SignIn(BackendCall call) => throw Refuse();

    internal static BackendException Refuse() => new(BackendErrorCode.InvalidRequest, "This server has nobody to ask whether that's you.");
}

/// <summary>By a token of an OpenID Connect provider.</summary>
/// <param name="ConnectionId">Which provider it is.</param>
public sealed record SignInWithOpenId(string ConnectionId, string IdToken, bool CreateAccount) : SignInFromOutside;

/// <summary>By the id that Android gives a device.</summary>
public sealed record SignInWithAndroidDevice(string DeviceId, string Device, string System, bool CreateAccount) : SignInFromOutside;

/// <summary>By a code of the PlayStation Network.</summary>
/// <param name="IssuerId">Which of its services gave the code.</param>
/// <param name="RedirectUri">Where that service sends whoever signs in with a browser. It has to be the one that the code was made for.</param>
public sealed record SignInWithPsn(string Code, int IssuerId, string RedirectUri, bool CreateAccount) : SignInFromOutside;

/// <summary>Lets a user of an OpenID Connect provider open the account that is signed in.</summary>
/// <param name="Force">Takes him away from another account that he opens.</param>
public sealed record LinkOpenId(string ConnectionId, string IdToken, bool Force) : BackendRequest<Nothing>
{
    internal override Nothing Answer(BackendCall call) => throw SignInFromOutside.Refuse();
}

/// <summary>Ends that.</summary>
public sealed record UnlinkOpenId(string ConnectionId) : BackendRequest<Nothing>
{
    internal override Nothing Answer(BackendCall call) => throw SignInFromOutside.Refuse();
}
