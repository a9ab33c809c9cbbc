using Mercavia.Services;

namespace Mercavia;

/// <summary>Who plays here.</summary>
public interface IUserInfo
{
    /// <summary>Name or picture has changed.</summary>
    event EventHandler Changed;

    /// <summary>The player's id at the backend; empty before the sign-in.</summary>
    string MasterId { get; }

    /// <summary>The id under which the backend keeps the player's files.</summary>
    string TitleId { get; }

    /// <summary>Writing it asks the backend; <see cref="Changed"/> tells when it agreed.</summary>
    string Name { get; set; }

    /// <summary>Address of the player's picture, or null. Written like the name.</summary>
    string? AvatarName { get; set; }

    /// <summary>The same for the player who waits: <see cref="Orders"/> tell him so.</summary>
    /// <param name="onSuccess">Runs before <see cref="Changed"/>.</param>
    /// <param name="onFailure">The backend doesn't let him be called so.</param>
    void SetName(string name, Action onSuccess, Action onFailure);

    /// <inheritdoc cref="SetName"/>
    void SetAvatarName(string? address, Action onSuccess, Action onFailure);

    /// <summary>How an Xbox calls him; empty elsewhere.</summary>
    string XBoxGameTag { get; set; }

    /// <summary>His number there.</summary>
    string XboxLiveId { get; }

    /// <summary>The account was made by this sign-in.</summary>
    bool NewOrCreated { get; }

    void SignIn(SignedIn account);
}
