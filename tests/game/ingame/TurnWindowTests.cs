/*
 * Plays seeded matches of one person against others through the gameplay windows, and compares
 * what he saw and pressed with what the board then did. Sit builds and starts the match and lets
 * the board's events fill _shown and _steps. Until moves the world on in small steps until a
 * condition holds, and Press or Click then answers the window that has come. Sit has to come first
 * in a test, because Person, IsOpen, Press and Dispose read the _match that it sets. Dispose
 * closes each test by demanding that no error was logged on the way.
 */
using System.Numerics;
using System.Reflection;
using Mercavia.Engine;
using Mercavia.Tests.GameView;

namespace Mercavia.Tests.Ingame;

/// <summary>A person at a table of bots, who uses his windows.</summary>
public sealed class TurnWindowTests : IDisposable
{
    readonly World _world = new(new WorldOptions { Seed = 1 });
    readonly List<string> _faults = [];
    /// <summary>
    /// The person's throws in the order the board announced them. A throw that he takes back stays
    /// in, so the last entry is the one that counts.
    /// </summary>
    readonly List<IDiceRollResult> _shown = [];
    /// <summary>
    /// The number of cells in each of the person's moves, to be held against the sum of the dice.
    /// </summary>
    readonly List<int> _steps = [];
    WatchedMatch _match = null!;

    /// <summary>
    /// Holds nine of each gadget and lets each be taken without counting down, so no booster is
    /// refused here for want of stock.
    /// </summary>
    sealed class Account : IGadgetAccount
    {
        /// <summary>
        /// The counts never change, so there is nothing to announce and handlers are dropped.
        /// </summary>
        public event Action? Changed
        {
            add { }
            remove { }
        }

        public int Gold => 0;

        public void Refresh() { }

        public int GetCount(GadgetID item) => 9;

        public bool TryTake(GadgetID item) => true;

        public int? GetPrice(GadgetID item) => null;
    }

    /// <summary>Notes what is heard even where effects are silenced.</summary>
    public class Ears : DispatchProxy
    {
        public List<string> Heard { get; } = [];

        /// <summary>
        /// Each call on the proxied interface lands here. Only PlayUnmutableFx leaves a trace, by
        /// its first argument, and the rest are swallowed.
        /// </summary>
        protected override object? Invoke(MethodInfo? method, object?[]? args)
        {
            if (method!.Name == nameof(IAudioManager.PlayUnmutableFx))
                Heard.Add((string)args![0]!);
            return null;
        }
    }

    Player Person => _match.Board.PlayersHolder.SelfPlayer!;

    /// <summary>
    /// The faults are looked at last, so that an error logged while the match or the world is taken
    /// down fails the test too.
    /// </summary>
    public void Dispose()
    {
        _match.Dispose();
        _world.Dispose();
        Assert.Empty(_faults);
    }

    void Sit(GadgetsMode boosters = GadgetsMode.Unrestricted)
    {
        // Listens before the match is made, so that errors from its making are caught as well.
        _world.Log.Written += line =>
        {
            if (line.Kind is LogKind.Error or LogKind.Exception)
                _faults.Add(line.Message + line.Stack);
        };
        _match = new WatchedMatch(_world, CellSkin.Classic, 2);
        // The mode and the account are put in before the windows and the start, so that both are
        // there from the first turn on.
        _match.Room.GameModeSettings.GadgetsMode = boosters;
        _match.WithPerson();
        _match.View.Context.Add<IGadgetAccount>(() => new Account());
        _match.WithWindows().Start();
        // The others throw and move through the same events, so both handlers let only the
        // person's through.
        _match.Board.Events.PlayerThrowDice += (player, roll, _, _, _) =>
        {
            if (player == Person)
                _shown.Add(roll);
        };
        _match.Board.Events.PlayerMoved += (player, _, cells) =>
        {
            if (player == Person)
                _steps.Add(cells.Count);
        };
    }

    /// <summary>
    /// Asks before it steps, so a condition that already holds costs no time. It fails after 200
    /// seconds of world time, about 4000 steps, instead of hanging.
    /// </summary>
    void Until(Func<bool> condition)
    {
        for (double time = 0; !condition(); time += .05)
        {
            Assert.True(time < 200, "Nothing comes of it.");
            _world.Step(.05);
        }
    }

    /// <summary>
    /// A window on its way out can still count as opened, hence the second question. It is put only
    /// if the first holds, so GetWindow is asked for open windows only.
    /// </summary>
    bool IsOpen(LogicAtomWindowGameplay id) => _match.Windows.IsWindowOpened(id) && !_match.Windows.GetWindow(id).IsClosing;

    /// <summary>
    /// Invokes what is bound to the control and leaves the pointer out. Tests about the pointer use
    /// Click instead.
    /// </summary>
    void Press(EventSource control) => _world.Do(() => _match.Windows.UIBinder.GetBindedSource(control, "0")!.Invoke());

    [Theory]
    [InlineData(EventSource.WndDiceThrowThrowBtn)]
    [InlineData(EventSource.WndDiceThrowOddBtn)]
    [InlineData(EventSource.WndDiceThrowEvenBtn)]
    [InlineData(EventSource.WndDiceThrowPairBtn)]
    [InlineData(EventSource.WndDiceThrowReRollBtn)]
    // He looks on until his time is over.
    [InlineData(EventSource.Undefined)]
    public void A_pawn_goes_as_far_as_the_dice_that_its_player_saw(EventSource booster)
    {
        Sit();
        Until(() => IsOpen(LogicAtomWindowGameplay.WndDiceThrow));
        // Taking back needs a throw first, so this case presses twice and waits for the second
        // window in between.
        if (booster == EventSource.WndDiceThrowReRollBtn)
        {
            Press(EventSource.WndDiceThrowThrowBtn);
            // Now he may take it back.
            Until(() => IsOpen(LogicAtomWindowGameplay.WndThrowAgain));
        }
        if (booster != EventSource.Undefined)
            Press(booster);
        Until(() => _steps.Count > 0);

        // After a throw of 5 taken back for an 8, _shown holds both and the pawn has to go 8. That
        // is why the last throw is compared, but the first move.
        Assert.Equal(_shown[^1].Sum, _steps[0]);
        Assert.Equal(booster == EventSource.WndDiceThrowReRollBtn ? 2 : 1, _shown.Count);
        Assert.True(
            booster switch
            {
                EventSource.WndDiceThrowOddBtn => !_shown[0].IsEven,
                EventSource.WndDiceThrowEvenBtn => _shown[0].IsEven,
                EventSource.WndDiceThrowPairBtn => _shown[0].IsEqual,
                EventSource.WndDiceThrowReRollBtn => _shown[0].Sum != _shown[1].Sum,
                _ => true,
            }
        );
    }

    [Fact]
    public void Dice_that_come_under_the_pointer_take_no_click_before_they_are_seen_and_close_nothing()
    {
        Sit();
        Until(() => IsOpen(LogicAtomWindowGameplay.WndDiceThrow));
        // The middle of the booster's rectangle goes from its own space to the world and from
        // there to the screen, so the pointer really lies on the button.
        var dice = _world.Scenes.Find<UIThrowDice>()!.Gadgets[GadgetID.Odd].Button.Rect;
        _world.Input.Mouse.MoveTo(_world.Camera.ToScreen(new Vector3(dice.ToWorld((dice.Min + dice.Max) / 2), 0)));
        Click();
        Assert.True(IsOpen(LogicAtomWindowGameplay.WndDiceThrow));
        // Counted from now and not from the opening of the window, so the wait is surely over when
        // the second click comes. The pointer stays where it is, and only time makes the
        // difference.
        double seen = _world.Clock.Time + Surprise.Time;
        Until(() => _world.Clock.Time > seen);
        Click();
        Assert.False(IsOpen(LogicAtomWindowGameplay.WndDiceThrow));

        // The pause window has to be open before the person's turn comes round again, so it is
        // opened in another's turn.
        Until(() => _match.Board.CurrentActivePlayer != Person);
        _world.Do(() => _match.Windows.ShowWindow(LogicAtomWindowGameplay.WndGamePause));
        bool IsSignSeen() => _world.Scenes.Find<TurnSign>() != null;
        Assert.False(IsSignSeen());
        // His turn brings the dice and the sign while the pause window is open, and neither may
        // close it.
        Until(() => IsOpen(LogicAtomWindowGameplay.WndDiceThrow) && IsSignSeen());
        Assert.True(IsOpen(LogicAtomWindowGameplay.WndGamePause));
        _world.Do(() => _match.Windows.CloseWindow(LogicAtomWindowGameplay.WndGamePause));
        Until(() => !IsSignSeen());
    }

    [Theory]
    [InlineData(LogicAtomWindowGameplay.WndIslandEscape, 739)]
    [InlineData(LogicAtomWindowGameplay.WndWonderlandTravelEscape, 836)]
    public void Who_taps_on_and_on_pays_for_nothing_that_comes_under_his_pointer(LogicAtomWindowGameplay window, float pay)
    {
        Sit();
        Until(() => _match.Board.CurrentActivePlayer != null);
        // The place is given in the canvas's reference units and scaled by the height of the
        // screen. On a screen twice as high as the reference, 739 and 570 become 1478 and 1140.
        _world.Input.Mouse.MoveTo(new Vector2(pay, 570) * _world.Screen.Height / Canvas.ReferenceHeight);
        // A tap comes about every half second. The window opens before the fourth, so five taps
        // fall on it and none may count.
        for (int taps = 0; taps < 8; taps++)
        {
            if (taps == 3)
                _world.Do(() => _match.Windows.ShowWindow(window, Person, 50_000u));
            Click();
            _world.Step(.4);
        }
        Assert.True(IsOpen(window));
        // With the .4 from the loop this makes a pause of .8 seconds. The window had been open for
        // longer while the taps went on, so it is the quiet that makes the next one count, not the
        // window's age.
        _world.Step(.4);
        Click();
        Assert.False(IsOpen(window));
    }

    /// <summary>
    /// Down and up get a step each, so the world meets both states.
    /// </summary>
    void Click()
    {
        foreach (bool isDown in (bool[])[true, false])
        {
            _world.Input.Mouse.Left.Set(isDown);
            _world.Step(.05);
        }
    }

    [Fact]
    public void A_double_goes_on_with_the_turn_and_begins_no_other()
    {
        Sit();
        var audio = DispatchProxy.Create<IAudioManager, Ears>();
        _match.View.Context.Add(() => audio);
        for (int i = 0; i < 2; i++)
        {
            // The count of moves keeps the second round from taking the first round's window for
            // its own.
            Until(() => _steps.Count == i && IsOpen(LogicAtomWindowGameplay.WndDiceThrow));
            Press(EventSource.WndDiceThrowPairBtn);
            Until(() => _steps.Count > i);
        }
        // Two throws and two moves, but the sound of a turn only once: the second throw belongs to
        // the same turn.
        Assert.Equal([Sounds.PlayerTurn], ((Ears)(object)audio).Heard);
    }

    [Fact]
    public void A_booster_that_the_match_no_longer_allows_says_so_and_throws_nothing()
    {
        Sit(GadgetsMode.GadgetsQuick);
        int told = 0;
        _match.Gadgets.NoneLeft += () => told++;
        // Set before the dice window opens, so the booster is already used up for this mode when
        // it is clicked.
        _world.Do(() => Person.SpendGadgets = 100);
        Until(() => IsOpen(LogicAtomWindowGameplay.WndDiceThrow));
        _world.Do(() =>
            _world.Scenes.Top.SelectMany(root => root.GetAllInChildren<UIThrowDice>()).Last().Gadgets[GadgetID.Odd].Button.Click()
        );
        Assert.Equal((1, 0), (told, _shown.Count));
    }

    [Fact]
    public void Without_boosters_a_throw_is_the_whole_turn()
    {
        Sit(GadgetsMode.NoGadgets);
        Until(() => IsOpen(LogicAtomWindowGameplay.WndDiceThrow));
        Press(EventSource.WndDiceThrowThrowBtn);
        // Asked without any wait: no window stays open to offer another throw.
        Assert.False(IsOpen(LogicAtomWindowGameplay.WndDiceThrow));
        Until(() => _steps.Count > 0);
        Assert.Equal(_shown[^1].Sum, _steps[0]);
    }

    [Fact]
    public void Whoever_passes_over_cards_gets_the_one_that_he_takes()
    {
        Sit();
        var board = _match.Board;
        // This happens at each player's turn, so the others draw cards too, and the handler below
        // has to tell them apart.
        board.Events.BeforePlayerStartsTurn += player =>
        {
            // In the place of his throw.
            player.RollsAllowed = 0;
            board.BoardCommandsFacade.ExecuteOnNextTick(new CardTurnCommand(board, board.Map.GetCell(CellType.Chance)!));
        };
        CardData? drawn = null;
        // Keeps the person's first card. A card of anybody else yields null and leaves the place
        // open.
        board.Events.PlayerDrawnCard += (player, card) => drawn ??= player == Person ? card : null;
        Until(() => IsOpen(LogicAtomWindowGameplay.WndCard));
        // Nobody passes over what he hasn't seen, and nobody takes it.
        foreach (var button in new[] { EventSource.WndCardSwap, EventSource.WndCardSwap, EventSource.WndCardAccept })
            Press(button);
        // Had the early presses counted, two swaps would be gone already. The 2 in SpendGadgets at
        // the end shows that only the later ones were charged.
        Assert.True(IsOpen(LogicAtomWindowGameplay.WndCard));
        void Read() => Until(() => _world.Scenes.Find<UICardView>()!.IsRead);
        for (int i = 0; i < 2; i++)
        {
            Read();
            Press(EventSource.WndCardSwap);
        }
        Read();
        // Taken from the open decision and not from the view, so that the text on the screen and
        // the card he gets are both checked against it.
        var third = ((CardTurnConfig)_match.Decisions.Request!.Config).Card;
        string name = "";
        _world.Do(() => name = Localization.GetTranslation(third.ViewData.CardNameLocaleKey));
        Assert.Contains(_world.Scenes.Top.SelectMany(root => root.GetAllInChildren<Mercavia.Engine.Text>()), text => text.Content == name);

        Press(EventSource.WndCardAccept);
        // First the card goes.
        Assert.Null(drawn);
        Until(() => drawn != null);
        Assert.Equal((third, 2), (drawn, Person.SpendGadgets));
    }

    [Fact]
    public void A_city_stays_in_the_light_and_its_window_true_while_others_play()
    {
        Sit();
        var board = _match.Board;
        var (city, buyer) = (
            board.Map.GetAllCells().First(cell => cell.CellData.CellType == CellType.City),
            board.PlayersHolder.Players[1]
        );
        Until(() => _match.View.MapView.CellsViewIds.Length > 0);
        // The window is opened first and the city sold afterwards, so it has to follow the change
        // while it is open.
        _world.Do(() =>
        {
            _match.Windows.Show(new CellInfo(city));
            board.SetCellLevelAndOwner(city.Id, 2, buyer);
        });
        Until(() =>
            _world
                .Scenes.Top.SelectMany(root => root.GetAllInChildren<UICellInfoView>())
                .SelectMany(view => view.Object.GetAllInChildren<Mercavia.Engine.Text>())
                .Any(text => text.Content == _match.View.NameOf(buyer))
        );
        var cell = _match.View.MapView.GetCellViewById(city.Id);
        Until(() => cell.BuildingView?.CurrentLevel == 2);
        _world.Step(.05);
        // Counts the parts of the cell that lie in the ordinary layer of the field. The building
        // came after the window, so zero means that new parts are lifted out as well.
        int InShade() => cell.Transform.Object.GetAllInChildren<Renderer>().Count(part => part.Layer == DrawingLayers.GameField);
        Assert.Equal(0, InShade());
        _world.Do(() => _match.Windows.CloseWindow(LogicAtomWindowGameplay.WndInfoCity));
        Until(() => InShade() > 0);
    }
}
