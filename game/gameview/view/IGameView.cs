namespace Mercavia;

/// <summary>A match on the screen, as its turns, its windows and the lesson see it.</summary>
public interface IGameView : IMatchView
{
    /// <summary>What lies on the board stands below it.</summary>
    IParent LocationParent { get; }

    IMapView MapView { get; }

    IDiceThrowManager DiceThrowManager { get; }

    /// <summary>The windows of this match.</summary>
    IUIManager<LogicAtomWindowGameplay> UIManager { get; }

    GameTurnTimer TurnTimer { get; }

    IGameViewConfig GameViewConfig { get; }

    ITimeline Timeline { get; }

    /// <summary>Opens a window when everything before it has been shown; the match must have it. No two information windows stay open.</summary>
    IWindow<LogicAtomWindowGameplay> Show(IWindowRequest<LogicAtomWindowGameplay> request);

    /// <summary>Follows the match from now on. Call it when its windows are registered.</summary>
    void SetBoardManagerEventsSource(BoardManagerEvents events);

    /// <summary>Opens what is always there: the players' panels, and what they have.</summary>
    void ShowGameUIAndInventory();

    /// <summary>Puts pawns where the match has them by now. Who is out of it has none.</summary>
    void ShowPlayersAfterReconnect(IEnumerable<Player> players);

    /// <summary>Shows cells as they are by now, without any ado.</summary>
    void ShowCellsAfterReconnect(IEnumerable<Cell> cells);

    /// <summary>Tells of every cell whether the pointer is on it, whenever the pointer moves. Null ends that.</summary>
    void SetMouseHandler(Action<ICellView, bool>? handler);

    /// <summary>The pawn of a player; null when he has none.</summary>
    ICharacterView? GetCharacterView(Player player);
}
