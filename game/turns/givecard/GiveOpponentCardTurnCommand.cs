namespace Mercavia;

/// <summary>Cards that harm whoever gets them: team-mates don't.</summary>
public sealed class GiveOpponentCardTurnCommand(IBoardManager board, TurnType turnType, CardData card)
    : GivePlayerCardTurnCommand(board, turnType, card)
{
    [Card(CardType.RoyalRevenge)]
    static void OnRevenge(CardPlay play) => Give(play, TurnType.PlayerForRoyalRevenge, play.Card);

    [Card(CardType.RoyalCroquet)]
    static void OnCroquet(CardPlay play) => Give(play, TurnType.PlayerForRoyalCroquet, play.Card);

    // What the reported player gets is a black mark that looks like the report.
    [Card(CardType.ReportToQueen)]
    static void OnReport(CardPlay play) =>
        Give(play, TurnType.PlayerForReportToQueen, play.Card with { CardType = CardType.BlackMark, Count = 1 });

    static void Give(CardPlay play, TurnType turnType, CardData card) =>
        Give(play, new GiveOpponentCardTurnCommand(play.Board, turnType, card));

    protected override bool CanPlayerBeChosen(Player player) => player.Team != CurrentActivePlayer.Team;
}
