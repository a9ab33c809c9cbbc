namespace Mercavia;

/// <summary>An opponent loses a building, and the land under it.</summary>
public sealed class EarthquakeTurnCommand(IBoardManager board) : CellTurnCommand(board)
{
    [Card(CardType.Earthquake)]
    static void OnCard(CardPlay play)
    {
        play.ShowEffect();
        play.Start(new EarthquakeTurnCommand(play.Board));
    }

    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        Pick(TurnType.Earthquake, new EarthquakeTurnConfig(BoardManager, player), Events.InformCantApplyEarthquake, cell =>
            BoardManager.ApplyEarthquake(cell.Id)
        );
    }
}
