/*
 * Stages the window in which a city is bought, over a started match with one person in it. The
 * showcases differ only in what they pass to Open, which sets money, laps and ownership first and
 * builds the turn config afterwards, so that the window opens on the finished state. The callback
 * given to the window ignores the decision.
 */
using Mercavia.Engine;
using Mercavia.Tests.GameView;

namespace Mercavia.Gallery;

/// <summary>Windows in which a player spends money, as he gets them on his turn.</summary>
static class BuyShows
{
    static WatchedMatch Open(SceneObject root, int cell, int level, uint money, bool isFirstLap, CellSkin theme = CellSkin.Classic)
    {
        root.Get<Canvas>()!.Order = -1;
        var match = new WatchedMatch(root.World, theme).WithPerson().WithWindows().Start();
        var (board, player) = (match.Board, match.Board.PlayersHolder.SelfPlayer!);
        player.PlayerInventory.Money = money;
        if (!isFirstLap)
            player.IncrementLaps();
        // Level -1 leaves the cell as the match set it up; 0 or more hands it to the player, so
        // cell 22 at level 1 is offered to its own owner.
        if (level >= 0)
            board.SetCellLevelAndOwner(cell, level, player);
        var config = new BuyCityTurnConfig(board, board.Map.GetCellById(cell)!, player, player);
        match.Windows.ShowWindow(LogicAtomWindowGameplay.WndGamePlayBuyCity, config, (int _, bool _) => { });
        return match;
    }

    [Showcase("ingame-buy-city")]
    static void Free(SceneObject root) => Open(root, 6, -1, 900_000, isFirstLap: false);

    /// <summary>He has just come back, and reads beside the window what has changed meanwhile.</summary>
    [Showcase("ingame-buy-city-back", At = [6])]
    static void Back(SceneObject root) => Open(root, 6, -1, 900_000, isFirstLap: false).View.Welcome("−190 000, +Paris, −Lima");

    [Showcase("ingame-buy-city-owned")]
    static void Owned(SceneObject root) => Open(root, 22, 1, 400_000, isFirstLap: false);

    [Showcase("ingame-buy-city-first")]
    static void FirstLap(SceneObject root) => Open(root, 14, -1, 5_000_000, isFirstLap: true);
}
