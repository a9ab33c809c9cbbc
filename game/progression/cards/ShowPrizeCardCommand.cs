namespace Mercavia;

/// <summary>
/// Opens cards of a kind, if the player has earned any, and shows him what lay in them. It completes when their window is open, or waits for the menu.
/// </summary>
public sealed class ShowPrizeCardCommand(string cardId, int cardsCount, IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        if (cardsCount > 0 && PrizeCardManager.IsPrizeCardExist(cardId))
            Open();
        else
            DailyTaskManager.ForceUpdateTasks(() => PrizeCardManager.RequestPrizeCards(OpenIfThere, Fail), Fail);
    }

    /// <summary>Nobody waits for a card that won't come.</summary>
    void Fail(string error)
    {
        LobbyUIManager.SomethingWentWrong();
        Complete();
    }

    void OpenIfThere()
    {
        if (cardsCount > 0 && PrizeCardManager.IsPrizeCardExist(cardId))
        {
            Open();
            return;
        }
        Log.Info($"can't show prize card '{cardId}': prize card manager doesn't contains it");
        DailyTaskManager.RequestTasks();
        DailyRewardsManager.RequestReceivedRewardsState();
        Complete();
    }

    void Open() => PrizeCardManager.ExchangePrizeCards(cardId, cardsCount, prizes =>
        {
            if (SkinIndicatorFactory.Describe(prizes).Count > 0)
                LateArrivals.Show(this, new ExchangeCard(cardId, prizes));
            Complete();
        });
}
