using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Makes a room for the player. Ends when he is in it; until then it tries again and again.</summary>
/// <param name="mode">Read anew with each try.</param>
/// <param name="name">Empty for a new one.</param>
public sealed class CreateRoomCommand(IContext context, GameModeSettings mode, int maxPlayers, string name = "") : Command(context)
{
    /// <summary>Seconds between two tries.</summary>
    const double Timeout = 1;

    readonly CancellationTokenSource _giveUp = new();
    Routine? _routine;

    /// <summary>The service has answered, and opened none.</summary>
    public bool IsRefused { get; private set; }

    protected override void OnExecute(object?[] args) => _routine = CoroutineManager.StartCoroutine(Run());

    protected override void OnDispose()
    {
        _routine?.Stop();
        _giveUp.Cancel();
    }

    IEnumerator Run()
    {
        while (true)
        {
            var creating = RoomManagement.CreateRoom(name, mode.ToTable(), maxPlayers, _giveUp.Token);
            yield return creating;
            if (creating.Result == null)
                break;
            PhotonLogger.Log<CreateRoomCommand>("CREATE ROOM FAILED . TRY AGAIN");
            if (RealtimeMultiplayerBackend.IsConnected)
            {
                IsRefused = true;
                yield return Wait.Seconds(Timeout);
                continue;
            }
            using var connecting = StartupManager.Connect(StartupManager.SelectedRegion);
            yield return Wait.Until(() => connecting.IsCompleted);
        }
        Complete();
    }
}
