/*
 * Stages whole matches and brings them to the moment that a picture needs. Open builds the match,
 * sets its mode and starts it with a callback that hands out cells and then runs the caller's
 * change. Turn goes its own way, because it needs its own account, rivals and fortunes before the
 * start. Scenes that go on after the start queue their steps on the world's tweens, so the rests
 * there and the times in At depend on each other.
 */
using Mercavia.Engine;
using Mercavia.Tests.GameView;

namespace Mercavia.Gallery;

/// <summary>Tables of all sizes, as their players see them in the middle of a match.</summary>
static class TableShows
{
    /// <summary>
    /// The change runs at the end of the start callback, so it finds the cells already owned and
    /// can overrule them.
    /// </summary>
    static void Open(SceneObject root, int players, int persons = 1, bool isTeam = false, Action<WatchedMatch>? change = null)
    {
        root.Get<Canvas>()!.Order = -1;
        var match = new WatchedMatch(root.World, CellSkin.Classic, players).WithPerson(persons).WithWindows();
        // The mode is set before StartLate, so the match starts with it.
        match.Room.GameModeSettings.ModeTwoWithTwo = isTeam;
        match.StartLate(() =>
        {
            // Cells whose id divides by 4 stay free, and the others go round by remainder. With
            // two players cell 6 goes to Players[0], cell 7 to Players[1], and cell 8 to nobody.
            foreach (var cell in match.Board.Map.GetAllCells().Where(cell => cell.Building != null && cell.Id % 4 != 0))
                match.Board.SetCellLevelAndOwner(cell.Id, 0, match.Board.PlayersHolder.Players[cell.Id % players]);
            change?.Invoke(match);
        });
    }

    /// <summary>One's own turn, with rivals at other machines. Drawn with --size 1280x720, it's the picture at the head of README.md.</summary>
    [Showcase("ingame-table-turn", At = [7])]
    static void Turn(SceneObject root)
    {
        root.Get<Canvas>()!.Order = -1;
        var match = new WatchedMatch(root.World, CellSkin.Classic, seed: 2).WithPerson();
        // The account is registered before WithWindows, so it is there when the windows are made.
        match.View.Context.AddSingle<IGadgetAccount>(static () => new Account());
        var board = match.WithWindows().Board;
        // Seats 1 and 2 lose their bot flag before the match starts, which makes them people at
        // other machines. The other seats keep what the match gave them.
        foreach (int rival in (int[])[1, 2])
        {
            var seat = match.Room.RoomPlayersSettings.GetRoomPlayerInfo(rival)!;
            (seat.IsBot, seat.OwnerId) = (false, "");
        }
        (int Place, uint Money, (int Cell, int Level)[] Cities)[] fortunes =
        [
            (2, 873_000, [(1, 4), (17, 3), (18, 2), (28, 1)]),
            (21, 642_000, [(7, 1), (13, 4), (23, 2)]),
            (14, 1_208_000, [(9, 3), (10, 2), (11, 0), (29, 2)]),
            (26, 415_000, [(15, 3), (20, 0), (22, 1), (27, 0)]),
        ];
        match.StartLate(() =>
        {
            foreach (var (player, (place, money, cities)) in board.PlayersHolder.Players.Zip(fortunes))
            {
                (player.CurrentCellId, player.PlayerInventory.Money) = (place, money);
                foreach (var (cell, level) in cities)
                    board.SetCellLevelAndOwner(cell, level, player);
            }
        });
        // The turn begins after the rest, not in the start callback, so places, money and cities
        // are set by then.
        match
            .World.Tweens.Sequence(board)
            .Rest(3)
            .Call(() =>
            {
                var self = board.PlayersHolder.SelfPlayer!;
                board.TimeProgress.Start(TimeSpan.FromMinutes(38));
                board.BoardPlayers.SetActivePlayer(self);
                self.AwakePlayer();
                // The command is given the cell on which the player already stands, as set from
                // his row above, and waits for the next tick.
                board.BoardCommandsFacade.ExecuteOnNextTick(new ThrowDiceTurnCommand(board, board.Map.GetCellById(self.CurrentCellId)!));
            });
    }

    /// <summary>Some boosters, and gold for more.</summary>
    sealed class Account : IGadgetAccount
    {
        /// <summary>
        /// Gold and counts are constants here, so there is nothing to tell and subscribers aren't
        /// kept.
        /// </summary>
        public event Action? Changed
        {
            add { }
            remove { }
        }

        public int Gold => 340;

        public void Refresh() { }

        /// <summary>
        /// One booster has run out and the others are there twice, so the scene has both cases.
        /// </summary>
        public int GetCount(GadgetID item) => item == GadgetID.Double ? 0 : 2;

        /// <summary>
        /// Agrees without lowering a count, so GetCount gives the same number afterwards.
        /// </summary>
        public bool TryTake(GadgetID item) => true;

        public int? GetPrice(GadgetID item) => 12;
    }

    /// <summary>Where throws lead, behind the tray in which they are kept or thrown again.</summary>
    [Showcase("ingame-table-sums", At = [5])]
    static void Sums(SceneObject root) => Open(root, 4, change: match => match
                .World.Tweens.Sequence(match.Board)
                .Rest(4)
                .Call(() =>
                {
                    // Each cell gets the same 12, whatever its distance from a player.
                    foreach (int id in match.View.MapView.CellsViewIds)
                        match.View.MapView.GetCellViewById(id).ShowDiceNumber(12);
                    // The tray gets a canvas of its own in the match's world, apart from the root
                    // canvas that Open has put at order -1.
                    DiceShows.Offer(DiceShows.Add(new Template("Tray", static root => root.Add<Canvas>()).Instantiate(match.World)));
                }));

    /// <summary>Somebody speaks in each of the far corners, between which the clock and the players' things lie.</summary>
    [Showcase("ingame-table-speech", At = [7, 11, 15])]
    static void Speech(SceneObject root) => Open(root, 4, change: match =>
        {
            var (board, view) = (match.Board, match.View);
            var speaker = board.PlayersHolder.Players[1];
            var corners = match.World.Tweens.Sequence(board).Rest(3);
            // The calls come after rests of 3, 7 and 11 in all, and the pictures at 7, 11 and 15.
            // Whoever changes a rest or adds a corner has to change At as well.
            foreach (var type in (CellType[])[CellType.Tournament, CellType.TravelNextTurn, CellType.Island])
                corners
                    .Call(() =>
                    {
                        // Announces a move from the first cell to the corner. The player's
                        // CurrentCellId isn't set here.
                        board.Events.InformPlayerTeleported(speaker, board.Map.GetAllCells()[0], board.Map.GetCell(type)!);
                        // The bubble waits for the view to have shown the move, so that it belongs
                        // to the corner and not to the way there.
                        view.WhenShown(() =>
                            view.HintsManager.ShowBubble(speaker, view.GetText(LocalesTypes.Feedback_SelectCityFor_Tournament))
                        );
                    })
                    .Rest(4);
        });

    [Showcase("ingame-table-two", At = [5])]
    static void Two(SceneObject root) => Open(root, 2);

    /// <summary>Two people before one screen, and a bot.</summary>
    [Showcase("ingame-table-three", At = [5])]
    static void Three(SceneObject root) => Open(root, 3, persons: 2);

    [Showcase("ingame-table-teams", At = [5])]
    static void Teams(SceneObject root) => Open(root, 4, isTeam: true);

    /// <summary>The others have lost the line. Bots play for them, and the cup waits for whoever is still there.</summary>
    [Showcase("ingame-table-alone", At = [5])]
    static void Alone(SceneObject root) => Open(root, 4, persons: 4, change: match => match
                .World.Tweens.Sequence(match.Board)
                .Rest(1)
                .Call(() =>
                {
                    // Skips Players[0], who stays as the one still there. The three others are
                    // people until then, as persons is 4.
                    foreach (var other in match.Board.PlayersHolder.Players.Skip(1))
                        other.PlayerState = PlayerState.Disconnected;
                }));
}
