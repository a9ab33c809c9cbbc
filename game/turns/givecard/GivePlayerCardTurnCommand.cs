namespace Mercavia;

/// <summary>The player who drew a card hands it to another one, for whom it works later. Never hands the turn on.</summary>
/// <param name="toOpponent">Team-mates don't get it.</param>
public sealed class GivePlayerCardTurnCommand(IBoardManager board, TurnType turnType, CardData card, bool toOpponent) : TurnCommand(board)
{
    [Card(CardType.WonderlandPortal)]
    static void OnPortal(CardPlay play) => Give(play, TurnType.PlayerForWonderlandPortal, play.Card, toOpponent: false);

    [Card(CardType.Pardon)]
    static void OnPardon(CardPlay play) => Give(play, TurnType.PlayerForPardon, play.Card, toOpponent: false);

    [Card(CardType.RoyalRevenge)]
    static void OnRevenge(CardPlay play) => Give(play, TurnType.PlayerForRoyalRevenge, play.Card, toOpponent: true);

    [Card(CardType.RoyalCroquet)]
    static void OnCroquet(CardPlay play) => Give(play, TurnType.PlayerForRoyalCroquet, play.Card, toOpponent: true);

    // What the reported player gets is a black mark that looks like the report.
    [Card(CardType.ReportToQueen)]
    static void OnReport(CardPlay play) =>
        Give(play, TurnType.PlayerForReportToQueen, play.Card with { CardType = CardType.BlackMark, Count = 1 }, toOpponent: true);

    static void Give(CardPlay play, TurnType turnType, CardData card, bool toOpponent)
    {
        var turn = new GivePlayerCardTurnCommand(play.Board, turnType, card, toOpponent);
        play.Start(turn, () => play.ShowEffectOn(turn.SelectedPlayer?.CurrentCellId));
    }

    /// <summary>Who got it; null when nobody was there to get it.</summary>
    public Player? SelectedPlayer { get; private set; }

    protected override void OnExecute(object?[] args)
    {
        var giver = CurrentActivePlayer;
        Player[] players = [.. PlayersHolder.Players.Where(player => toOpponent ? player.Team != giver.Team : player != giver)];
        if (players.Length == 0)
        {
            Complete();
            return;
        }
        Ask(turnType, new GivePlayerCardTurnConfig(BoardManager, players), decision =>
        {
            SelectedPlayer = PlayersHolder.GetPlayerById(decision.PlayerId)!;
            SelectedPlayer.PlayerInventory.AddCard(card);
            GameplayInventory.UpdateWithPlayer(SelectedPlayer);
            Complete();
        });
    }
}
