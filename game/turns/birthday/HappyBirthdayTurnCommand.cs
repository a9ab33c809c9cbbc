namespace Mercavia;

/// <summary>All opponents give the player who drew the card a present. Never hands the turn on.</summary>
/// <param name="getPresent">Asked once for every player of the match, whoever he is: chance is drawn alike on every client.</param>
public sealed class HappyBirthdayTurnCommand(IBoardManager board, Func<int> getPresent) : TurnCommand(board)
{
    const int Step = 10_000;

    readonly Queue<(Player Player, uint Present)> _debtors = new();

    [Card(CardType.HappyBirthday)]
    static void OnCard(CardPlay play) => Celebrate(play, () => play.Board.Prices.GiftMoney);

    [Card(CardType.HappyBirthdayRandom)]
    static void OnRandomCard(CardPlay play)
    {
        var prices = play.Board.Prices;
        Celebrate(play, () => Step * play.Board.Chance.Common.Next(prices.RandomGiftMin / Step, prices.RandomGiftMax / Step + 1));
    }

    static void Celebrate(CardPlay play, Func<int> getPresent)
    {
        play.ShowEffect();
        play.Start(new HappyBirthdayTurnCommand(play.Board, getPresent));
    }

    protected override void OnExecute(object?[] args)
    {
        var receiver = CurrentActivePlayer;
        bool canForce = BoardManager.RulesConfig.GeneralSettings.CanCardsForcePay;
        foreach (var player in PlayersHolder.Players)
        {
            uint present = (uint)getPresent();
            if (player.IsBankrupt || player.Team == receiver.Team)
                continue;
            if (!canForce)
                present = Math.Min(present, player.PlayerInventory.Money);
            if (present == 0)
                continue;
            if (!player.PlayerInventory.IsEnoughMoney(present))
            {
                _debtors.Enqueue((player, present));
                continue;
            }
            Events.InformPlayerPaysBirthdayPresent(receiver, player, present);
            GameplayInventory.PlayerPayToPlayer(player, receiver, present);
        }
        CollectDebts(receiver);
    }

    void CollectDebts(Player receiver)
    {
        if (_debtors.TryDequeue(out var debtor))
            Run(new PayTurnCommand(BoardManager, debtor.Player, receiver, debtor.Present), () => CollectDebts(receiver));
        else
            Complete();
    }
}
