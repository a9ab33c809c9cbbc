using Mercavia.Engine;
using Mercavia.Tests.GameView;

namespace Mercavia.Tests.Input;

/// <summary>Somebody with nothing but a keyboard.</summary>
public sealed class KeyboardTests : IDisposable
{
    readonly World _world = new(new WorldOptions { Seed = 4 });

    public KeyboardTests() => _world.Log.HasInfo = false;

    public void Dispose() => _world.Dispose();

    SceneObject? Focus => _world.Selection.Current;

    void Press(Key key)
    {
        _world.Input.Keyboard[key].Set(true);
        _world.Step(.05);
        _world.Input.Keyboard[key].Set(false);
        _world.Step(.2);
    }

    [Fact]
    public void Keys_alone_play_a_whole_match()
    {
        using var match = new WatchedMatch(_world, CellSkin.Classic, 2, seed: 7, GameTimeMode.QuickGame).WithPerson().WithWindows().Start();
        _world.Do(() => match.View.Context.Get<IUILayersNavigationController>());
        Press(Key.Tab);
        var answered = new HashSet<LogicAtomWindowGameplay>();
        while (match.Result == null)
        {
            _world.Step(.1);
            var asked = match.Windows.OpenedWindows.FirstOrDefault(static window =>
                window.TypeWindow
                    is LogicAtomWindowGameplay.WndDiceThrow
                        or LogicAtomWindowGameplay.WndGamePlayBuyCity
                        or LogicAtomWindowGameplay.WndSelectCell
                        or LogicAtomWindowGameplay.WndSellCell
            );
            if (asked == null)
            {
                // Cards and the like.
                if (Focus != null)
                    Press(Key.Enter);
                continue;
            }
            var kind = asked.TypeWindow;
            // Cells are picked on the board, so it has the keys. While the dice roll there is nothing to press.
            bool isOnBoard = kind is LogicAtomWindowGameplay.WndSelectCell or LogicAtomWindowGameplay.WndSellCell;
            // The buttons beside the board may still have them.
            bool HasKeys() => isOnBoard ? Focus == null : Focus?.GetInParents<NavigationMap>() is { YieldsFocus: false };
            for (int i = 0; i < 40 && !HasKeys() && Asks(asked); i++)
                _world.Step(.1);
            if (!Asks(asked))
                continue;
            Assert.True(HasKeys(), $"{kind} {Focus} {Focus?.GetInParents<NavigationMap>()?.Object}");
            if (kind == LogicAtomWindowGameplay.WndSellCell)
                Sell();
            else if (kind == LogicAtomWindowGameplay.WndGamePlayBuyCity)
            {
                // It covers the board, so no step leads there.
                Press(Key.Down);
                Assert.NotNull(Focus);
                Press(Key.Enter);
            }
            else if (kind == LogicAtomWindowGameplay.WndSelectCell && !answered.Contains(kind))
            {
                // The first step back marks the button that gives the choice up, the second one presses it.
                _world.Do(() => match.Windows.EscapeTopWindow());
                Assert.True(Asks(asked));
                _world.Do(() => match.Windows.EscapeTopWindow());
                Assert.False(Asks(asked));
            }
            else
                Press(Key.Enter);
            answered.Add(kind);
        }
        Assert.Equal(4, answered.Count);
    }

    [Fact]
    public void The_cursor_shows_a_cell_that_can_be_picked_as_soon_as_one_is_asked_for()
    {
        using var match = new WatchedMatch(_world, CellSkin.Classic, 2).WithPerson().WithWindows().Start();
        _world.Do(() => match.View.Context.Get<IUILayersNavigationController>());
        Press(Key.Tab);
        _world.Do(() => match.Board.CellsSelectorController.SelectStrategy(TypeOfSelectCellsStrategy.Single, [4, 9], _ => { }));
        Assert.Equal(4, _world.Scenes.Find<NavigationBoard>()!.CurentTileId);
    }

    static bool Asks(IWindow<LogicAtomWindowGameplay> window) => window is { IsActiveView: true, IsClosing: false };

    /// <summary>Over the edge of the window to the cells, until they bring enough, and back to the button.</summary>
    void Sell()
    {
        var sell = _world.Scenes.Find<UISellCellView>()!.Object.GetAllInChildren<TileButton>().Single(button => button.Glaze == Glaze.Sun);
        // Round the board, side by side.
        Key[] way = [Key.Left, Key.Up, Key.Right, Key.Down];
        for (int i = 0; i < 80 && !sell.CanInteract; i++)
        {
            Press(Key.Enter);
            if (!sell.CanInteract)
                Press(way[i / 10 % way.Length]);
        }
        Assert.True(sell.CanInteract);
        // Back leads to what ends the choice. A step leads to the cells again, and another Back presses it.
        var view = _world.Scenes.Find<UISellCellView>()!;
        view.TurnToAnswer();
        Assert.Equal(sell.Object, Focus);
        Press(Key.Up);
        Assert.Null(Focus);
        view.TurnToAnswer();
        _world.Do(view.TurnToAnswer);
    }
}
