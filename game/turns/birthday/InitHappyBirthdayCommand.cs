namespace Mercavia;

/// <summary>Base of the cards for which all opponents give the player a present. Never hands the turn on.</summary>
public abstract class InitHappyBirthdayCommand(IBoardManager board) : TurnCommand(board)
{
    readonly PriorityQueue<(Player Player, uint Present), (long, int)> _debtors = new();

    /// <summary>Asked once for every player of the match, whoever he is: chance is drawn alike on every client.</summary>
    protected abstract int GetPresent();

    protected override void OnExecute(object?[] args)
    {
        var receiver = CurrentActivePlayer;
        bool canForce = BoardManager.RulesConfig.GeneralSettings.CanCardsForcePay;
        foreach (var player in PlayersHolder.Players)
        {
            uint present = (uint)GetPresent();
            if (player.IsBankrupt || player.Team == receiver.Team)
                continue;
            if (!canForce)
                present = Math.Min(present, player.PlayerInventory.Money);
            if (present == 0)
                continue;
            if (!player.PlayerInventory.IsEnoughMoney(present))
            {
                // Who has more lasts longer, wherever he sits.
                _debtors.Enqueue((player, present), (new PayTurnConfig(BoardManager, player, present).Fortune, player.NetPlayer.SlotIndex));
                continue;
            }
            Events.InformPlayerPaysBirthdayPresent(receiver, player, present);
            GameplayInventory.PlayerPayToPlayer(player, receiver, present, new(PaymentReason.Birthday));
        }
        CollectDebts(receiver);
    }

    void CollectDebts(Player receiver)
    {
        if (_debtors.TryDequeue(out var debtor, out _))
            Run(new PayTurnCommand(BoardManager, debtor.Player, receiver, debtor.Present) { Cause = new(PaymentReason.Birthday) }, () =>
                CollectDebts(receiver)
            );
        else
            Complete();
    }
}
