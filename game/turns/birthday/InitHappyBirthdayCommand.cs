namespace Mercavia;

/// <summary>Base of the cards for which all opponents give the player a present. Never hands the turn on.</summary>
public abstract class InitHappyBirthdayCommand(IBoardManager board) : TurnCommand(board)
{
    readonly Queue<(Player Player, uint Present)> _debtors = new();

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
                _debtors.Enqueue((player, present));
                continue;
            }
            Events.InformPlayerPaysBirthdayPresent(receiver, player, present);
            GameplayInventory.PlayerPayToPlayer(player, receiver, present, new(PaymentReason.Birthday));
        }
        CollectDebts(receiver);
    }

    void CollectDebts(Player receiver)
    {
        if (_debtors.TryDequeue(out var debtor))
            Run(new PayTurnCommand(BoardManager, debtor.Player, receiver, debtor.Present) { Cause = new(PaymentReason.Birthday) }, () =>
                CollectDebts(receiver)
            );
        else
            Complete();
    }
}
