using Mercavia.Engine;

namespace Mercavia;

/// <summary>Keeps who owns what, for all that shows it beside the board.</summary>
public sealed class PlayersOwnshipsTracker : IDisposable
{
    readonly Map _map;
    readonly Dictionary<Player, List<Cell>> _cells = [];

    public PlayersOwnshipsTracker(Map map)
    {
        _map = map;
        World.Current?.Log.Info($"PlayersOwnshipsTracker::ctor lm.Cells.Len:{map.GetAllCells().Count}");
        foreach (var cell in map.GetAllCells())
        {
            if (cell.GetOwner() is { } owner)
                CellsOf(owner).Add(cell);
            cell.OwnerChanged += OnOwnerChanged;
        }
    }

    /// <summary>A player has other cells than before, in the order in which he got them.</summary>
    public event Action<Player, IReadOnlyList<Cell>>? PlayerOwnshipChanged;

    /// <summary>The former owner, the new one, and the cell.</summary>
    public event Action<Player?, Player?, Cell>? CellOwnshipChanged;

    public IReadOnlyList<Cell> GetCells(Player player) => CellsOf(player);

    public void Dispose()
    {
        foreach (var cell in _map.GetAllCells())
            cell.OwnerChanged -= OnOwnerChanged;
    }

    void OnOwnerChanged(Cell cell, Player? owner, Player? before)
    {
        if (owner == before)
            return;
        if (before != null && CellsOf(before).Remove(cell))
            PlayerOwnshipChanged?.Invoke(before, CellsOf(before));
        if (owner != null)
        {
            CellsOf(owner).Add(cell);
            PlayerOwnshipChanged?.Invoke(owner, CellsOf(owner));
        }
        CellOwnshipChanged?.Invoke(before, owner, cell);
    }

    List<Cell> CellsOf(Player player) => _cells.TryGetValue(player, out var cells) ? cells : _cells[player] = [];
}
