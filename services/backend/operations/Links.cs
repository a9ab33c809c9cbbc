namespace Mercavia.Services;

/// <summary>Lets a user of the platform open the account that is signed in, beside those who do already.</summary>
/// <param name="Code">Of the platform's account service.</param>
/// <param name="Force">Takes him away from another account that he opens.</param>
public sealed record LinkPlatform(string Code, bool Force) : BackendRequest<Nothing>
{
    internal override Nothing Answer(BackendCall call)
    {
        var user = call.Accounts.SpendSignInCode(Code)
            ?? throw new BackendException(BackendErrorCode.InvalidRequest, "The code is spent or unknown.");
        Identities.Link(call, SignInWithPlatform.Kind, user, Force);
        return default;
    }
}

/// <summary>Ends that.</summary>
public sealed record UnlinkPlatform(string UserId) : BackendRequest<Nothing>
{
    internal override Nothing Answer(BackendCall call)
    {
        Identities.Unlink(call, SignInWithPlatform.Kind, UserId);
        return default;
    }
}

/// <summary>Lets a secret text open the account that is signed in, such as the code for another device.</summary>
/// <param name="Seconds">How long it does. An account has one such code at a time. Null is for ever.</param>
public sealed record LinkCustomId(string CustomId, bool Force, int? Seconds = null) : BackendRequest<Nothing>
{
    internal override Nothing Answer(BackendCall call)
    {
        SignInWithCustomId.RequireStrength(CustomId);
        Identities.Link(
            call,
            SignInWithCustomId.Kind,
            SignInWithCustomId.KeyOf(CustomId),
            Force,
            Seconds is { } seconds ? TimeSpan.FromSeconds(seconds) : null
        );
        return default;
    }
}

/// <summary>Ends that.</summary>
public sealed record UnlinkCustomId(string CustomId) : BackendRequest<Nothing>
{
    internal override Nothing Answer(BackendCall call)
    {
        Identities.Unlink(call, SignInWithCustomId.Kind, SignInWithCustomId.KeyOf(CustomId));
        return default;
    }
}
