namespace Mercavia;

/// <summary>Brings the player to where rooms are listed; from there he can join one.</summary>
public sealed class JoinLobbyCommand(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        if (RealtimeMultiplayerBackend.IsInsideLobby || !RealtimeMultiplayerBackend.IsConnected)
        {
            Complete();
            return;
        }
        RealtimeMultiplayerBackend.Connected += OnConnected;
        RealtimeMultiplayerBackend.Disconnected += Complete;
        RealtimeMultiplayerBackend.JoinLobby();
    }

    protected override void OnComplete()
    {
        RealtimeMultiplayerBackend.Connected -= OnConnected;
        RealtimeMultiplayerBackend.Disconnected -= Complete;
    }

    void OnConnected(ConnectionStatus status) => Complete();
}
