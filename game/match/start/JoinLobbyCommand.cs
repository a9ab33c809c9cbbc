using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Brings the player to where rooms are listed; from there he can join one.</summary>
public sealed class JoinLobbyCommand(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args) => CoroutineManager.StartCoroutine(Run());

    IEnumerator Run()
    {
        if (!RealtimeMultiplayerBackend.IsInsideLobby)
        {
            RealtimeMultiplayerBackend.JoinLobby();
            // He may still be on his way out of a room.
            yield return Wait.Until(() => RealtimeMultiplayerBackend.IsInsideLobby || !RealtimeMultiplayerBackend.IsConnected);
        }
        Complete();
    }
}
