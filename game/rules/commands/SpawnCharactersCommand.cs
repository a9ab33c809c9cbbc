namespace Mercavia;

/// <summary>Puts every pawn on its cell.</summary>
/// <param name="doTrack">Waits until the view shows them all there.</param>
/// <param name="playersStartPositions">Cells by the ids of players. Who has none begins on the start.</param>
public sealed class SpawnCharactersCommand(
    IBoardManager board,
    bool doTrack,
    IReadOnlyDictionary<string, int>? playersStartPositions = null
) : GameplayCommand(board)
{
    int _waiting;

    protected override void OnExecute(object?[] args)
    {
        var players = BoardManager.PlayersHolder.Players;
        _waiting = players.Count;
        if (doTrack)
            Events.PlayerSetupInCell += OnPlayerSetupInCell;
        int start = BoardManager.Map.GetCell(CellType.Start)?.Id ?? 0;
        foreach (var player in players)
        {
            player.CurrentCellId = playersStartPositions?.GetValueOrDefault(player.Id, start) ?? start;
            Events.SetupPlayerToField(player);
            Events.SetupPlayerToCell(player, player.CurrentCellId);
        }
        if (!doTrack)
            Complete();
    }

    void OnPlayerSetupInCell(Player player)
    {
        if (--_waiting > 0)
            return;
        Events.PlayerSetupInCell -= OnPlayerSetupInCell;
        Complete();
    }
}
