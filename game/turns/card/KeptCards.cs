namespace Mercavia;

/// <summary>Cards that a player keeps until he needs them: for the next rent, or to get off an island.</summary>
static class KeptCards
{
    [Card(CardType.DiscountCoupon), Card(CardType.BlackMark), Card(CardType.RoadHome)]
    static void Keep(CardPlay play) => play.Keep();
}
