using Mercavia.Services;

namespace Mercavia;

/// <summary>Sends what is decided on this device to all clients of the room. It counts when it comes back, here as everywhere.</summary>
public sealed class PlayerDecisionSender(
    IContext context,
    IRoomSettings room,
    GameplayMessaging messages,
    ModelModificationHistory history,
    int seed
) : Entity(context), IPlayerDecisionSender
{
    /// <summary>A decision couldn't be sent: this client isn't in the match any more.</summary>
    public event Action? ConnectionLost;

    public void ConfirmPlayerDecision(Player player, ITurnDecision decision)
    {
        if (player.Id.Length == 0)
            Lose("#decisions.sender Can't confirm player decision. Player id is empty");
        else if (room.RoomPlayersSettings.GetRoomPlayerInfo(player.Id) == null)
            Lose(
                "#decisions.sender Tried to send event for player "
                    + player.Id
                    + ", but this player doesn't exist in room properties, reconnect"
            );
        else
        {
            var entry = new SerializablePlayerDecisionContainer(history.Length, player.Id, decision, seed);
            Log.Info(
                $"#decisions.sender ConfirmPlayerDecision<{entry.DecisionType}> ({entry.Index}): player - {entry.PlayerID}. hash: {entry.Hash}. at: {decision.TimeStamp}"
            );
            if (!messages.SendEvent(MessageCode.PlayerDecision, PhotonSerializer.Serialize(entry), EventReceivers.All))
                Lose("#decisions.sender Could not send event. Trying to reconnect.");
        }
    }

    void Lose(string reason)
    {
        Log.Error(reason);
        ConnectionLost?.Invoke();
    }
}
