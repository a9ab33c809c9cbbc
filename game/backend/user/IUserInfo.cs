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

    string Name { get; }

    /// <summary>Address of the player's picture, or null.</summary>
    string? AvatarName { get; }

    /// <summary>The account was made by this sign-in.</summary>
    bool NewOrCreated { get; }

    void SignIn(SignedIn account);
}
