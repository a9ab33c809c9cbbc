/*
 * Checks how a ScreenManager opens, hides and brings back screens as windows are shown and closed.
 * The constructor registers plain sample windows and then creates the manager, whose ScreenChanged
 * fills _buttons with the state of the navigation button at each change. Tests act through the
 * window manager or the navigation calls and compare with Open. That text is sorted, so it tells
 * what is open and hidden, but not what lies on top.
 */
using static Mercavia.LogicAtomWindowLobby;

namespace Mercavia.Tests.UI;

public sealed class ScreenTests : IDisposable
{
    readonly UIGame _ui = new(hasGameWindows: false);
    readonly List<ButtonState> _buttons = [];
    ScreenManager _screens = null!;

    public ScreenTests() =>
        Do(() =>
        {
            foreach (
                var id in new[]
                {
                    WndMainMenu,
                    WndTopPanel,
                    WndStore,
                    WndLeaderBoard,
                    WndPlayerProfile,
                    WndHallOfFame,
                    WndWithBetSolo,
                    WndMapEditor,
                    WndTournamentRoulette,
                }
            )
                Windows.AddWindow(id, new SampleWindow(_ui.Game.Context, "SamplePlain"));
            _screens = new ScreenManager(_ui.Game.Context);
            _screens.ScreenChanged += (_, button) => _buttons.Add(button);
        });

    UIManager<LogicAtomWindowLobby> Windows => _ui.Manager;

    public void Dispose() => _ui.Dispose();

    void Do(Action action) => _ui.Game.Do(action);

    /// <summary>What is open, with what is hidden in brackets.</summary>
    string Open => string.Join(" ", Windows.OpenedWindows.Select(w => w.IsVisible ? $"{w.TypeWindow}" : $"({w.TypeWindow})").Order());

    [Fact]
    public void A_screen_replaces_the_one_before_and_waits_for_those_over_a_lobby() =>
        Do(() =>
        {
            // Opens the main menu and the top panel, the first change in _buttons.
            _screens.Initialize(false);
            Windows.ShowWindow(WndLeaderBoard);
            Windows.ShowWindow(UIGame.Animated);
            // The animated window, WndCredits, opens over the leader board and leaves it visible.
            // It isn't a screen change and adds nothing to _buttons.
            Assert.Equal("WndCredits WndLeaderBoard WndTopPanel", Open);
            Windows.CloseWindow(UIGame.Animated);
            // Replaces the leader board, which is closed and not kept waiting.
            Windows.ShowWindow(WndWithBetSolo);
            Windows.ShowWindow(WndStore);
            Windows.ShowWindow(WndPlayerProfile);
            // Over the lobby, screens pile up: the shop hides the lobby, the profile hides the
            // shop, and both stay open.
            Assert.Equal("(WndStore) (WndWithBetSolo) WndPlayerProfile WndTopPanel", Open);
            // Each call closes the top one and shows the one below: first the shop, then the
            // lobby.
            _screens.BackNavigation();
            _screens.BackNavigation();
            Assert.Equal("WndTopPanel WndWithBetSolo", Open);
            _screens.HomeNavigation();
            Assert.Equal("WndMainMenu WndTopPanel", Open);
            // In order: the start, leader board, lobby, shop, profile, back to the shop, back to
            // the lobby, and home. The lobby has Home even with nothing over it, and what lies
            // above it has Back.
            Assert.Equal(
                [
                    ButtonState.Undefined,
                    ButtonState.Home,
                    ButtonState.Home,
                    ButtonState.Back,
                    ButtonState.Back,
                    ButtonState.Back,
                    ButtonState.Home,
                    ButtonState.Undefined,
                ],
                _buttons
            );
        });

    [Fact]
    public void Back_leads_to_what_waits_below_or_to_where_the_player_came_from() =>
        Do(() =>
        {
            _screens.Initialize(false);
            Windows.ShowWindow(WndHallOfFame);
            // The hall of fame was opened from the main menu, yet back leads to the profile, and
            // only from there to the menu.
            _screens.GoBack();
            Assert.Equal("WndPlayerProfile WndTopPanel", Open);
            _screens.GoBack();
            Assert.Equal("WndMainMenu WndTopPanel", Open);
            // The shop has no place of its own, also when it's opened afresh.
            Windows.ShowWindow(WndHallOfFame);
            Windows.ShowWindow(WndStore);
            Windows.CloseWindow(WndStore);
            Windows.ShowWindow(WndStore);
            _screens.GoBack();
            Assert.Equal("WndHallOfFame WndTopPanel", Open);
            _screens.GoBack();
            _screens.GoBack();
            Assert.Equal("WndMainMenu WndTopPanel", Open);
            Windows.ShowWindow(WndWithBetSolo);
            Windows.ShowWindow(WndPlayerProfile);
            Windows.ShowWindow(WndHallOfFame);
            _screens.GoBack();
            // Here the profile was open before the hall of fame. Back returns to it, and the lobby
            // goes on waiting below.
            Assert.Equal("(WndWithBetSolo) WndPlayerProfile WndTopPanel", Open);
            // The lobby goes by itself.
            Windows.ShowWindow(WndHallOfFame);
            // Closes the lobby out of turn, while it is hidden. The main menu must then open
            // without bringing it back.
            Windows.CloseWindow(WndWithBetSolo);
            Windows.ShowWindow(WndMainMenu);
            Assert.Equal("WndMainMenu WndTopPanel", Open);
            // A friend calls him to a table.
            Windows.ShowWindow(WndHallOfFame);
            Windows.ShowWindow(WndStore);
            Windows.CloseWindow(WndStore);
            Windows.ShowWindow(WndWithBetSolo);
            // The lobby starts afresh: back leads to the menu, not to the hall of fame or the shop
            // visited before.
            _screens.GoBack();
            Assert.Equal("WndMainMenu WndTopPanel", Open);
        });

    [Fact]
    public void A_screen_that_fails_while_it_is_filled_can_be_left() =>
        Do(() =>
        {
            Windows.AddWindow(WndCapitalistRoulette, new HalfMade(_ui.Game.Context));
            _screens.Initialize(false);
            // The exception from Initialize doesn't get out of ShowWindow. The screen counts as
            // open and has its Home button, so the player isn't stuck.
            Windows.ShowWindow(WndCapitalistRoulette);
            Assert.Equal("WndCapitalistRoulette WndTopPanel", Open);
            Assert.Equal(ButtonState.Home, _buttons[^1]);
            Windows.ShowWindow(WndStore);
            // The first step back leaves the shop for the failed screen, the second leaves that
            // for the menu.
            _screens.GoBack();
            _screens.GoBack();
            Assert.Equal("WndMainMenu WndTopPanel", Open);
        });

    [Fact]
    public void The_map_editor_comes_back_when_the_screen_over_it_closes() =>
        Do(() =>
        {
            // The screens aren't initialized here, so there is no menu or top panel in the lists.
            Windows.ShowWindow(WndMapEditor);
            Windows.ShowWindow(WndStore);
            Assert.Equal("(WndMapEditor) WndStore", Open);
            Windows.CloseWindow(WndStore);
            Assert.Equal("WndMapEditor", Open);
            Assert.Equal([ButtonState.Home, ButtonState.Back, ButtonState.Home], _buttons);
        });

    [Fact]
    public void After_a_match_the_player_finds_the_wheel_open_again()
    {
        int ready = 0;
        Do(() =>
        {
            _screens.ScreenInitialized += () => ready++;
            Windows.ShowWindow(WndTopPanel);
            Windows.ShowWindow(WndTournamentRoulette);
            // Closes the wheel but leaves the top panel.
            _screens.Reset();
            Assert.Equal("WndTopPanel", Open);
            _screens.AllowInitialization(false);
            // Called while initialization is off. It still counts: with the second call, ready
            // comes to 2.
            _screens.Initialize(true);
            _screens.AllowInitialization(true);
            Windows.ShowWindow(WndTournamentRoulette);
            _screens.Reset();
            _screens.Initialize(true);
            // The menu comes first. The wheel, open at the last Reset, takes its place only in the
            // frames that follow.
            Assert.Equal("WndMainMenu WndTopPanel", Open);
        });
        _ui.Game.Step(6);
        Assert.Equal("WndTopPanel WndTournamentRoulette", Open);
        Assert.Equal(2, ready);
    }

    /// <summary>What the server says makes no sense to it.</summary>
    sealed class HalfMade(IContext context) : Window<LogicAtomWindowLobby>(context)
    {
        public override void Initialize(IUIBinder binder, params object?[] args)
        {
            // The view is made before the exception, so the window fails with something already on
            // screen.
            CreateView<SampleView>(binder, "SamplePlain", GUILayer.Windows);
            throw new ArgumentException("Nonsense");
        }
    }
}
