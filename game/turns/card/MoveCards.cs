/*
 * Moves the drawer of a card to a cell found by type, by its tournament or by the jail rule. Where
 * he is moved, the command only completes, without handing the turn on.
 */
namespace Mercavia;

/// <summary>Cards that send their player somewhere. The cell where he arrives carries the turn on.</summary>
static class MoveCards
{
    /// <summary>
    /// HasPlace reads this too, and takes a card without an entry as having its place.
    /// </summary>
    static readonly Dictionary<CardType, CellType> Places = new()
    {
        [CardType.StartOver] = CellType.Start,
        [CardType.MeetTheRabbit] = CellType.Start,
        [CardType.TouristTrip] = CellType.Tournament,
        [CardType.LuxuryTax] = CellType.Tax,
        [CardType.InvitationTravelNextTurn] = CellType.TravelNextTurn,
        [CardType.InvitationTravel] = CellType.Travel,
        [CardType.MirrorReflection] = CellType.TravelWonderland,
    };

    /// <summary>Whether a board has the place to which a card sends. On players' own boards other cells may stand there.</summary>
    public static bool HasPlace(Map map, CardType card) =>
        card == CardType.LostIsland
            ? map.GetCell(static cell => cell.CellData.CellType.IsTrap()) != null
            : !Places.TryGetValue(card, out var place) || map.GetCell(place) != null;

    /// <summary>
    /// A card type listed here needs an entry in Places, or the lookup throws.
    /// </summary>
    [Card(CardType.StartOver), Card(CardType.MeetTheRabbit), Card(CardType.TouristTrip), Card(CardType.LuxuryTax)]
    [Card(CardType.InvitationTravelNextTurn), Card(CardType.InvitationTravel), Card(CardType.MirrorReflection)]
    static void ToPlace(CardPlay play) => play.MoveTo(Places[play.Card.CardType]);

    [Card(CardType.GoToWorldTournament)]
    static void ToTournament(CardPlay play)
    {
        // HasPlace doesn't rule this card out, so a board without a tournament is handled here;
        // nobody moves, so the turn must be passed.
        if (play.Board.Map.GetCell(cell => cell.HasTournament) is not { } target)
        {
            play.Board.Events.InformCantGoToTournamentCity(play.Drawer);
            play.PassTurn();
            return;
        }
        // Comes before the move, as it shows the card on the drawer's current cell.
        play.ShowEffect();
        play.Board.PlayerMover.MoveToCell(play.Drawer, target);
        play.Finish();
    }

    [Card(CardType.LostIsland)]
    static void ToJail(CardPlay play)
    {
        play.ShowEffect();
        play.Board.SendToJail(play.Drawer);
        // PassTurn here would hand the turn on as well.
        play.Finish();
    }
}
