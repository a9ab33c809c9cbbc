/*
 * Checks where the focus goes when a gamepad walks through small layouts: links set on the
 * controls, menus, grids, lists, and controls that vanish. The tests place their elements on the
 * one _canvas, then call Walk, which presses buttons and returns the name of the focused object.
 * The pad is connected by the first Walk, so the layout is built before it, and later calls go on
 * from where the focus was left.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Input;

/// <summary>Windows that say themselves where the focus goes.</summary>
public sealed class NavigationTests : IDisposable
{
    readonly TestGame _game = new();
    readonly SceneObject _canvas;
    PadPlayer _player = null!;

    public NavigationTests() => _canvas = new Template("Canvas", static root => root.Add<Canvas>()).Instantiate(_game.World);

    public void Dispose() => _game.Dispose();

    NavigationElement Element(string name, float x, float y, SceneObject? parent = null)
    {
        var button = Kit.Button((parent ?? _canvas), Glaze.Sea, name).Place(x, y, 90, 50);
        button.Object.Name = name;
        return button.Object.Add<NavigationElement>();
    }

    /// <summary>
    /// With no presses it only connects the pad, if there is none yet, and tells where the focus
    /// is. An empty string means that nothing has the focus.
    /// </summary>
    string Walk(params string[] presses)
    {
        _player ??= new PadPlayer(_game.World);
        foreach (string press in presses)
            _player.Press(press);
        return _player.Focus?.Name ?? "";
    }

    [Fact]
    public void Own_links_come_before_those_of_the_kit_and_pass_over_what_cant_be_used()
    {
        var (a, b, c, d) = (Element("a", 0, 0), Element("b", 100, 0), Element("c", 200, 0), Element("d", 0, 100));
        int info = 0;
        _game.Do(() =>
        {
            // To the right of a lies the nearer b, but the own link leads to c. Left from c has no
            // own link and goes to b, from which Leads sends down to a.
            a.AddMoveLink(c, Direction.Right);
            c.AddMoveLink(d, Direction.Right);
            b.Leads[Direction.Down] = a.SelectableObject!;
            var help = Kit.Button(_canvas, Glaze.Sea, "").Place(900, 900);
            help.Clicked.Add(() => info++);
            _canvas.Add(
                new NavigationMap
                {
                    First = a.SelectableObject,
                    Links = [NavigationLink.CreateButtonClickLink(InputEventType.NorthButtonPressed, help)],
                }
            );
        });
        Assert.Equal("a", Walk());
        Assert.Equal("c", Walk("right"));
        Assert.Equal("b", Walk("left"));
        Assert.Equal("a", Walk("down"));
        _game.Do(() => c.SetInteractable(false));
        // a still links to c, which can't be used now, so the way goes on along c's own link to d.
        // North then clicks help and brings info to 1.
        Assert.Equal("d", Walk("right", "north"));
        Assert.Equal(1, info);
    }

    [Fact]
    public void A_menu_hands_the_focus_to_its_items_and_remembers()
    {
        _game.Do(() =>
        {
            var items = new[] { Element("one", 0, 100), Element("two", 100, 100), Element("three", 200, 100) };
            var menu = _canvas.AddRect("menu").Add<NavigationElement>();
            var above = Element("above", 0, 0);
            above.AddMoveLink(menu, Direction.Down);
            foreach (var item in items)
                item.AddMoveLink(above, Direction.Up);
            _canvas.Add(new NavigationMap { Elements = [above, menu] });
            // Both bumpers switch among the menu's children. The right one uses the defaults and
            // wraps round from three to one; the left one steps by -1 with looped off and stays at
            // one.
            menu.AddLinks(
                false,
                new NavigationLink(InputEventType.RightBumperPressed, new SwitchChildStaticallyAction(menu)),
                new NavigationLink(InputEventType.LeftBumperPressed, new SwitchChildStaticallyAction(menu, step: -1, looped: false))
            );
            // Items that come later, as from a list.
            _game.World.Tweens.Sequence(_canvas).Rest(.2f).Call(() => menu.AddAndInitMenuItems(items));
        });
        Assert.Equal("above", Walk());
        // The items join the menu after .2 seconds, so down is pressed only once they are there.
        _player.Wait(.5);
        Assert.Equal("one", Walk("down"));
        Assert.Equal("three", Walk("rightShoulder", "rightShoulder"));
        Assert.Equal("one", Walk("rightShoulder"));
        Assert.Equal("one", Walk("leftShoulder"));
        Assert.Equal("above", Walk("up"));
    }

    /// <summary>Eight items in three columns, with a button on the left.</summary>
    [Theory]
    [InlineData(6, "down", "7"), InlineData(5, "down", "7"), InlineData(7, "down", "7")]
    [InlineData(3, "left", "beside"), InlineData(4, "up", "1"), InlineData(2, "down", "5")]
    public void Grids_go_by_rows_and_columns(int from, string way, string to)
    {
        _game.Do(() =>
        {
            var grid = _canvas.AddRect("grid").Add<GridLayout>();
            // Three cells of 90 and two gaps of 10 take 290 of the 319. The eight items stand as 0
            // 1 2, 3 4 5 and 6 7, so nothing lies right below 5, and down leads to 7, the last
            // one.
            grid.Rect.Place(300, 0, 319, 400);
            (grid.CellSize, grid.Spacing, grid.Columns) = (new(90, 50), new(10), 3);
            for (int i = 0; i < 8; i++)
                Element($"{i}", 0, 0, grid.Object);
            var beside = Element("beside", 0, 0);
            var map = new NavigationMap { Elements = [beside] };
            _canvas.Add(map);
            grid.Object.Add(
                new NavigationOnDynamicGrid
                {
                    Map = map,
                    Grid = grid,
                    StaticElementsLinks = { [Direction.Left] = beside },
                }
            );
        });
        Walk();
        _player.Wait(.3);
        _game.Do(() => _game.World.Selection.Select(_canvas.Child("grid")!.Child($"{from}")));
        // At the end of the last row the eye finds nothing more either.
        Assert.Equal(to, Walk(way));
    }

    /// <summary>However its parts lie; and what stands beside a control can tell of the next one.</summary>
    [Fact]
    public void A_list_leads_up_and_down_and_on_to_what_lies_at_its_ends()
    {
        InputHelpHint hint = null!;
        _game.Do(() =>
        {
            // The order of this array counts, whatever the positions: three presses down from one
            // pass two and three and end at below.
            var list = new[] { Element("one", 0, 300), Element("two", 500, 0), Element("three", 0, 100) };
            var (above, below) = (Element("above", 900, 300), Element("below", 400, 400));
            var map = new NavigationMap { Elements = [above, below] };
            _canvas.Add(map);
            NavigationUtils.InitCommonListNavigation(list, map, above, below, switchToTopPanel: false);
            hint = InputHelpHint.Over(list[0].Object, InputEventType.SouthButtonPressed, 0, 0);
            // Switched off first, so that the hint seen while above has the focus must have been
            // switched on by the displayers.
            hint.SetStateCurrentHint(false);
            list[0]
                .Object.Add(
                    new InputMoveGraphHintDisplayer
                    {
                        ObjectToBind = list[0],
                        ObjectsToMove = [list[0], list[1]],
                        InputHints = [hint],
                    }
                );
            above.Object.Add(new InputMoveGraphHintDisplayer { ObjectToBind = above, ObjectsToMove = [above, list[0]] });
        });
        Assert.Equal("above", Walk());
        Assert.True(hint.Object.Active);
        Assert.Equal("one", Walk("down"));
        Assert.False(hint.Object.Active);
        Assert.Equal("below", Walk("down", "down", "down"));
        Assert.Equal("two", Walk("up", "up"));
    }

    [Fact]
    public void The_focus_finds_a_new_place_when_its_own_vanishes()
    {
        var (a, b, c) = (Element("a", 0, 0), Element("b", 100, 0), Element("c", 900, 0));
        Assert.Equal("b", Walk("right"));
        // With b gone, a at a distance of 100 is nearer than c at 800. Once a is disabled too, c
        // is the one left.
        _game.Do(() => b.Object.Destroy());
        _player.Wait(.1);
        Assert.Equal("a", Walk());
        _game.Do(() => a.SetInteractable(false));
        _player.Wait(.2);
        Assert.Equal("c", Walk());
        // With nothing left to focus, presses change nothing and Walk gives an empty string; a new
        // element then gets the focus without a press.
        _game.Do(_canvas.DestroyChildren);
        _player.Wait(1);
        Assert.Equal("", Walk("down", "south", "east"));
        _game.Do(() => Element("new", 500, 500));
        _player.Wait(.2);
        Assert.Equal("new", Walk());
    }
}
