using Mercavia.Engine;

namespace Mercavia;

/// <summary>What chance cards say, and the colour behind their pictures.</summary>
static class CardStory
{
    /// <summary>What the card says, filled with the match's prices.</summary>
    public static IRxLocale? Describe(CardData card, PricesConfig prices) =>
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

    /// <summary>Tells whether a card helps, harms or is kept.</summary>
    public static Glaze GlazeOf(CardType card) =>
        card switch
        {
            CardType.DiscountCoupon or CardType.RoadHome => Glaze.Iris,
            CardType.Fine
            or CardType.BlackMark
            or CardType.LuxuryTax
            or CardType.LostIsland
            or CardType.RoyalGift
            or CardType.GoToWorldTournament
            or CardType.Pardon => Glaze.Coral,
            _ => Glaze.Leaf,
        };

    /// <summary>Says the same to the ear.</summary>
    public static string SoundOf(CardType card) => GlazeOf(card) == Glaze.Coral ? Sounds.NewsBad : Sounds.NewsGood;
}
