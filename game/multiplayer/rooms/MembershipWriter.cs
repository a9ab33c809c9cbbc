using Mercavia.Services;

namespace Mercavia;

/// <summary>Keeps true what the table of a lobby says of its players: each writes of himself. Who vanishes is taken out by the service.</summary>
sealed class MembershipWriter(IContext context, RoomClient client) : Entity(context)
{
    /// <summary>What the table says while this player is alone.</summary>
    public Dictionary<string, object?> Alone => Own.AddTo(new Dictionary<string, object?>());

    Membership Own => new(client.UserId, RoomManagement.Unwanted, MVPlatform.Current, Variables.IsCrossPlatformAllowed);

    /// <summary>Call it whenever the table changes: of two who come at the same moment one is overwritten, and writes again.</summary>
    public void Enter(Room room)
    {
        if (!Membership.Holds(room.Properties, client.UserId))
            Tell(room);
    }

    /// <summary>Call it when he comes or is back, and whenever he wants to meet others: his line may have swallowed what he said last.</summary>
    public void Tell(Room room)
    {
        if (room.CurrentRoomState >= RoomState.ConfirmStart)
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

    void Note(string change) =>
        PhotonLogger.Log<RoomManagement>(
            $"{change}: {MVPlatform.Current}. CrossPlayAllowedPlatforms: {Variables.CrossPlayAllowedPlatforms}. IsCrossPlatformAllowed: {Variables.IsCrossPlatformAllowed}"
        );
}
