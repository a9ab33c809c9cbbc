/*
 * Plays matches with windows and one or two PadPlayers, to see that the right pad, and in some
 * places either pad, works what is asked. Several tests start a WatchedMatch, wait for the window
 * to throw the dice, press buttons or push the stick, and look at the focus, the open windows or
 * the board. The players array follows the seats, so players[Seat(match)] is the one whose turn it
 * is. The pads share one world: a Wait on one of them moves time for both. Errors in the log
 * gather in _faults, which the longer tests check.
 */
using System.Numerics;
using Mercavia.Engine;
using Mercavia.Tests.GameView;

namespace Mercavia.Tests.Input;

/// <summary>Several people before one screen.</summary>
public sealed class SofaTests : IDisposable
{
    readonly World _world = new(new WorldOptions { Seed = 4 });
    readonly List<string> _faults = [];

    public SofaTests()
    {
        _world.Log.HasInfo = false;
        // Keeps the stack if the line has one, else the message; this is the text that a failing
        // test shows.
        _world.Log.Written += line =>
        {
            // A table sells no stickers.
            if (line.Kind is LogKind.Exception or LogKind.Error && !line.Message.StartsWith("No bundle", StringComparison.Ordinal))
                _faults.Add(line.Stack.Length > 0 ? line.Stack : line.Message);
        };
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void Each_player_is_asked_on_his_own_pad()
    {
        using var match = new WatchedMatch(_world, CellSkin.Classic, 2, seed: 4).WithPerson(2).WithWindows().Start();
        PadPlayer[] players = [new(_world, "A"), new(_world, "B")];
        int turns = 0;
        // Ends after eight throws; the bound of 3000 rounds keeps a stuck match from running for
        // ever, and the count below then fails.
        for (int i = 0; i < 3000 && turns < 8; i++)
        {
            players[0].Wait();
            if (!match.Windows.IsWindowOpened(LogicAtomWindowGameplay.WndDiceThrow))
            {
                // Whatever else is asked is left to its time.
                if (players[0].Focus != null)
                    players[Seat(match)].Press("east");
                continue;
            }
            players[0].Wait(1);
            int seat = Seat(match);
            var throwing = players[0].Focus;
            Assert.NotNull(throwing);
            // With two seats, 1 - seat is the other one: for seat 0 that's players[1]. His three
            // presses may change neither the turn nor the focus, while a single press by the right
            // one must move the focus.
            for (int press = 0; press < 3; press++)
                players[1 - seat].Press("south");
            Assert.Equal((seat, throwing), (Seat(match), players[0].Focus));
            players[seat].Press("south");
            Assert.NotEqual(throwing, players[0].Focus);
            players[0].Wait(3);
            turns++;
        }
        Assert.Equal(8, turns);
        Assert.Empty(_faults);
    }

    [Fact]
    public void The_result_answers_whoever_presses()
    {
        using var match = new WatchedMatch(_world, CellSkin.Classic, 2, seed: 4).WithPerson(2).WithWindows().Start();
        PadPlayer[] players = [new(_world, "A"), new(_world, "B")];
        while (!match.Windows.IsWindowOpened(LogicAtomWindowGameplay.WndDiceThrow))
            players[0].Wait(1);
        int seat = Seat(match);
        // Of two players one goes bankrupt, which ends the match. South then comes from the pad
        // whose turn it wasn't, and must close the result as well.
        _world.Do(() => match.Board.SetPlayerBankrupt(match.Board.CurrentActivePlayer!, selfDecision: true, landlord: null));
        // Waits up to a minute until the focus lies inside the result window, not merely until the
        // window is open.
        for (int i = 0; i < 60 && players[0].Focus?.GetInParents<UIResultWindow>() == null; i++)
            players[0].Wait(1);
        players[0].Wait(1);
        Assert.True(match.Windows.IsWindowOpened(LogicAtomWindowGameplay.WndResult));
        players[1 - seat].Press("south");
        players[0].Wait(1);
        Assert.False(match.Windows.IsWindowOpened(LogicAtomWindowGameplay.WndResult));
    }

    [Fact]
    public void Victory_answers_whoever_presses()
    {
        using var match = new WatchedMatch(_world, CellSkin.Classic, 2, seed: 4).WithPerson().WithWindows().Start();
        var player = new PadPlayer(_world);
        while (!match.Windows.IsWindowOpened(LogicAtomWindowGameplay.WndDiceThrow))
            player.Wait(1);
        _world.Do(() =>
        {
            // Gives the person every cell of the type Resort, at level 0. The match is expected to
            // answer with the victory view, into which the focus must move within about 20
            // seconds.
            foreach (var cell in match.Board.Map.GetAllCells().Where(static cell => cell.CellData.CellType == CellType.Resort))
                match.Board.SetCellLevelAndOwner(cell.Id, 0, match.Board.PlayersHolder.SelfPlayer);
        });
        for (int i = 0; i < 200 && player.Focus?.GetInParents<VictoryView>() == null; i++)
            player.Wait(.1);
        Assert.NotNull(player.Focus?.GetInParents<VictoryView>());
    }

    [Fact]
    public void The_stick_walks_on_among_the_tools_beside_a_question()
    {
        using var match = new WatchedMatch(_world, CellSkin.Classic, 2).WithPerson().WithWindows().Start();
        var player = new PadPlayer(_world);
        while (!match.Windows.IsWindowOpened(LogicAtomWindowGameplay.WndDiceThrow))
            player.Wait(1);
        player.Wait(1);
        var throwing = player.Focus;
        void Push(Direction way)
        {
            // One step with the stick held, then .3 seconds with it centred, so that one push
            // counts as one move.
            player.Pad.LeftStick = way.Way();
            player.Wait();
            player.Pad.LeftStick = Vector2.Zero;
            player.Wait(.3);
        }
        Push(Direction.Up);
        var tool = player.Focus;
        Push(Direction.Right);
        Assert.True(tool != player.Focus && player.Focus?.GetInParents<UIGameHUD>() != null);
        // Goes back by down and left in turn, four pushes at most, and stops once the throw has
        // the focus.
        for (int i = 0; i < 4 && player.Focus != throwing; i++)
            Push(i % 2 == 0 ? Direction.Down : Direction.Left);
        Assert.Equal(throwing, player.Focus);
    }

    [Fact]
    public void Every_step_goes_to_the_next_cell_to_pick_and_no_single_press_gives_the_choice_up()
    {
        using var match = new WatchedMatch(_world, CellSkin.Classic, 2).WithPerson().WithWindows();
        var player = new PadPlayer(_world);
        ITurnDecision? decision = null;
        match.StartLate(() =>
        {
            var (board, me) = (match.Board, match.Board.PlayersHolder.SelfPlayer!);
            // Three cells of his own give the cursor something to choose among; the selector then
            // hands its answer to decision.
            foreach (int id in new[] { 1, 3, 5 })
                board.SetCellLevelAndOwner(id, 1, me);
            new GuiShieldStrategySelector(new StrategySeat(me, board, match.View, TurnType.Shield)).SelectStrategy(
                new ShieldTurnConfig(board, me),
                (answer, _) => decision = answer
            );
        });
        player.Wait(2);
        var cursor = _world.Scenes.Find<NavigationBoard>()!;
        int first = cursor.CurentTileId;
        player.Step(Direction.Left);
        Assert.NotEqual(first, cursor.CurentTileId);
        Assert.Null(player.Focus);
        // The first east only moves the focus to the cancel button, the second leads back to the
        // board, where Focus is null. Neither answers, so decision stays null until south takes
        // the cell under the cursor.
        player.Press("east");
        Assert.Equal("gui_btn_cancel", player.Focus?.Name);
        player.Press("east");
        Assert.Null(player.Focus);
        Assert.Null(decision);
        player.Press("south");
        player.Wait(1);
        Assert.Equal(cursor.CurentTileId, Assert.IsType<ShieldTurnDecision>(decision).CellId);
    }

    [Fact]
    public void From_near_the_cursor_begins_at_ones_own_pawn_and_stays_in_sight()
    {
        using var match = new WatchedMatch(_world, CellSkin.Classic, 2).WithPerson().WithWindows();
        var player = new PadPlayer(_world);
        // A pawn on 12 shows that the cursor doesn't merely begin at a fixed cell.
        match.StartLate(() => match.Board.PlayersHolder.SelfPlayer!.CurrentCellId = 12);
        player.Wait(2);
        _world.Input.Mouse.Turn(Vector2.UnitY);
        player.Wait(1);
        Assert.True(match.View.ZoomService.IsZoomed);
        var cursor = _world.Scenes.Find<NavigationBoard>()!;
        player.Press("west");
        Assert.Equal((12, true), (cursor.CurentTileId, cursor.IsSeen));
        foreach (var way in new[] { Direction.Up, Direction.Right, Direction.Down })
            for (int i = 0; i < 8; i++)
            {
                // Runs 24 times, eight looks in each of three directions, and the cursor has to be
                // in the camera's view after each look.
                player.Look(way);
                player.Wait(.2);
                Assert.True(_world.Camera.View.Contains(cursor.GetCursorPosition()));
            }
        Assert.Equal(0, cursor.CurentTileId);
    }

    [Fact]
    public void The_menu_of_a_match_shows_how_time_runs_on()
    {
        using var match = new WatchedMatch(_world, CellSkin.Classic, 2, seed: 4).WithPerson().WithWindows().Start();
        var player = new PadPlayer(_world);
        while (!match.Windows.IsWindowOpened(LogicAtomWindowGameplay.WndDiceThrow))
            player.Wait(1);
        player.Press("start");
        player.Wait(1);
        var bar = _world.Scenes.Find<UIGamePause>()!.Panels[0].Object.GetInChildren<Engine.Progress>()!;
        float before = bar.Value;
        player.Wait(3);
        // In three seconds the bar must fall by .05 or more, yet not below .1, though the pause
        // menu is open.
        Assert.InRange(bar.Value, .1f, before - .05f);
    }

    static int Seat(WatchedMatch match) => match.Board.CurrentActivePlayer!.NetPlayer.SlotIndex;

    /// <summary>They know nothing of the game, and press what they find; now and then one pulls out his plug.</summary>
    [Theory]
    [InlineData(1), InlineData(2)]
    public void Two_pads_play_a_whole_match(int seed)
    {
        using var match = new WatchedMatch(_world, CellSkin.Classic, 2, seed, GameTimeMode.QuickGame).WithPerson(2).WithWindows().Start();
        var players = new[] { new PadPlayer(_world, "A"), new PadPlayer(_world, "B") };
        var chance = new Random(seed);
        // South stands four times among 13 entries, so it makes up about a third of the presses.
        string[] buttons =
        [
            "south",
            "south",
            "south",
            "south",
            "up",
            "down",
            "left",
            "right",
            "look-left",
            "look-right",
            "west",
            "east",
            "start",
        ];
        double quiet = 0;
        // A change of the active player starts the count anew; 300 seconds without one fail the
        // test.
        match.Board.Events.ActivePlayerChanged += (_, _, _) => quiet = 0;
        while (match.Result == null)
        {
            _world.Step(.1);
            quiet += .1;
            Assert.True(quiet < 300, $"Nothing happens any more. The focus is at {players[0].Focus}.");
            if (chance.Next(6) == 0)
                players[chance.Next(2)].Press(buttons[chance.Next(buttons.Length)]);
            // Behind it lie services that a table hasn't got.
            _world.Do(() => match.View.Context.Get<IUIManager<LogicAtomWindowLobby>>()!.CloseWindow(LogicAtomWindowLobby.WndOptions));
            // Comes about once in 2000 rounds. The new pad takes the old one's place in the array,
            // and so his seat in this test, but has a new id and name.
            if (chance.Next(2000) == 0)
            {
                int who = chance.Next(2);
                players[who].Unplug();
                _world.Step(.1);
                players[who] = new PadPlayer(_world, "back");
            }
            Assert.True(_faults.Count == 0, _faults.FirstOrDefault());
        }
    }
}
