namespace Mercavia;

/// <summary>The lesson's shield, for the one cell that its script names. It asks the window itself: nothing enters the log.</summary>
public sealed class TutorialShieldTurnCommand(IBoardManager board, IMatchView view, int cellId) : TurnCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        var seat = new StrategySeat(CurrentActivePlayer, BoardManager, view, TurnType.Shield);
        var config = new ShieldTurnConfig(BoardManager, cell => cell.Id == cellId);
        new GuiShieldStrategySelector(seat) { ShowCancelButton = false }.SelectStrategy(config, (_, _) =>
        {
            var look = BoardManager.CardsCatalog.GetViewData(CardType.Shield, CardDeckType.Classic);
            Events.ShowCardEffect(new CardData(CardType.Shield, 1, look, CardDeckType.Classic), cellId);
            config.Cells[0].HasShield = true;
            Complete();
        });
    }
}
