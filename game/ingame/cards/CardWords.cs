using Mercavia.Engine;

namespace Mercavia;

/// <summary>What cards say, and in which glaze: it tells whether they help, harm or are kept.</summary>
static class CardWords
{
    /// <summary>A live text, filled with the match's prices.</summary>
    public static IRxLocale? GetDescription(CardData card, PricesConfig prices) =>
        Localization.GetRxLocale(card.ViewData.CardDescriptionLocaleKey, card.CardType switch
        {
            CardType.HappyBirthday => [Formatter.FormatInt(prices.GiftMoney)],
            CardType.ElectricityOutage => [prices.BlackOutMoves],
            CardType.Fine => [Formatter.FormatUint(prices.Penalty)],
            CardType.RabbitHole => [Formatter.FormatUint(prices.AliceKeyBounsAmount), Formatter.FormatUint(prices.NoAliceKeysBonusAmount)],
            CardType.HappyBirthdayRandom => [Formatter.FormatInt(prices.RandomGiftMin), Formatter.FormatInt(prices.RandomGiftMax)],
            _ => [],
        });

    public static Glaze GetGlaze(CardType card) => card switch
    {
        CardType.DiscountCoupon or CardType.RoadHome => Glaze.Iris,
        CardType.Fine or CardType.BlackMark or CardType.LuxuryTax or CardType.LostIsland or CardType.RoyalGift or CardType.GoToWorldTournament
            or CardType.RogueTrap or CardType.Pardon => Glaze.Coral,
        _ => Glaze.Leaf,
    };
}
