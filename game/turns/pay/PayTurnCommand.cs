namespace Mercavia;

/// <summary>
/// Somebody owes money: pays it, sells property for it, or goes bankrupt. Never hands the turn on.
/// </summary>
/// <param name="debtor">Decides himself what to sell, also in another's turn.</param>
/// <param name="creditor">Null for the bank.</param>
public sealed class PayTurnCommand(IBoardManager board, Player debtor, Player? creditor, uint price) : TurnCommand(board)
{
    public PaymentCause Cause { get; init; }

    /// <summary>There was no debt.</summary>
    public Action? OnNoNeedToPay { get; init; }

    /// <summary>The cash doesn't cover it, but what he owns does.</summary>
    public Action? OnCantPayNow { get; init; }

    /// <summary>The money has moved, as much of it as there was.</summary>
    public Action? OnMoneyPayed { get; init; }

    protected override void OnExecute(object?[] args)
    {
        if (price == 0)
            OnNoNeedToPay?.Invoke();
        else if (debtor.PlayerInventory.IsEnoughMoney(price))
            Pay(price);
        else
        {
            var config = new PayTurnConfig(BoardManager, debtor, price) { Creditor = creditor, Cause = Cause };
            if (config.IsWithinReach)
            {
                OnCantPayNow?.Invoke();
                AskDebtor(config);
                return;
            }
            GoBankrupt(config, selfDecision: false);
        }
        Complete();
    }

    void AskDebtor(PayTurnConfig config)
    {
        var question = new DecisionTurnCommand<PayTurnDecision>(BoardManager, TurnType.Pay, config) { Player = debtor };
        Run(question, () =>
        {
            if (question.Decision!.Strategy == PayStrategy.Bankrupt)
                GoBankrupt(config, selfDecision: true);
            else
            {
                BoardManager.SellProperty(debtor, question.Decision.CellIds);
                Pay(price);
            }
            Complete();
        });
    }

    void Pay(uint amount, bool isLast = false)
    {
        if (creditor != null)
            GameplayInventory.PlayerPayToPlayer(debtor, creditor, amount, Cause);
        else
            GameplayInventory.PlayerPayToBank(debtor, amount, Cause);
        // Whoever hears of the payment sees who is ruined.
        if (isLast)
            debtor.PlayerInventory.Money = 0;
        OnMoneyPayed?.Invoke();
    }

    void GoBankrupt(PayTurnConfig config, bool selfDecision)
    {
        Log.Info($"player {debtor.Id} going bankrupt, selfDecision {selfDecision}");
        BoardManager.SellProperty(debtor, config.CellIds);
        Pay(Math.Min(debtor.PlayerInventory.Money, price), isLast: true);
        BoardManager.SetPlayerBankrupt(debtor, selfDecision, creditor);
    }
}
