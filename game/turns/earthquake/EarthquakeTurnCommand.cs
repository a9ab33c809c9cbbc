namespace Mercavia;

/// <summary>An opponent loses a building, and the land under it.</summary>
/// <param name="card">Is seen at work where it strikes, too.</param>
public sealed class EarthquakeTurnCommand(IBoardManager board, CardData card) : CellTurnCommand(board)
{
    [Card(CardType.Earthquake)]
    static void OnCard(CardPlay play)
    {
        play.ShowEffect();
        play.Start(new EarthquakeTurnCommand(play.Board, play.Card));
    }

    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        Pick(TurnType.Earthquake, new EarthquakeTurnConfig(BoardManager, player), Events.InformCantApplyEarthquake, cell =>
        {
            Events.ShowCardEffect(card, cell.Id);
            BoardManager.ApplyEarthquake(cell.Id);
        });
    }
}
