using Mercavia.Services;

namespace Mercavia;

/// <summary>One more identity that can open the account which is signed in.</summary>
public interface IBasicLink
{
    /// <summary>The same identity, to open the account with which a client has signed in beside the player's own.</summary>
    IBasicLink For(BackendClient account);

    /// <param name="forceRelink">Takes the identity away from another account that holds it.</param>
    void Link(bool forceRelink, Action onComplete, Action<LinkingError> onFailure);

    void Unlink(Action onComplete, Action onFailure);
}

/// <summary>Why an identity couldn't be linked.</summary>
public enum LinkingError
{
    /// <summary>There was no identity to be had.</summary>
    CanceledByUser = 0,

    /// <summary>It belongs to another account.</summary>
    AlreadyLinked = 1,
    Other = 2,
}

public static class BasicLinkExtensions
{
    /// <summary>Null when it succeeded.</summary>
    public static Task<LinkingError?> LinkAsync(this IBasicLink link, bool forceRelink)
    {
        var end = new TaskCompletionSource<LinkingError?>();
        link.Link(forceRelink, () => end.TrySetResult(null), error => end.TrySetResult(error));
        return end.Task;
    }

    /// <summary>Whether it succeeded.</summary>
    public static Task<bool> UnlinkAsync(this IBasicLink link) => AuthExtensions.Await(link.Unlink);
}
