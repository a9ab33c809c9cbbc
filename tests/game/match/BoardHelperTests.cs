/*
 * Checks the helpers around a board: who owns which cells, what a map says of a cell, how
 * something moves along points, and which name key a newly laid cell gets. Where events matter,
 * they are written into a list of texts as they come, and the whole list is compared, so a
 * missing, doubled or misplaced event fails the test.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Tests.Match;

public sealed class BoardHelperTests
{
    [Fact]
    public void Who_owns_what_is_kept_in_step()
    {
        using var match = TestMatch.Open(out var player, out var other, CellType.City, CellType.City);
        match.Do(() =>
        {
            var board = match.Board;
            board.SetCellLevelAndOwner(1, 0, player);
            // Cell 1 is taken before the tracker exists, so it must read the board as it finds it:
            // the first message already lists 1 and 2.
            using var tracker = new PlayersOwnshipsTracker(board.Map);
            var told = new List<string>();
            tracker.PlayerOwnshipChanged += (who, cells) => told.Add($"{who.Id}: {string.Join(' ', cells.Select(cell => cell.Id))}");
            tracker.CellOwnshipChanged += (from, to, cell) => told.Add($"{cell.Id} from {from?.Id} to {to?.Id}");
            board.SetCellLevelAndOwner(2, 0, player);
            // Only the level changes here, not the owner, so nothing may be told.
            board.SetCellLevelAndOwner(2, 1, player);
            // A change of hands tells the loser's cells, then the winner's, then the cell itself.
            // A sale has no winner, so only two messages follow it.
            board.AcceptRoyalGift(1, other);
            board.SellProperty(other, [1]);
            Assert.Equal(
                [
                    $"{player.Id}: 1 2",
                    $"2 from  to {player.Id}",
                    $"{player.Id}: 2",
                    $"{other.Id}: 1",
                    $"1 from {player.Id} to {other.Id}",
                    $"{other.Id}: ",
                    $"1 from {other.Id} to ",
                ],
                told
            );
        });
    }

    [Fact]
    public void A_map_tells_of_its_cells_and_says_which_it_lacks()
    {
        using var game = new TestGame();
        var map = TestMaps.Ring(CellType.Start, CellType.City);
        map.AllCells[1].CellData.CellNameLocalizationKey = "usual";
        game.Do(() =>
        {
            Assert.Equal((CellType.City, "usual"), (map.GetCellData(1)!.CellType, map.GetCellNameLocalizationKey(1).Value));
            map.AllCells[1].CellData.OverridenCellName = "own";
            Assert.Equal("own", map.GetCellNameLocalizationKey(1).Value);
            // A cell that is not there gives null or an empty key and no exception. The lookup of
            // cell 2 also leaves a line in the log.
            Assert.Equal((null, true), (map.GetCellData(2), map.GetCellNameLocalizationKey(-1).IsEmpty));
        });
        Assert.Contains(game.Lines, line => line.Contains("index 2 is out of cellsArray range (length: 2)"));
    }

    [Fact]
    public void What_moves_goes_from_point_to_point_and_ends_before_it_goes_again()
    {
        using var game = new TestGame();
        Movable movable = null!;
        var told = new List<string>();
        game.Do(() =>
        {
            movable = new Movable(game.Context);
            movable.StartMove += () => told.Add("starts");
            movable.PositionChanged += place => told.Add($"{place.X:0.#} {place.Y:0.#}");
            movable.EndMove += () => told.Add("ends");
            movable.LookDirectionChange += look => told.Add(look.X < 0 ? "looks left" : "looks right");
            movable.SetLookDirection(Directions.LookLeft);
            movable.Move([Vector3.Zero, Vector3.UnitX, Vector3.One], Eases.Linear, .2f);
            // This comes while the first move is under way and must be ignored: there is one start
            // and one end, and the last position is (1, 1, 1), not (1, 0, 0).
            movable.Move(Vector3.Zero, Vector3.UnitX, 1);
        });
        for (int i = 0; i < 10; i++)
            game.Step();
        // Both stretches take two steps, though the second is longer, so time is shared evenly
        // between them.
        Assert.Equal(["looks left", "starts", "looks left", "0.5 0", "1 0", "1 0.5", "1 1", "ends"], told);
        Assert.Equal(Vector3.One, movable.Position);
    }

    /// <summary>
    /// The number in a key need not be the cell's place: a chance cell at 5 is named after 12, a
    /// tax cell at 40 after 30. Cities 17 and 16 show a name of the place's own and a default of
    /// the theme. An obelisk in the classic theme has neither and gets the general default.
    /// </summary>
    [Theory]
    [InlineData(CellType.City, CellSkin.Wonderland, 17, "table_txt_name_cell17_wonderland")]
    [InlineData(CellType.City, CellSkin.Classic, 16, "editor_cell_name_classic_city_default")]
    [InlineData(CellType.Tax, CellSkin.Fantasy, 40, "table_txt_name_cell30_fantasy")]
    [InlineData(CellType.Chance, CellSkin.Classic, 5, "table_txt_name_cell12")]
    [InlineData(CellType.Obelisk, CellSkin.Fantasy, 9, "table_txt_name_cell11_fantasy")]
    [InlineData(CellType.Resort, CellSkin.Fantasy, 4, "editor_cell_name_fantasy_camp_default")]
    [InlineData(CellType.Obelisk, CellSkin.Classic, -1, "editor_cell_name_default")]
    public void Cells_that_a_map_maker_lays_have_names(CellType type, CellSkin theme, int place, string name)
    {
        using var game = new TestGame();
        game.Do(() => Assert.Equal(name, CellNameUtil.GetCellLocalizedNameKey(type, theme, place).Value));
    }
}
