namespace Mercavia;

/// <summary>Cards that send their player somewhere. The cell where he arrives carries the turn on.</summary>
static class MoveCards
{
    [Card(CardType.StartOver), Card(CardType.MeetTheRabbit)]
    static void ToStart(CardPlay play) => play.MoveTo(CellType.Start);

    [Card(CardType.TouristTrip)]
    static void ToTournamentCell(CardPlay play) => play.MoveTo(CellType.Tournament);

    [Card(CardType.LuxuryTax)]
    static void ToTaxOffice(CardPlay play) => play.MoveTo(CellType.Tax);

    [Card(CardType.InvitationTravelNextTurn)]
    static void ToTravelNextTurn(CardPlay play) => play.MoveTo(CellType.TravelNextTurn);

    [Card(CardType.InvitationTravel)]
    static void ToTravel(CardPlay play) => play.MoveTo(CellType.Travel);

    [Card(CardType.MirrorReflection)]
    static void ToTravelWonderland(CardPlay play) => play.MoveTo(CellType.TravelWonderland);

    [Card(CardType.GoToWorldTournament)]
    static void ToTournament(CardPlay play)
    {
        if (play.Board.Map.GetCell(cell => cell.HasTournament) is not { } target)
        {
            play.Board.Events.InformCantGoToTournamentCity(play.Drawer);
            play.PassTurn();
            return;
        }
        play.ShowEffect();
        play.Board.PlayerMover.MoveToCell(play.Drawer, target);
        play.Finish();
    }

    [Card(CardType.LostIsland)]
    static void ToJail(CardPlay play)
    {
        play.ShowEffect();
        play.Board.SendToJail(play.Drawer);
        play.Finish();
    }
}
