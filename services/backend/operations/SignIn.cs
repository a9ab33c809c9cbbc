namespace Mercavia.Services;

/// <summary>
/// Stands in for the platform's account service: a device's secret opens one platform account, and each call hands out a fresh code
/// that <see cref="SignInWithPlatform"/> takes once.
/// </summary>
/// <param name="IsOneOfSeveral">Whoever asks has more such secrets, and wants to know which has opened most.</param>
public sealed record GetPlatformUser(string DeviceSecret, bool IsOneOfSeveral = false) : BackendRequest<PlatformUser>
{
    internal override bool IsSecret => true;

    internal override PlatformUser Answer(BackendCall call)
    {
        SignInWithCustomId.RequireStrength(DeviceSecret);
        var id = Convert.ToHexString(Secret.Hash("platform/" + DeviceSecret), 0, 12);
        int played = IsOneOfSeveral ? call.Accounts.CountPlay(SignInWithPlatform.Kind, id) : 0;
        return new PlatformUser(id, call.Accounts.CreateSignInCode(id), played);
    }
}

/// <summary>A user of the platform's account service.</summary>
/// <param name="Played">The more, the longer he has played here; told only where <see cref="GetPlatformUser.IsOneOfSeveral"/> asks for it.</param>
public sealed record PlatformUser(string Id, string Code, int Played = 0);

/// <summary>Opens an account.</summary>
public abstract record SignInRequest : BackendRequest<SignedIn>
{
    /// <summary>Names the game for which the account is; see <see cref="ServerSettings.TitleId"/>.</summary>
    public string? TitleId { get; init; }

    internal sealed override bool IsSecret => true;

    internal sealed override SignedIn Answer(BackendCall call) =>
        call.Settings.TitleId is not { } title || title == TitleId
            ? SignIn(call)
            : throw new BackendException(BackendErrorCode.OtherGame, "Another game is played on this server.");

    internal abstract SignedIn SignIn(BackendCall call);
}

/// <summary>Signs in with a code of the platform's account service.</summary>
public sealed record SignInWithPlatform(string Code, bool CreateAccount) : SignInRequest
{
    internal const string Kind = "platform";

    internal override SignedIn SignIn(BackendCall call)
    {
        var user = call.Accounts.SpendSignInCode(Code)
            ?? throw new BackendException(BackendErrorCode.InvalidRequest, "The code is spent or unknown.");
        return call.Accounts.SignIn(Kind, user, CreateAccount);
    }
}

/// <summary>Signs in with a secret text alone, such as the link code of another device.</summary>
public sealed record SignInWithCustomId(string CustomId, bool CreateAccount) : SignInRequest
{
    internal const string Kind = "custom";

    internal override SignedIn SignIn(BackendCall call)
    {
        if (CreateAccount)
            RequireStrength(CustomId);
        return call.Accounts.SignIn(Kind, KeyOf(CustomId), CreateAccount);
    }

    internal static string KeyOf(string customId) => Convert.ToHexString(Secret.Hash(customId));

    /// <summary>Whoever knows such a text owns the account, so it must not be one that somebody would guess.</summary>
    internal static void RequireStrength(string secret)
    {
        if (secret.Length < 16)
            throw new BackendException(BackendErrorCode.InvalidRequest, "The secret needs 16 characters or more.");
    }
}

/// <summary>The account that a sign-in opened. The client keeps the ticket and sends it with each later request.</summary>
/// <param name="Mishap">The store was damaged since the last sign-in: the player must be told. Null when all is well.</param>
public sealed record SignedIn(
    string PlayerId,
    string EntityId,
    bool IsNew,
    string Ticket,
    string? PlatformUserId,
    Profile Profile,
    Mishap? Mishap = null
);

/// <summary>A damaged store was replaced by its last good copy.</summary>
/// <param name="Time">When that was found out, in UTC.</param>
/// <param name="Copied">Everything until then is still there; null when nothing is.</param>
public sealed record Mishap(DateTime Time, DateTime? Copied);
