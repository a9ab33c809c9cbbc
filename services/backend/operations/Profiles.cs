namespace Mercavia.Services;

/// <summary>What everybody may know of a player.</summary>
public sealed record Profile(string PlayerId, string? DisplayName, string? AvatarUrl);

/// <summary>Reads the profile of any player.</summary>
public sealed record GetProfile(string PlayerId) : BackendRequest<Profile>
{
    internal override Profile Answer(BackendCall call)
    {
        _ = call.PlayerId;
        return call.Accounts.Profile(PlayerId)
            ?? throw new BackendException(BackendErrorCode.UnknownAccount, $"There is no player {PlayerId}.");
    }
}

/// <summary>Stores the language that the signed-in player reads, as an ISO name.</summary>
public sealed record SetProfileLanguage(string Language) : BackendRequest<Nothing>
{
    const int Longest = 20;

    internal override Nothing Answer(BackendCall call)
    {
        if (Language.Length > Longest)
            throw new BackendException(BackendErrorCode.InvalidRequest, "This is no language.");
        call.Accounts.SetLanguage(call.PlayerId, Language);
        return default;
    }
}
