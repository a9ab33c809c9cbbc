/*
 * Plays a seeded match of two until the window that sells a city opens, chooses levels in it, and
 * then either confirms or escapes, to see what becomes of the cell.
 */
using Mercavia.Engine;
using Mercavia.Tests.GameView;

namespace Mercavia.Tests.Ingame;

/// <summary>A person on a free city, who uses the window that sells it.</summary>
public class BuyWindowTests
{
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, -1)]
    public void A_city_is_built_up_to_the_level_that_was_confirmed(bool isConfirmed, int level)
    {
        using var world = new World(new WorldOptions { Seed = 1 });
        using var match = new WatchedMatch(world, CellSkin.Classic, 2).WithPerson().WithWindows().Start();
        var dice = match.Windows.GetWindow(LogicAtomWindowGameplay.WndDiceThrow);
        var sale = match.Windows.GetWindow(LogicAtomWindowGameplay.WndGamePlayBuyCity);
        void Click(IWindow<LogicAtomWindowGameplay> window, EventSource control, int id = 0) =>
            world.Do(() => ((IElementHandle)window).GetElement(control, id)?.Get<Button>()!.Click());

        // The bound ends the wait after 200 seconds of play, at .05 a step, if no sale ever opens.
        for (int i = 0; i < 4000 && !sale.IsActiveView; i++)
        {
            if (dice.IsActiveView)
                Click(dice, EventSource.WndDiceThrowThrowBtn);
            world.Step(.05);
        }
        // Two choices are made, and the later one counts: confirming builds level 1, not 2. A
        // choice alone builds nothing, so after an escape the level is still -1.
        Click(sale, EventSource.WndGamePlayBuyCityLevelSelect, 2);
        Click(sale, EventSource.WndGamePlayBuyCityLevelSelect, 1);
        if (isConfirmed)
            Click(sale, EventSource.WndGamePlayBuyCityConfirm);
        else
            world.Do(() => sale.Escape());
        world.Step(1);
        Assert.Equal(level, match.Board.Map.GetCellById(match.Board.PlayersHolder.SelfPlayer!.CurrentCellId)!.Building!.Level);
    }
}
