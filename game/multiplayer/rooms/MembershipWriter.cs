using Mercavia.Services;

namespace Mercavia;

/// <summary>Keeps true what the table of a lobby says of its players: each writes of himself, and the master of those who vanished.</summary>
sealed class MembershipWriter(IContext context, RoomClient client) : Entity(context)
{
    /// <summary>What the table says while this player is alone.</summary>
    public Dictionary<string, object?> Alone => Own.AddTo(new Dictionary<string, object?>());

    Membership Own => new(client.UserId, RoomManagement.Unwanted, MVPlatform.Current, Variables.IsCrossPlatformAllowed);

    /// <summary>Call it whenever the table changes: of two who come at the same moment one is overwritten, and writes again.</summary>
    public void Enter(Room room)
    {
        if (room.CurrentRoomState >= RoomState.ConfirmStart || Membership.Holds(room.Properties, client.UserId))
            return;
        Note("AddConnectedPlatform");
        client.SetProperties(Own.AddTo(room.Properties));
    }

    public void Leave(JoinedRoom room)
    {
        if (!Membership.Holds(room.Properties, client.UserId))
            return;
        Note("RemoveConnectedPlatform");
        client.SetProperties(Own.TakeFrom(room.Properties));
    }

    /// <summary>For the master.</summary>
    public void Forget(Room room, string userId)
    {
        // Whatever others wrote, and left behind, would keep everybody away.
        if (room.PlayerCount == 1 && room.CurrentRoomState < RoomState.ConfirmStart)
            client.SetProperties(Alone);
        // He vanished without taking himself out.
        else if (Membership.Holds(room.Properties, userId))
            client.SetProperties(Membership.Forget(room.Properties, userId));
    }

    void Note(string change) =>
        PhotonLogger.Log<RoomManagement>(
            $"{change}: {MVPlatform.Current}. CrossPlayAllowedPlatforms: {Variables.CrossPlayAllowedPlatforms}. IsCrossPlatformAllowed: {Variables.IsCrossPlatformAllowed}"
        );
}
