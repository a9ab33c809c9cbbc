using Mercavia.Engine;

namespace Mercavia;

/// <summary>Base of the windows that show a chance card.</summary>
public abstract class UICardViewControllerBase<TRequest>(IContext context, PricesConfig prices)
    : RequestWindow<LogicAtomWindowGameplay, TRequest>(context)
    where TRequest : notnull
{
    protected UICardView View { get; private set; } = null!;

    /// <param name="card">The one to begin with.</param>
    protected void Open(IUIBinder binder, CardData card)
    {
        View = CreateView<UICardView>(binder, GetPrefabName(card), GUILayer.TopWindows);
        Show(card);
    }

    /// <summary>Each deck has its own look.</summary>
    protected virtual string GetPrefabName(CardData card) => card.ViewData.CardsViewPrefabName ?? WindowNames.UICardView;

    protected void Show(CardData card) => View.ShowCard(card, GetCardDescriptionRxLocale(card), GetBackground(card.CardType));

    /// <summary>What the card says, filled with the match's prices.</summary>
    IRxLocale? GetCardDescriptionRxLocale(CardData card) =>
        Localization.GetRxLocale(
            card.ViewData.CardDescriptionLocaleKey,
            card.CardType switch
            {
                CardType.HappyBirthday => [Formatter.FormatInt(prices.GiftMoney)],
                CardType.ElectricityOutage => [prices.BlackOutMoves],
                CardType.Fine => [Formatter.FormatUint(prices.Penalty)],
                CardType.RabbitHole =>
                [
                    Formatter.FormatUint(prices.AliceKeyBounsAmount),
                    Formatter.FormatUint(prices.NoAliceKeysBonusAmount),
                ],
                CardType.HappyBirthdayRandom => [Formatter.FormatInt(prices.RandomGiftMin), Formatter.FormatInt(prices.RandomGiftMax)],
                _ => [],
            }
        );

    /// <summary>The glaze behind the picture tells whether a card helps, harms or is kept.</summary>
    static Glaze GetBackground(CardType card) =>
        card switch
        {
            CardType.DiscountCoupon or CardType.RoadHome => Glaze.Iris,
            CardType.Fine
            or CardType.BlackMark
            or CardType.LuxuryTax
            or CardType.LostIsland
            or CardType.RoyalGift
            or CardType.GoToWorldTournament
            or CardType.RogueTrap
            or CardType.Pardon => Glaze.Coral,
            _ => Glaze.Leaf,
        };
}
