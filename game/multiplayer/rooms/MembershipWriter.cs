using Mercavia.Services;

namespace Mercavia;

/// <summary>Keeps true what the table of a lobby says of its players: each writes of himself. Who vanishes is taken out by the service.</summary>
sealed class MembershipWriter(IContext context, RoomClient client) : Entity(context)
{
    /// <summary>Seconds in which his word is heard. Till then others may change the table as often as they like: who answers each time loses his line.</summary>
    const double Echo = 1;

    (string? Room, double At) _said;

    /// <summary>What the table says while this player is alone.</summary>
    public Dictionary<string, object?> Alone => Own.AddTo(new Dictionary<string, object?>());

    Membership Own => new(client.UserId, RoomManagement.Unwanted, MVPlatform.Current, Variables.IsCrossPlatformAllowed);

    /// <summary>Call it whenever the table changes: of two who come at the same moment one is overwritten, and writes again.</summary>
    public void Enter(Room room)
    {
        if (room.CurrentRoomState >= RoomState.ConfirmStart || Membership.Holds(room.Properties, client.UserId))
            return;
        double now = World.Clock.RealTime;
        if (_said.Room == room.Id && now < _said.At + Echo)
            return;
        _said = (room.Id, now);
        Note("AddConnectedPlatform");
        client.SetProperties(Own.AddTo(room.Properties));
    }

    public void Leave(JoinedRoom room)
    {
        if (!Membership.Holds(room.Properties, client.UserId))
            return;
        _said = default;
        Note("RemoveConnectedPlatform");
        client.SetProperties(Own.TakeFrom(room.Properties));
    }

    void Note(string change) =>
        PhotonLogger.Log<RoomManagement>(
            $"{change}: {MVPlatform.Current}. CrossPlayAllowedPlatforms: {Variables.CrossPlayAllowedPlatforms}. IsCrossPlatformAllowed: {Variables.IsCrossPlatformAllowed}"
        );
}
