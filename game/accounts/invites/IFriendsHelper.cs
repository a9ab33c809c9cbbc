using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Invites friends to the player's table, and remembers whom.</summary>
public interface IFriendsHelper
{
    /// <param name="roomKey">The text of the invitation.</param>
    void InviteFriend(FriendProfile friend, string roomKey);

    bool IsPlayerInvited(string playfabId);

    /// <summary>Forgets one invitation, as when he has come, and what the player reads of it.</summary>
    void RemovePlayerInvited(string playfabId);

    void Clear();
}

/// <summary>Sends invitations by the backend. Friends of a platform would be asked by the platform.</summary>
public sealed class PlayfabFriendsHelper(IContext context) : Entity(context), IFriendsHelper
{
    /// <summary>What the player reads of each, by whom he has invited.</summary>
    readonly Dictionary<string, DialogHandle> _invited = [];

    public void InviteFriend(FriendProfile friend, string roomKey)
    {
        if (friend.SocialPlatform != SocialPlatform.Playfab)
            return;
        StartupManager.CurrentRoomSettings?.Invite(friend.Id);
        var invitation = new PlayfabInvite(friend.Id, new(UserInfo.MasterId, roomKey));
        GameService.ExecuteCloudScript(
            CloudScripts
                .SendPlayfabFriendInvite.WithPayload(invitation)
                .OnSuccess(() =>
                {
                    _invited[friend.Id] = LobbyUIManager.Tell(
                        new DialogData(Emoji.IncomingEnvelope, Locales.GameUI.ViralityFriendsInvitationSentHeader)
                            .WithDescription(
                                Locales.GameUI.ViralityFriendsInvitationSentTxt(friend.Name, (int)PlayfabInvite.Life.TotalMinutes)
                            )
                            .WithButton(Locales.GameUI.GuiBtnOk, ButtonCommands.Close)
                            .InGreen()
                    );
                })
                .OnFailure(error =>
                {
                    Log.Error($"Failed to invite player \"{friend.Id}\", error:\n{error}");
                    LobbyUIManager.SomethingWentWrong();
                })
        );
    }

    public bool IsPlayerInvited(string playfabId) => _invited.ContainsKey(playfabId);

    public void RemovePlayerInvited(string playfabId)
    {
        if (_invited.Remove(playfabId, out var note))
            note.Dispose();
    }

    public void Clear() => _invited.Clear();
}
