using Mercavia.Engine;
using Mercavia.Tests.GameView;

namespace Mercavia.Gallery;

/// <summary>The windows in which a player decides, over a match in which somebody owns something.</summary>
static class DecisionShows
{
    static WatchedMatch Open(SceneObject root, CellSkin theme = CellSkin.Classic, Action<WatchedMatch, Player, Player>? change = null)
    {
        root.Get<Canvas>()!.Order = -1;
        var match = new WatchedMatch(root.World, theme).WithPerson().WithWindows().Start();
        var board = match.Board;
        var (me, other) = (board.PlayersHolder.SelfPlayer!, board.PlayersHolder.Players[1]);
        me.IncrementLaps();
        foreach (var cell in board.Map.GetAllCells().Where(cell => cell.Building != null))
            if (cell.Id % 3 != 0)
                board.SetCellLevelAndOwner(
                    cell.Id,
                    cell.CellData.CellType == CellType.City ? cell.Id % 4 : 0,
                    cell.Id % 2 == 0 ? me : other
                );
        change?.Invoke(match, me, other);
        return match;
    }

    static Cell City(WatchedMatch match, Player owner) =>
        match.Board.Map.GetAllCells().Last(cell => cell.CellData.CellType == CellType.City && cell.GetOwner() == owner);

    static void Show(WatchedMatch match, LogicAtomWindowGameplay id, params object?[] args) =>
        // Once the board has been laid out.
        match.World.Tweens.Sequence(match.Board).Rest(4).Call(() => match.Windows.ShowWindow(id, args));

    [Showcase("ingame-buy-hotel", At = [5])]
    static void BuyHotel(SceneObject root) =>
        Open(root, change: (match, me, _) =>
            Show(match, LogicAtomWindowGameplay.WndBuyHotel, new BuyHotelTurnConfig(match.Board, me, City(match, me)))
        );

    [Showcase("ingame-buy-resort", At = [5])]
    static void BuyResort(SceneObject root) => BuyResort(root, CellSkin.Classic);

    [Showcase("ingame-buy-obelisk", At = [5])]
    static void BuyObelisk(SceneObject root) => BuyResort(root, CellSkin.Fantasy);

    static void BuyResort(SceneObject root, CellSkin theme) =>
        Open(root, theme, (match, me, _) =>
            Show(
                match,
                LogicAtomWindowGameplay.WndBuyResort,
                new BuyResortTurnConfig(
                    match.Board,
                    me,
                    match.Board.Map.GetAllCells().First(cell => cell.CellData.CellType.IsNotUpgradableBuildingCell()),
                    1
                )
            )
        );

    [Showcase("ingame-buy-out", At = [5])]
    static void BuyOut(SceneObject root) =>
        Open(root, change: (match, me, other) =>
            Show(match, LogicAtomWindowGameplay.WndBuyout, new RepurchaseTurnConfig(match.Board, me, City(match, other)))
        );

    [Showcase("ingame-pick-cell", At = [5])]
    static void PickCell(SceneObject root) =>
        Open(root, change: (match, me, _) =>
            Show(
                match,
                LogicAtomWindowGameplay.WndSelectCell,
                CellSelectorInitData.Positive(
                    [.. match.Board.Map.GetAllCells().Where(cell => cell.GetOwner() == me).Select(cell => cell.Id)],
                    true,
                    match.View.GetText(LocalesTypes.Tournament_Header),
                    new CellSelectorInitData.LineInfo(match.View.GetText(LocalesTypes.Tournament_Line1)),
                    new CellSelectorInitData.LineInfo(match.View.GetText(LocalesTypes.Tournament_Line2), 50_000)
                )
            )
        );

    [Showcase("ingame-sell", At = [5])]
    static void Sell(SceneObject root) => Open(root, change: (match, me, _) =>
        {
            me.PlayerInventory.Money = 84_000;
            var taps = new Notifier<IReadOnlyList<int>>();
            var config = new PayTurnConfig(match.Board, me, 400_000);
            Show(match, LogicAtomWindowGameplay.WndSellCell, config, (PayTurnDecision _, bool _) => { }, taps);
            match.World.Tweens.Sequence(taps).Rest(4.2f).Call(() => taps.Notify([config.CellIds[0]]));
        });

    [Showcase("ingame-choose-player", At = [5])]
    static void ChoosePlayer(SceneObject root) =>
        Open(root, change: (match, _, _) =>
            Show(
                match,
                LogicAtomWindowGameplay.WndGameSelectPlayerForRoyalGift,
                new PlayerSelector([.. match.Board.PlayersHolder.Players.Skip(1).Select(player => player.Id)])
            )
        );

    [Showcase("ingame-escape", At = [5])]
    static void Escape(SceneObject root) =>
        Open(root, change: (match, me, _) => Show(match, LogicAtomWindowGameplay.WndIslandEscape, me, 50_000u));

    [Showcase("ingame-escape-travel", At = [5])]
    static void Travel(SceneObject root) =>
        Open(root, CellSkin.Wonderland, (match, me, _) => Show(match, LogicAtomWindowGameplay.WndWonderlandTravelEscape, me, 50_000u));

    [Showcase("ingame-info-city", At = [5])]
    static void InfoCity(SceneObject root) =>
        Open(root, change: (match, _, other) => Show(match, LogicAtomWindowGameplay.WndInfoCity, City(match, other)));

    [Showcase("ingame-info-resort", At = [5])]
    static void InfoResort(SceneObject root) =>
        Open(root, change: (match, _, _) =>
            Show(
                match,
                LogicAtomWindowGameplay.WndInfoResort,
                match.Board.Map.GetAllCells().First(cell => cell.CellData.CellType.IsNotUpgradableBuildingCell())
            )
        );

    [Showcase("ingame-info-special", At = [5])]
    static void InfoSpecial(SceneObject root) =>
        Open(root, change: (match, _, _) =>
            Show(
                match,
                LogicAtomWindowGameplay.WndSpecialCellInfo,
                match.Board.Map.GetAllCells().First(cell => cell.CellData.CellType == CellType.Island)
            )
        );
}
