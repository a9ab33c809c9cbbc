namespace Mercavia.Tests.Match;

/// <summary>What chance decides in a turn is nobody's word, and nobody knows it before he must.</summary>
public class DrawTests
{
    /// <summary>What a player's window shows is drawn as he is asked, all else once he has decided. He always sends the same.</summary>
    [Theory]
    [InlineData(CellType.Chance, false)]
    [InlineData(CellType.Start, false)]
    [InlineData(CellType.City, true)]
    [InlineData(CellType.TravelWonderland, true)]
    public void Draws_follow_from_the_services_last_number(CellType place, bool isAfterDecision)
    {
        int[] numbers = [.. Enumerable.Range(1, 8)];
        int Count(Func<int, string> play) => numbers.Select(play).Distinct().Count();
        Assert.Equal(isAfterDecision, Count(number => Play(place, 9, number)) > 1);
        Assert.Equal(!isAfterDecision, Count(number => Play(place, number, 9)) > 1);
        // Without numbers the match goes on as it began, and his device draws.
        Assert.Equal(1, Count(_ => Play(place, 0, 0)));
    }

    static string Play(CellType place, int before, int withDecision)
    {
        CardType[] cards = [CardType.Shield, CardType.RoadHome, CardType.Fine];
        CellType[] cells = [CellType.City, CellType.City, CellType.City, CellType.TravelWonderland];
        using var match = TestMatch.Open(cards, out var player, out _, cells);
        string drawn = "";
        match.Board.Events.StartCellEffectDrawn += (_, _, effect) => drawn += effect;
        match.Board.Events.PlayerDrawnCard += (_, card) => drawn += card.CardType;
        match.Do(() =>
        {
            var board = match.Board;
            for (int cell = 1; cell <= 3; cell++)
                board.SetCellLevelAndOwner(cell, 0, player);
            board.Chance.Renew(before);
            var (command, decision) = place switch
            {
                CellType.Chance => (new CardTurnCommand(board, board.Map.GetAllCells()[0]), new CardTurnDecision([], 0)),
                CellType.Start => (
                    new EnterStartCellCommand(board, board.Map.GetAllCells()[0]),
                    new StartCellTurnDecision((int)StartCellEffectType.UpgradeChosenCity, 0)
                ),
                CellType.City => (new UpgradeRandomCityCommand(board), new UpgradeRandomCityTurnDecision(1, 0)),
                _ => (
                    (ICommand)new RandomTravelTurnCommand(board, board.Map.GetAllCells()[4]),
                    (ITurnDecision)new RandomTravelTurnDecision(true, 1, 0)
                ),
            };
            command.Execute();
            board.Chance.Renew(withDecision);
            match.Decisions.Add(player.Id, decision);
            drawn += (match.Decisions.Request?.Config as BuyCityTurnConfig)?.Cell.Id;
            drawn += place == CellType.TravelWonderland ? player.CurrentCellId : "";
        });
        return drawn;
    }
}
