namespace Mercavia;

/// <summary>How the player shows himself to others. What can go wrong is logged.</summary>
public interface IUser
{
    /// <summary>The id at the backend; empty before the sign-in.</summary>
    string Id { get; }

    /// <summary>Null until he has chosen one.</summary>
    string? Name { get; }

    /// <summary>Address of his picture, or null.</summary>
    string? AvatarUrl { get; }

    /// <summary>Reads both anew from the backend.</summary>
    void Refresh(Action onComplete, Action onFailure);

    void SetName(string name, Action onComplete, Action onFailure);

    void SetAvatarUrl(string avatarUrl, Action onComplete, Action onFailure);
}

/// <summary>The same for those who wait: whether it succeeded.</summary>
public static class UserExtensions
{
    public static Task<bool> RefreshAsync(this IUser user) => AuthExtensions.Await(user.Refresh);

    public static Task<bool> SetNameAsync(this IUser user, string name) =>
        AuthExtensions.Await((done, failed) => user.SetName(name, done, failed));

    public static Task<bool> SetAvatarUrlAsync(this IUser user, string avatarUrl) =>
        AuthExtensions.Await((done, failed) => user.SetAvatarUrl(avatarUrl, done, failed));
}
