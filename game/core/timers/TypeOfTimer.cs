namespace Mercavia;

/// <summary>What a shared countdown is for; with an id it names one timer.</summary>
public enum TypeOfTimer
{
    Undefined = 0,
    RatingResetTimer = 1,
    WaitStartMatchTimer = 2,
    TournamentRemainingTimer = 3,
    NewTicketsIssuedTimer = 4,
    TournamentTillTimer = 5,
    TournamentShowresultsTimer = 6,
    DailyTaskTimer = 7,
    DailyRatingResetTimer = 8,
    SelectCharTimer = 9,
    ExchangeCooldownTimer = 10,
    OfferTimer = 12,
    AdvertisementNotAvailable = 13,
    ItemBuyingTimer = 14,
    InvestorPassStartTimer = 15,
    InvestorPassEndTimer = 16,
    BoardTimer = 17,
    DoubleCupsTimer = 18,
    HeartsTimer = 19,
}
