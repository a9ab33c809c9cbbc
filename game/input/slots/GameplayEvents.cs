using System.Collections;

namespace Mercavia;

/// <summary>Tells those who share out the pads what happens to rooms and matches.</summary>
public sealed class GameplayEvents
{
    readonly IContext _context;

    public GameplayEvents(IContext context)
    {
        _context = context;
        context.Get<ICoroutineManager>()!.StartCoroutine(LateInit());
    }

    /// <summary>A match has its players.</summary>
    public event Action<IReadOnlyList<Player>>? GameplayCreated;

    public event Action? GameplayReleased;

    public event Action<Player>? ActivePlayerChanged;

    /// <summary>Somebody has won: it's nobody's turn any more.</summary>
    public event Action? GameEnded;

    public event Action<IRoomSettings>? RoomWasBeenCreated;

    /// <summary>Somebody wants the platform's own window for pads.</summary>
    public event Action? NativeInputSettingsRequested;

    public void RequestNativeInputSettings() => NativeInputSettingsRequested?.Invoke();

    /// <summary>Matches are registered after the input.</summary>
    IEnumerator LateInit()
    {
        yield return null;
        if (_context.Get<StartupManager>() is not { } startup)
            yield break;
        startup.RoomWasBeenCreated += () => RoomWasBeenCreated?.Invoke(startup.CurrentRoomSettings!);
        startup.GameplayCreated += () => Follow(startup.GamePlayManager!);
    }

    void Follow(GameplayManager match)
    {
        match.BoardManagerCreated += () => Follow(match.BoardManager);
        match.Released += () => GameplayReleased?.Invoke();
    }

    /// <summary>Tells of a board as it is played, also one that no lobby made.</summary>
    public void Follow(BoardManagerBase board)
    {
        bool isTold = false;
        board.Events.ActivePlayerChanged += (player, _, _) =>
        {
            if (!isTold)
                Tell(board.PlayersHolder.Players);
            isTold = true;
            ActivePlayerChanged?.Invoke(player);
        };
        board.Events.GameEnded += _ => GameEnded?.Invoke();
    }

    void Tell(IReadOnlyList<Player> players)
    {
        _context.World.Log.Info($"Players ({players.Count}):" + string.Concat(players.Select(Describe)));
        GameplayCreated?.Invoke(players);

        static string Describe(Player player) =>
            $"\n player {player}. color: {player.Color}. slot:{player.NetPlayer.SlotIndex}. id: {player.Id}. "
            + $"GameServiceId: {player.NetPlayer.RoomInfo?.GameServiceId}. isBot: {player.IsBot}. state: {player.PlayerState}.";
    }
}
