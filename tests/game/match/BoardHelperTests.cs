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
            using var tracker = new PlayersOwnshipsTracker(board.Map);
            var told = new List<string>();
            tracker.PlayerOwnshipChanged += (who, cells) => told.Add($"{who.Id}: {string.Join(' ', cells.Select(cell => cell.Id))}");
            tracker.CellOwnshipChanged += (from, to, cell) => told.Add($"{cell.Id} from {from?.Id} to {to?.Id}");
            board.SetCellLevelAndOwner(2, 0, player);
            board.SetCellLevelAndOwner(2, 1, player);
            board.AcceptRoyalGift(1, other);
            board.SellProperty(other, [1]);
            Assert.Equal(
                [
                    $"{player.Id}: 1 2", $"2 from  to {player.Id}",
                    $"{player.Id}: 2", $"{other.Id}: 1", $"1 from {player.Id} to {other.Id}",
                    $"{other.Id}: ", $"1 from {other.Id} to ",
                ],
                told
            );
        });
    }

    [Fact]
    public void The_lesson_lays_out_its_board_and_throws_its_own_dice()
    {
        using var match = TestMatch.Open(out var player, out _, CellType.City, CellType.City, CellType.City);
        var board = match.Board;
        match.Do(() =>
        {
            board.PlacePawns(() => { }, waitsForView: false, new Dictionary<string, int> { [player.Id] = 2 });
            board.SetFestivals([1, 3]);
            Assert.Equal([0, 2], board.PlayersHolder.Players.Select(each => each.CurrentCellId).Order());
            Assert.Equal([1, 3], board.Map.Cells.Where(cell => cell.HasFestival).Select(cell => cell.Id));

            player.NetPlayer.RoomInfo!.IsBot = false;
            Action? move = null;
            new TutorialThrowDiceTurnCommand(board, player, new DiceRollResult(1, 4), go => move = go).Execute();
            Assert.Equal(2, player.CurrentCellId);
            move!();
            Assert.Equal(3, player.CurrentCellId);
        });
    }

    [Theory]
    [InlineData(CellType.City, CellSkin.Wonderland, 17, "table_txt_name_cell17_wonderland")]
    [InlineData(CellType.City, CellSkin.Classic, 16, "editor_cell_name_classic_city_default")]
    [InlineData(CellType.Tax, CellSkin.Fantasy, 40, "table_txt_name_cell30_fantasy")]
    [InlineData(CellType.Obelisk, CellSkin.Fantasy, 5, "editor_cell_name_fantasy_resort_default")]
    [InlineData(CellType.Obelisk, CellSkin.Classic, -1, "editor_cell_name_default")]
    public void Cells_that_a_map_maker_lays_have_names(CellType type, CellSkin theme, int place, string name)
    {
        using var game = new TestGame();
        game.Do(() => Assert.Equal(name, CellNameUtil.GetCellLocalizedNameKey(type, theme, place).Value));
    }
}
