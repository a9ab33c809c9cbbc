using Mercavia.Engine;

namespace Mercavia;

/// <summary>Cards of one kind that the backend has just opened.</summary>
/// <param name="Prizes">What lay in them: amounts by item or currency.</param>
public sealed record ExchangeCard(string CardId, IReadOnlyDictionary<string, ulong> Prizes) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndExchangeCard;
}

/// <summary>Unpacks what lies in cards. A chest among it can be opened at once.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndExchangeCard)]
public sealed class UIExchangeCardController(IContext context) : RequestWindow<ExchangeCard>(context)
{
    UIExchangeCardView _view = null!;
    IReadOnlyDictionary<string, ulong> _prizes = new Dictionary<string, ulong>();

    protected override void Open(IUIBinder binder, ExchangeCard request)
    {
        _prizes = request.Prizes;
        // The sums are told before the player has seen what makes them rise.
        AtClose(Purse.Hold(World));
        _view = CreateView<UIExchangeCardView>(binder, WindowNames.UIExchangeCardView, GUILayer.TopWindows, WindowId);
        var (header, words) = Describe(DailyTaskUtils.GetType(request.CardId));
        _view.Tell(header, words);
        _view.Unpack(SkinIndicatorFactory.Describe(request.Prizes));
    }

    protected override void OnBindAction(IUIBinder binder) => binder.BindAction(EventSource.CardRewardAccept, OnAccepted, WindowId);

    public override void Escape() => OnAccepted();

    static (Phrase Header, Phrase Words) Describe(DailyRewardType type) =>
        type switch
        {
            DailyRewardType.ThreeTasksReward => (Locales.GameUI.DailyTasksTxtReward3Task, Locales.GameUI.DailyTasksCompletedDescription01),
            DailyRewardType.FiveTasksReward => (Locales.GameUI.DailyTasksTxtReward5Task, Locales.GameUI.DailyTasksCompletedDescription02),
            DailyRewardType.BonusTasksReward => (
                Locales.GameUI.DailyTasksTxtRewardBonusPrize,
                Locales.GameUI.DailyTasksCompletedDescription01
            ),
            _ => (Locales.GameUI.DailyTasksTxtRewardIndividualTask, Locales.GameUI.DailyTasksTxtDescription214),
        };

    void OnAccepted()
    {
        if (IsClosing)
            return;
        _view.TakeHome();
        OnAfterClosed(_ => LootboxesManager.OfferToOpen(_prizes.Keys));
        Close();
    }
}
