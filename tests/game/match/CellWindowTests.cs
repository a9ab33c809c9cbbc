/*
 * Checks how taps on the board and the closing of windows become decisions. `Open` prepares a
 * match in which every window the view is asked for is recorded as a `Window`, in the order of
 * opening, so the tests address them by index. A tap is simulated by `SetSelectedCells` on the
 * board's selector, an answer by `Window.Close` or by a callback found among the window's
 * arguments. Where the cell data has a `Begin`, it must be called before a tap counts.
 */
namespace Mercavia.Tests.Match;

/// <summary>How humans pick cells: they tap the board while a window tells them why.</summary>
public class CellWindowTests
{
    sealed class Window(LogicAtomWindowGameplay id, object?[] arguments) : ITurnWindow
    {
        /// <summary>
        /// Raised at most once for each subscription, see `Close`.
        /// </summary>
        public event Action<WindowResult>? Closed;

        public LogicAtomWindowGameplay Id { get; } = id;

        public object?[] Arguments => arguments;

        /// <summary>
        /// Works just for windows whose first argument is the cell data; others fail at the cast.
        /// </summary>
        public IReadOnlyList<int> CellIds => ((CellSelectorInitData)arguments[0]!).CellIds;

        public void Close(WindowResult result)
        {
            // The handlers are taken off before they are called, so closing the window again from
            // inside one of them, or later, doesn't give a second answer.
            var closed = Closed;
            Closed = null;
            closed?.Invoke(result);
        }
    }

    /// <summary>A match whose active player owns the cells 2 and 4, and an opponent 1 and 3. Tells the windows that open.</summary>
    static TestMatch Open(out Player player, out List<Window> windows)
    {
        var match = TestMatch.Open(out player, out var other, CellType.City, CellType.City, CellType.City, CellType.City);
        // A lambda can't capture out parameters, so both are copied to locals. `opened` is the
        // same list as `windows`, and the caller sees it grow.
        var (own, opened) = (player, windows = []);
        match.View.OpenWindow = (id, arguments) =>
        {
            opened.Add(new Window(id, arguments));
            return opened[^1];
        };
        match.Do(() =>
        {
            for (int cell = 1; cell <= 4; cell++)
                match.Board.SetCellLevelAndOwner(cell, 0, cell % 2 == 0 ? own : other);
        });
        return match;
    }

    /// <summary>Whether something happens though the player taps no cell.</summary>
    [Theory]
    [InlineData(CardType.ElectricityOutage, 3, false)]
    [InlineData(CardType.Earthquake, 3, false)]
    [InlineData(CardType.ForcedSale, 3, false)]
    [InlineData(CardType.UpgradeSelectedCity, 4, false)]
    [InlineData(CardType.Sabotage, 3, true)]
    [InlineData(CardType.Shield, 4, true)]
    [InlineData(CardType.RoyalGift, 4, true)]
    public void A_tap_decides_and_who_taps_nothing_gets_nothing_or_any(CardType card, int tapped, bool isForced)
    {
        // Plays the card in a fresh match and returns the cell of the first decision, where -1
        // means none. Each act needs its own match, since the first answer ends the question.
        int Play(Action<TestMatch, Window> act)
        {
            using var match = Open(out var player, out var windows);
            // Puts this client's own id on the active player's slot before his behaviour is
            // created, so that the match treats him as the one who sits here.
            var seat = new RoomPlayerInfo { Id = match.Room.MyPlayerId };
            match.Room.RoomPlayersSettings.SetPlayerProperties(player.NetPlayer.SlotIndex, seat);
            match.Do(() =>
            {
                player.PlayerBehaviour = new PlayerBehaviour(player, match.Board, match.View, match.Decisions, null);
                match.PlayCard(card);
            });
            match.RunUntil(() => windows.Count > 0);
            match.Do(() =>
            {
                // Until it's seen, a tap means something else.
                Assert.Empty(match.Decisions.Log);
                // The cell data isn't at the same place in the arguments of each window, so it's
                // looked up by its type.
                windows[0].Arguments.OfType<CellSelectorInitData>().Single().Begin!();
                act(match, windows[0]);
            });
            return ((ICelledTurnDecision)match.Decisions.Log[0].Decision!).CellId;
        }
        Assert.Equal(tapped, Play((match, _) => match.Board.CellsSelectorController.SetSelectedCells([tapped])));
        // Closing without a tap gives -1 for an outage, but some valid cell for sabotage.
        Assert.Equal(isForced, Play((_, window) => window.Close(WindowResult.Cancel)) != -1);
    }

    [Fact]
    public void The_tea_party_asks_twice_and_lets_the_player_go_back()
    {
        using var match = Open(out var player, out var windows);
        var cells = match.Board.CellsSelectorController;
        match.Do(() =>
        {
            var selector = new GuiTeaPartyStrategySelector(new StrategySeat(player, match.Board, match.View, TurnType.TeaParty));
            var answers = new List<(int Cell, bool Forced)>();
            void Ask() =>
                selector.SelectStrategy(new TeaPartyTurnConfig(match.Board, player), (decision, forced) =>
                    answers.Add((((TeaPartyTurnDecision)decision).CellId, forced))
                );

            // Opens window 0. The tap on 2 opens window 1 to confirm it, and the tap on 4 changes
            // nothing while that is open. Cancelling leads back to a choice in window 2, the tap
            // on 4 opens window 3, and Yes gives the first answer.
            Ask();
            cells.SetSelectedCells([2]);
            cells.SetSelectedCells([4]);
            Assert.Equal((LogicAtomWindowGameplay.WndSelectCellConfirm, 2), (windows[^1].Id, windows[^1].CellIds[0]));
            windows[1].Close(WindowResult.Cancel);
            cells.SetSelectedCells([4]);
            windows[3].Close(WindowResult.Yes);

            // Cancelling the choice itself, unlike cancelling the confirmation, ends the question
            // with -1.
            Ask();
            windows[4].Close(WindowResult.Cancel);

            Ask();
            cells.SetSelectedCells([2]);
            // The end of the game while he confirms also gives -1, and doesn't lead back to the
            // choice.
            windows[6].Close(WindowResult.GameEnded);

            Ask();
            cells.SetSelectedCells([2]);
            // Forced while he confirms, the selector takes the city he had tapped and marks the
            // answer as forced. Four questions have opened 4 + 2 + 2 + 1 windows by then.
            selector.ForceStrategy(player);
            Assert.Equal([(4, false), (-1, false), (-1, false), (2, true)], answers);
            Assert.Equal(9, windows.Count);
        });
    }

    [Fact]
    public void A_traveller_can_tap_once_his_window_opens_and_a_debtor_sells_what_he_tapped()
    {
        using var match = Open(out var player, out var windows);
        var cells = match.Board.CellsSelectorController;
        match.Do(() =>
        {
            StrategySeat Seat(TurnType type) => new(player, match.Board, match.View, type);
            ITurnDecision? answer = null;
            new GuiTravelStrategySelector(Seat(TurnType.Travel)).SelectStrategy(
                new TravelTurnConfig(match.Board, player, 1),
                (decision, _) => answer = decision
            );
            // `Begin` hasn't been called yet, so this tap must not count. The same tap after it
            // does.
            cells.SetSelectedCells([4]);
            Assert.Null(answer);
            ((CellSelectorInitData)windows[0].Arguments[0]!).Begin!();
            cells.SetSelectedCells([4]);
            Assert.Equal(4, ((TravelTurnDecision)answer!).CellId);

            player.PlayerInventory.Money = 0;
            var debt = new PayTurnConfig(match.Board, player, 100_000);
            // The window gets the taps from its third argument and hands its decision to the
            // second. The test plays the window's part: it adds the tapped cell to the debt and
            // answers with what the debt then holds.
            new GuiPayStrategySelector(Seat(TurnType.Pay)).SelectStrategy(debt, (decision, _) => answer = decision);
            ((INotifier<IReadOnlyList<int>>)windows[1].Arguments[2]!).NotifyEvent += (_, tapped) => debt.Add(tapped[0]);
            cells.SetSelectedCells([4]);
            ((Action<PayTurnDecision, bool>)windows[1].Arguments[1]!)(debt.GetDecision(PayStrategy.Manual), false);
            Assert.Equal([4], ((PayTurnDecision)answer).CellIds);
        });
    }
}
