/*
 * Stages windows for buying, selling, choosing, escaping and reading about cells, over a board
 * already divided between two players. A showcase gives Open a callback, which Open runs after
 * handing out the buildings; there the showcase adjusts money, owners or position, builds the
 * window's data and calls Show. Show waits for a rest of 4 on a tween sequence before the window
 * opens, and the usual At value of 5 comes after that. The cell and strategy selectors, and the
 * tour of special cells, build their own sequences instead.
 */
using Mercavia.Engine;
using Mercavia.Tests.GameView;
using Mercavia.Tests.MapEditor;

namespace Mercavia.Gallery;

/// <summary>The windows in which a player decides, over a match in which somebody owns something.</summary>
static class DecisionShows
{
    /// <summary>
    /// The map comes from `make`, called with the world before the match is constructed; without it
    /// the match gets null for its map. `change` receives the match, the self player and his rival,
    /// and runs last, so it can override anything the loop has handed out. Work that depends on
    /// owned cells belongs in `change`, not after the call to Open.
    /// </summary>
    static WatchedMatch Open(
        SceneObject root,
        CellSkin theme = CellSkin.Classic,
        Action<WatchedMatch, Player, Player>? change = null,
        Func<World, UserMapData>? make = null
    )
    {
        root.Get<Canvas>()!.Order = -1;
        var match = new WatchedMatch(root.World, theme, made: make?.Invoke(root.World)).WithPerson().WithWindows();
        var board = match.Board;
        match.StartLate(() =>
        {
            // The rival is taken by index, which relies on the self player not sitting at index 1;
            // otherwise both names would stand for the same player.
            var (me, other) = (board.PlayersHolder.SelfPlayer!, board.PlayersHolder.Players[1]);
            me.IncrementLaps();
            // Buildings whose id divides by 3 keep the state they had. Of the others, even ids go
            // to the self player and odd ones to the rival, and a city gets its id modulo 4 as
            // level. City 14 thus becomes his at level 2, city 7 the rival's at level 3, and city
            // 9 is left alone. Buildings other than cities get level 0.
            foreach (var cell in board.Map.GetAllCells().Where(cell => cell.Building != null))
                if (cell.Id % 3 != 0)
                    board.SetCellLevelAndOwner(
                        cell.Id,
                        cell.CellData.CellType == CellType.City ? cell.Id % 4 : 0,
                        cell.Id % 2 == 0 ? me : other
                    );
            change?.Invoke(match, me, other);
        });
        return match;
    }

    /// <summary>
    /// Throws if the map has no cell of that type, so the type must suit the theme: AliceRoom is
    /// asked for with Wonderland, RogueTrap with Fantasy.
    /// </summary>
    static Cell First(WatchedMatch match, CellType type) => match.Board.Map.GetAllCells().First(cell => cell.CellData.CellType == type);

    /// <summary>
    /// Relies on the owners handed out in Open, and throws if the player has no city. Taking the
    /// last match in map order gives the same city on each run.
    /// </summary>
    static Cell City(WatchedMatch match, Player owner) =>
        match.Board.Map.GetAllCells().Last(cell => cell.CellData.CellType == CellType.City && cell.GetOwner() == owner);

    /// <summary>
    /// The arguments are built by the caller at once, while the window opens only after the rest.
    /// Money, owners and position must therefore be set before a config is constructed for this
    /// call.
    /// </summary>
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

    /// <summary>
    /// Opens no window: what is seen is the board itself, with this map's buildings shared out by
    /// the loop in Open.
    /// </summary>
    [Showcase("ingame-resorts", At = [5])]
    static void Resorts(SceneObject root) => Open(root, make: static world => SampleMaps.Resorts(world));

    /// <summary>On a board that somebody has filled with them.</summary>
    [Showcase("ingame-buy-resorts", At = [5])]
    static void BuyResorts(SceneObject root) => BuyResort(root, CellSkin.Classic, 9, static world => SampleMaps.Resorts(world));

    /// <summary>
    /// The level goes into the config alone and leaves the cell on the board unchanged. The cell is
    /// the first one of a type that cannot be upgraded, so another theme or map is enough to offer
    /// a different building.
    /// </summary>
    static void BuyResort(SceneObject root, CellSkin theme, int level = 1, Func<World, UserMapData>? make = null) =>
        Open(
            root,
            theme,
            (match, me, _) =>
                Show(
                    match,
                    LogicAtomWindowGameplay.WndBuyResort,
                    new BuyResortTurnConfig(
                        match.Board,
                        me,
                        match.Board.Map.GetAllCells().First(cell => cell.CellData.CellType.IsNotUpgradableBuildingCell()),
                        level
                    )
                ),
            make
        );

    [Showcase("ingame-buy-out", At = [5])]
    static void BuyOut(SceneObject root) => Open(root, change: (match, me, other) =>
        {
            // Set before the config is built, over whatever money the match gave him. The city on
            // offer is the rival's, found through the ownership from Open.
            me.PlayerInventory.Money = 2_450_000;
            Show(match, LogicAtomWindowGameplay.WndBuyout, new RepurchaseTurnConfig(match.Board, me, City(match, other)));
        });

    /// <summary>
    /// The last lambda reaches the window as one more entry of `args`. Its parameter types have to
    /// be written out, because a conversion to object gives the compiler nothing to infer them
    /// from.
    /// </summary>
    [Showcase("ingame-buy-room", At = [5])]
    static void BuyRoom(SceneObject root) =>
        Open(root, CellSkin.Wonderland, (match, me, _) =>
            Show(
                match,
                LogicAtomWindowGameplay.WndGamePlayBuyAliceRoom,
                new BuyAliceRoomTurnConfig(match.Board, First(match, CellType.AliceRoom), me),
                (int _, bool _) => { }
            )
        );

    /// <summary>Only the floor below the top can be paid for, which leaves the top to cards.</summary>
    [Showcase("ingame-buy-room-top", At = [5])]
    static void BuyRoomBelowTop(SceneObject root) => Open(root, CellSkin.Wonderland, (match, me, _) =>
        {
            var room = First(match, CellType.AliceRoom);
            // Overrides what the loop in Open did with this room, so its level and owner here do
            // not depend on its id. Both this and the money must be in place before the config is
            // built.
            match.Board.SetCellLevelAndOwner(room.Id, 1, me);
            me.PlayerInventory.Money = 50_000;
            Show(
                match,
                LogicAtomWindowGameplay.WndGamePlayBuyAliceRoom,
                new BuyAliceRoomTurnConfig(match.Board, room, me),
                (int _, bool _) => { }
            );
        });

    /// <summary>A rival pays.</summary>
    [Showcase("ingame-buy-whim", At = [5])]
    static void BuyWhim(SceneObject root) =>
        Open(root, CellSkin.Wonderland, (match, me, other) =>
            Show(
                match,
                LogicAtomWindowGameplay.WndGamePlayBuyCity,
                new BuyCityTurnConfig(match.Board, match.Board.Map.GetCellById(28)!, me, other),
                (int _, bool _) => { }
            )
        );

    /// <summary>The pointer is on a city, and tells what the tournament would do there.</summary>
    [Showcase("ingame-pick-cell", At = [7])]
    static void PickCell(SceneObject root) => Open(root, change: (match, me, _) =>
        {
            // A strategy selector opens here instead of a window id, so Show cannot be used. The
            // pointer moves at 4 + 2 = 6, after the selector has started and before the At value
            // of 7. Its target is computed inside the callback, so it follows the camera and the
            // cell as they are at that moment.
            var world = match.World;
            world
                .Tweens.Sequence(match.Board)
                .Rest(4)
                .Call(() =>
                    new GuiTournamentStrategySelector(new StrategySeat(me, match.Board, match.View, TurnType.Tournament)).SelectStrategy(
                        new TournamentTurnConfig(match.Board, me, 50_000, 1),
                        (_, _) => { }
                    )
                )
                .Rest(2)
                .Call(() => world.Input.Mouse.MoveTo(world.Camera.ToScreen(match.View.MapView.GetCellViewById(14).Position)));
        });

    /// <summary>The Volcano has caught him for five turns, and he may lay a trap.</summary>
    [Showcase("ingame-pick-trap", At = [6])]
    static void PickTrap(SceneObject root) => Open(root, CellSkin.Fantasy, (match, me, _) =>
        {
            // He is put on the trap before the arrest, so that his position and his arrest agree
            // when the selector starts. Every cell of the map is then handed to the selector as a
            // candidate.
            me.CurrentCellId = First(match, CellType.RogueTrap).Id;
            match.Board.ArrestPlayer(me, 5);
            match
                .World.Tweens.Sequence(match.Board)
                .Rest(4)
                .Call(() =>
                    new GuiTrapStrategySelector(new StrategySeat(me, match.Board, match.View, TurnType.RogueTrap)).SelectStrategy(
                        new TrapTurnConfig(match.Board, match.Board.Map.GetAllCells()),
                        (_, _) => { }
                    )
                );
        });

    [Showcase("ingame-pick-confirm", At = [5])]
    static void Confirm(SceneObject root) => Open(root, CellSkin.Wonderland, (match, me, _) =>
        {
            // Looked up once, because the id, the name and the price in the question must all
            // speak of the same city.
            var city = City(match, me);
            var question = match.View.GetText(LocalesTypes.TeaParty_ConfirmCellDescription);
            Show(
                match,
                LogicAtomWindowGameplay.WndSelectCellConfirm,
                CellSelectorInitData.Positive(
                    [city.Id],
                    true,
                    match.View.GetText(LocalesTypes.TeaParty_Header),
                    new CellSelectorInitData.LineInfo(question, city.NameLocalizationKey, TeaPartyTurnConfig.GetPrice(city))
                )
            );
        });

    [Showcase("ingame-sell", At = [5])]
    static void Sell(SceneObject root) => Sell(root, debt: 400_000);

    /// <summary>Late in a match: nearly all is his, and high.</summary>
    [Showcase("ingame-sell-many", At = [5])]
    static void SellMany(SceneObject root) => Sell(root, 4_000_000, static (match, me) =>
        {
            // Runs after the loop in Open and replaces its division, including the ids that divide
            // by 3. Cities get levels from 1 to 4: id 14 gives 42 % 4 = 2 and so level 3, while id
            // 28 gives 84 % 4 = 0 and so level 1.
            foreach (var cell in match.Board.Map.GetAllCells().Where(cell => cell.Building != null))
                match.Board.SetCellLevelAndOwner(cell.Id, cell.CellData.CellType == CellType.City ? 1 + cell.Id * 3 % 4 : 0, me);
        });

    /// <summary>
    /// `give` comes first so that the config is built over all he owns. His 84 000 is below either
    /// debt; against 400 000 he lacks 316 000, which has to come from sales.
    /// </summary>
    static void Sell(SceneObject root, uint debt, Action<WatchedMatch, Player>? give = null) => Open(root, change: (match, me, other) =>
        {
            give?.Invoke(match, me);
            me.PlayerInventory.Money = 84_000;
            // The same notifier goes to the window and stays in reach here, which lets the
            // showcase play a tap on the board without any pointer input.
            var taps = new Notifier<IReadOnlyList<int>>();
            var config = new PayTurnConfig(match.Board, me, debt)
            {
                Creditor = other,
                Cause = new(PaymentReason.Rent, match.Board.Map.GetCellById(14)),
            };
            Show(match, LogicAtomWindowGameplay.WndSellCell, config, (PayTurnDecision _, bool _) => { }, taps);
            // The tap comes 0.2 after the window's rest of 4, so that the window is there to
            // receive it. It names the first id in the config, which therefore must hold at least
            // one cell.
            match.World.Tweens.Sequence(taps).Rest(4.2f).Call(() => taps.Notify([config.CellIds[0]]));
        });

    /// <summary>
    /// Leaves out the player at index 0 and offers up to `others` of those after him: with 2, the
    /// players at indexes 1 and 2. A shorter list gives fewer choices and does not fail.
    /// </summary>
    static void Choose(SceneObject root, LogicAtomWindowGameplay window, CellSkin theme = CellSkin.Wonderland, int others = 3) =>
        Open(root, theme, (match, _, _) =>
            Show(match, window, new PlayerSelector([.. match.Board.PlayersHolder.Players.Skip(1).Take(others).Select(player => player.Id)]))
        );

    [Showcase("ingame-choose-player", At = [5])]
    static void Gift(SceneObject root) => Choose(root, LogicAtomWindowGameplay.WndGameSelectPlayerForRoyalGift, CellSkin.Classic);

    [Showcase("ingame-choose-portal", At = [5])]
    static void Portal(SceneObject root) => Choose(root, LogicAtomWindowGameplay.WndGameSelectPlayerForWonderlandPortal);

    [Showcase("ingame-choose-report", At = [5])]
    static void Report(SceneObject root) => Choose(root, LogicAtomWindowGameplay.WndGameSelectPlayerForReportToQueen, others: 2);

    [Showcase("ingame-choose-revenge", At = [5])]
    static void Revenge(SceneObject root) => Choose(root, LogicAtomWindowGameplay.WndGameSelectPlayerForRoyalRevenge, others: 1);

    [Showcase("ingame-choose-pardon", At = [5])]
    static void Pardon(SceneObject root) => Choose(root, LogicAtomWindowGameplay.WndGameSelectPlayerForPardon);

    [Showcase("ingame-choose-croquet", At = [5])]
    static void Croquet(SceneObject root) => Choose(root, LogicAtomWindowGameplay.WndGameSelectPlayerForRoyalCroquet);

    /// <summary>
    /// The place must exist on the theme's board, or First throws. The remaining turns are assigned
    /// directly, without going through ArrestPlayer. The price needs its `u` suffix: it is boxed
    /// into `args`, and a plain literal would arrive as an int, which cannot be unboxed as a uint.
    /// </summary>
    static void Escape(SceneObject root, LogicAtomWindowGameplay window, CellSkin theme, CellType place) =>
        Open(root, theme, (match, me, _) =>
        {
            me.CurrentCellId = First(match, place).Id;
            me.RemainingTurnsArrested = 2;
            Show(match, window, me, 50_000u);
        });

    [Showcase("ingame-escape", At = [5])]
    static void Island(SceneObject root) => Escape(root, LogicAtomWindowGameplay.WndIslandEscape, CellSkin.Classic, CellType.Island);

    [Showcase("ingame-escape-volcano", At = [5])]
    static void Volcano(SceneObject root) => Escape(root, LogicAtomWindowGameplay.WndRogueTrapEscape, CellSkin.Fantasy, CellType.RogueTrap);

    /// <summary>
    /// Opens the same window id as the volcano; the theme and the cell under the player make the
    /// difference.
    /// </summary>
    [Showcase("ingame-escape-court", At = [5])]
    static void Court(SceneObject root) => Escape(root, LogicAtomWindowGameplay.WndRogueTrapEscape, CellSkin.Wonderland, CellType.Court);

    /// <summary>
    /// Does not go through Escape: the player is neither moved nor given turns under arrest, and
    /// the window gets just him and the price.
    /// </summary>
    [Showcase("ingame-escape-travel", At = [5])]
    static void Travel(SceneObject root) =>
        Open(root, CellSkin.Wonderland, (match, me, _) => Show(match, LogicAtomWindowGameplay.WndWonderlandTravelEscape, me, 50_000u));

    /// <summary>
    /// The cell's info names the window that suits it, so callers choose a cell and never a window
    /// id.
    /// </summary>
    static void Tell(WatchedMatch match, Cell cell)
    {
        var info = new CellInfo(cell);
        Show(match, info.Window, info);
    }

    [Showcase("ingame-info-city", At = [5])]
    static void InfoCity(SceneObject root) => Open(root, change: (match, _, other) => Tell(match, City(match, other)));

    /// <summary>Play goes on under it: the city is sold, grows, and has a visitor.</summary>
    [Showcase("ingame-info-later", At = [5, 12])]
    static void InfoLater(SceneObject root) => Open(root, change: (match, me, other) =>
        {
            var city = City(match, other);
            Tell(match, city);
            // This sequence starts together with the one in Show, so the changes come at 5, one
            // after the window opened at 4. The city is first freed with level -1 and no owner,
            // and then given to the self player at level 3, which makes two separate changes for
            // the open window to follow. The visit is announced as an event, with his current cell
            // as the starting point.
            match
                .World.Tweens.Sequence(match.Board)
                .Rest(5)
                .Call(() =>
                {
                    match.Board.SetCellLevelAndOwner(city.Id, -1, null);
                    match.Board.SetCellLevelAndOwner(city.Id, 3, me);
                    match.Board.Events.InformPlayerTeleported(me, match.Board.Map.GetCellById(me.CurrentCellId)!, city);
                });
        });

    [Showcase("ingame-info-room", At = [5])]
    static void InfoRoom(SceneObject root) =>
        Open(root, CellSkin.Wonderland, (match, _, _) => Tell(match, First(match, CellType.AliceRoom)));

    [Showcase("ingame-info-resort", At = [5])]
    static void InfoResort(SceneObject root) => InfoResort(root, CellSkin.Classic);

    [Showcase("ingame-info-obelisk", At = [5])]
    static void InfoObelisk(SceneObject root) => InfoResort(root, CellSkin.Fantasy);

    [Showcase("ingame-info-resorts", At = [5])]
    static void InfoResorts(SceneObject root) => InfoResort(root, CellSkin.Classic, static world => SampleMaps.Resorts(world));

    /// <summary>
    /// Picks its cell by the same rule as BuyResort, so for the same theme and map both showcases
    /// are about the same building.
    /// </summary>
    static void InfoResort(SceneObject root, CellSkin theme, Func<World, UserMapData>? make = null) =>
        Open(
            root,
            theme,
            (match, _, _) => Tell(match, match.Board.Map.GetAllCells().First(cell => cell.CellData.CellType.IsNotUpgradableBuildingCell())),
            make
        );

    [Showcase("ingame-info-special", At = [5, 7, 9, 11, 13])]
    static void InfoSpecial(SceneObject root) => InfoSpecial(root, CellSkin.Classic);

    [Showcase("ingame-info-special-fantasy", At = [5, 7, 9, 11, 13])]
    static void InfoFantasy(SceneObject root) => InfoSpecial(root, CellSkin.Fantasy);

    [Showcase("ingame-info-special-wonderland", At = [5, 7, 9, 11, 13])]
    static void InfoWonderland(SceneObject root) => InfoSpecial(root, CellSkin.Wonderland);

    /// <summary>What happens on each kind of special cell, one after another.</summary>
    static void InfoSpecial(SceneObject root, CellSkin theme) => Open(root, theme, (match, _, _) =>
        {
            // The loop extends this one sequence, so the kinds appear at 4, 6, 8, 10 and 12, each
            // 1 before an At value of the showcases. Each kind is represented by its first cell in
            // map order. A sixth kind would appear at 14, after the last At value of 13, so more
            // kinds need more At values.
            var tour = match.World.Tweens.Sequence(match.Board).Rest(4);
            foreach (
                var cell in match
                    .Board.Map.GetAllCells()
                    .Where(cell => cell.CellData.CellType.IsSpecial())
                    .DistinctBy(cell => cell.CellData.CellType)
            )
                tour.Call(() => match.View.Show(new CellInfo(cell))).Rest(2);
        });
}
