namespace Mercavia;

/// <summary>A fine takes what cash there is. Only a player without any sells property for it.</summary>
static class FineCard
{
    [Card(CardType.Fine)]
    static void Pay(CardPlay play)
    {
        uint penalty = play.Board.Prices.Penalty;
        uint amount = Math.Min(play.Drawer.PlayerInventory.Money, penalty);
        if (amount == 0)
        {
            play.Start(new PayTurnCommand(play.Board, play.Drawer, null, penalty) { Cause = new(PaymentReason.Fine) });
            return;
        }
        play.ShowEffect();
        play.Board.GameplayInventory.PlayerPayToBank(play.Drawer, amount, new(PaymentReason.Fine));
        play.PassTurn();
    }
}
