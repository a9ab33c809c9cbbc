using Mercavia.Engine;

namespace Mercavia;

/// <summary>Cards that the player has earned with his tasks, by their kinds. What lies in one he learns when he opens it.</summary>
public interface IPrizeCardManager
{
    /// <summary>Cards of a kind were opened: tells it with what lay in them, amounts by item or currency. Nothing lay in those that couldn't be.</summary>
    event Action<string, IReadOnlyDictionary<string, ulong>>? CardExchanged;

    /// <summary>Asks the server which cards wait.</summary>
    void RequestPrizeCards(Action? onSuccess = null, Action<string>? onFailure = null);

    /// <summary>Opens some cards of a kind. <see cref="CardExchanged"/> tells everybody else, too.</summary>
    /// <param name="then">Gets what lay in them. While the backend can't be reached the player may go on, so it may come when he is elsewhere.</param>
    void ExchangePrizeCards(string cardId, int count, Action<IReadOnlyDictionary<string, ulong>>? then = null);

    /// <summary>Whether one of this kind waits, as far as the server has said.</summary>
    bool IsPrizeCardExist(string cardId);
}

/// <inheritdoc cref="IPrizeCardManager"/>
public sealed class PrizeCardManager : Entity, IPrizeCardManager
{
    readonly Dictionary<string, int> _cards = [];

    public PrizeCardManager(IContext context)
        : base(context)
    {
        GameService.ExecuteAfterEachLogin(_cards.Clear);
        GameDays.Began += _ => _cards.Clear();
    }

    public event Action<string, IReadOnlyDictionary<string, ulong>>? CardExchanged;

    public bool IsPrizeCardExist(string cardId) => _cards.GetValueOrDefault(cardId) > 0;

    public void RequestPrizeCards(Action? onSuccess = null, Action<string>? onFailure = null) =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetRewards.MakeSeveralAttempts()
                .OnSuccess(box =>
                {
                    _cards.Clear();
                    foreach (var (card, count) in box.UnviewedCards)
                        _cards[card] = count;
                    onSuccess?.Invoke();
                })
                .OnFailure(error =>
                {
                    Log.Error(error);
                    onFailure?.Invoke(error);
                })
        );

    public void ExchangePrizeCards(string cardId, int count, Action<IReadOnlyDictionary<string, ulong>>? then)
    {
        // Whatever comes of it, the server has to be asked what is left.
        _cards.Remove(cardId);
        GameService.ExecuteCloudScript(
            CloudScripts
                .ExchangeRewardCards.WithPayload(new(cardId, count))
                .MakeSeveralAttempts()
                .OnSuccess(prizes =>
                {
                    DailyRewardsManager.RequestReceivedRewardsState();
                    var amounts = prizes.ToDictionary(prize => prize.Key, prize => (ulong)prize.Value);
                    // What shows them lets the purse wait for the new sums.
                    End(amounts);
                    new ProcessRewardsCommand(Context, amounts).Execute();
                })
                .OnFailure(error =>
                {
                    Log.Error($"The card {cardId} can't be opened: {error}");
                    // Somebody may have opened it on another device, or the day is over.
                    DailyTaskManager.RequestTasks();
                    DailyRewardsManager.RequestReceivedRewardsState();
                    End(new Dictionary<string, ulong>());
                    LobbyUIManager.SomethingWentWrong();
                })
        );

        void End(IReadOnlyDictionary<string, ulong> prizes)
        {
            CardExchanged.Raise(World, cardId, prizes);
            then?.Invoke(prizes);
        }
    }
}
