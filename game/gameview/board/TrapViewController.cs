using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Keeps traps secret: the board shows those of the player whose turn it is, and only when he is a human who plays here.
/// </summary>
public sealed class TrapViewController(ICoroutineManager coroutines, IBoardManager board, IMapView mapView)
{
    /// <summary>Seconds into a turn, so that players of one device can change seats.</summary>
    const double ShowTrapsDelay = 2;

    readonly List<Cell> _cells = [];
    Player? _visibleTrapsPlayer;
    Routine? _currentShowTraps;

    public static bool CanShowTrapsForPlayer(Player? player) => player is { IsLocalPerson: true };

    /// <summary>Listens to the cells of the current map. Call it again for another one.</summary>
    public void Initialize()
    {
        Forget();
        foreach (var cell in board.Map.GetAllCells())
        {
            cell.HasTrapChanged += OnCellHasTrapChanged;
            _cells.Add(cell);
        }
    }

    public void SwitchViewToPlayer(Player? player)
    {
        if (player == _visibleTrapsPlayer)
            return;
        SetVisible(_visibleTrapsPlayer, false);
        coroutines.StopCoroutine(_currentShowTraps);
        _visibleTrapsPlayer = player;
        _currentShowTraps = coroutines.StartCoroutine(ShowLater(player));
    }

    public void Destroy()
    {
        coroutines.StopCoroutine(_currentShowTraps);
        Forget();
    }

    IEnumerator ShowLater(Player? player)
    {
        yield return Wait.Seconds(ShowTrapsDelay);
        if (CanShowTrapsForPlayer(player))
            SetVisible(player, true);
    }

    void SetVisible(Player? player, bool isVisible)
    {
        if (player == null)
            return;
        foreach (var cell in board.Map.GetCellsByCondition(cell => cell.HasTrapWithOwner(player)))
            mapView.GetCellViewById(cell.Id).SetTrapVisible(isVisible);
    }

    void OnCellHasTrapChanged(Cell cell, bool hasTrap, CardData card)
    {
        // Where others lay their traps must not be seen, so their card plays where they stand.
        var active = board.CurrentActivePlayer;
        // Nor where one was that makes way for another.
        if (hasTrap || active.CurrentCellId == cell.Id)
            board.Events.ShowCardEffect(card, CanShowTrapsForPlayer(active) ? cell.Id : active.CurrentCellId);
        mapView
            .GetCellViewById(cell.Id)
            .SetTrapVisible(hasTrap && CanShowTrapsForPlayer(_visibleTrapsPlayer) && cell.HasTrapWithOwner(_visibleTrapsPlayer!));
    }

    void Forget()
    {
        _cells.ForEach(cell => cell.HasTrapChanged -= OnCellHasTrapChanged);
        _cells.Clear();
    }
}
