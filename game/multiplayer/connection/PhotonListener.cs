using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Notes in the log what the realtime service tells of the line and of who comes and goes: by it support finds what went wrong.</summary>
sealed class PhotonListener
{
    readonly Log _log;

    // Whoever plays alone for hours is tried to be connected all the time. One note says so.
    bool _isUnreachable;

    public PhotonListener(RoomClient client, Log log)
    {
        _log = log;
        client.StateChanged += OnStateChanged;
        client.ConnectedToMaster += () => Note("OnConnectedToMaster");
        client.LobbyJoined += () => Note("OnJoinedLobby");
        client.MasterSwitched += _ => Note("OnMasterClientSwitched");
        client.MemberEntered += member =>
        {
            Note("OnPhotonPlayerConnected");
            OnActivityChanged(member);
        };
        client.MemberLeft += member =>
        {
            Note("OnPhotonPlayerDisconnected");
            OnActivityChanged(member);
        };
        client.Disconnected += OnDisconnected;
    }

    void OnStateChanged(RoomClientState state)
    {
        _isUnreachable &= state != RoomClientState.OnMaster;
        if (!_isUnreachable)
            _log.Info($"{"Photon".Highlight("cyan", true)} state changed: {state}");
    }

    void OnDisconnected(DisconnectCause cause)
    {
        if (cause != DisconnectCause.ConnectFailed)
            Note($"OnDisconnectedFromPhoton. DisconnectCause: {cause}");
        else if (!_isUnreachable)
        {
            Note($"OnFailedToConnectToPhoton. DisconnectCause: {cause}");
            _log.Error($"FailedToConnectToPhoton cause:{cause}");
            _isUnreachable = true;
        }
    }

    void OnActivityChanged(RoomMember member)
    {
        Note($"OnPhotonPlayerActivityChanged. Player id: {member.Number}");
        _log.Info($"RejoiningPlayer Updated: {member.UserId} isInactive: {member.IsInactive}");
    }

    static void Note(string callback) => PhotonLogger.Log<PhotonListener>("PhotonDisconnection handler => " + callback);
}
