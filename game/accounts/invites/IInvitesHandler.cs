using Mercavia.Services;

namespace Mercavia;

/// <summary>Invitations by friends, and the way to their tables.</summary>
public interface IInvitesHandler
{
    /// <summary>Null where the platform has no invitations, as here.</summary>
    IInvitesListener? InvitesListener { get; }

    /// <summary>From now on the player can be brought to a table from outside.</summary>
    void StartListenToInvites();

    /// <summary>The table of the last invitation that was accepted, so that a full one can be explained.</summary>
    string? LastInviteRoomId { get; }

    void ResetLastInviteRoomId();

    /// <summary>
    /// The player got no seat, and no table is found by that number: if a friend had called him there, the invitation goes too. False when he
    /// came by himself.
    /// </summary>
    bool ForgetClosedTable();

    /// <summary>Those that waited when they were last asked for.</summary>
    IReadOnlyList<PlayfabInviteData> Invites { get; }

    /// <summary>Those that wait for an answer.</summary>
    void RequestPlayfabInvites(Action<IReadOnlyList<PlayfabInviteData>> onSuccess, Action<string>? onFailure = null);

    /// <summary>Declines an invitation. Nobody is told.</summary>
    void RejectPlayfabInvite(PlayfabInviteData invite);

    /// <summary>The player has arrived at a table: whoever called him there needn't be answered any more.</summary>
    void ForgetInvitesTo(string roomId);

    /// <summary>Tells why nobody can sit down at a table any more; null when there is a place, or nobody answers. Who was called to a closed one isn't any more.</summary>
    void LookFor(string id, Action<IRxLocale?> answer);

    /// <summary>Accepts an invitation by its text, if the player can leave what he is doing.</summary>
    void InvokeInviteTrigger(string roomKey);

    /// <summary>Asks whether the player may leave for another table, and takes him away from his lobby. If not, he is told why.</summary>
    void CheckCanAcceptInvite(Action onSuccess, Action onFailure);

    void JoinRoomById(string id);
}
