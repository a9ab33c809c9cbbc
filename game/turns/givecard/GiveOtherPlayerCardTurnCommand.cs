/*
 * Starts a giving turn for the portal and the pardon, each with its own turn type; the base class
 * asks for the receiver and hands the card over.
 */
namespace Mercavia;

/// <summary>Cards that anybody but their drawer can get.</summary>
public sealed class GiveOtherPlayerCardTurnCommand(IBoardManager board, TurnType turnType, CardData card)
    : GivePlayerCardTurnCommand(board, turnType, card)
{
    [Card(CardType.WonderlandPortal)]
    static void OnPortal(CardPlay play) =>
        Give(play, new GiveOtherPlayerCardTurnCommand(play.Board, TurnType.PlayerForWonderlandPortal, play.Card));

    [Card(CardType.Pardon)]
    static void OnPardon(CardPlay play) => Give(play, new GiveOtherPlayerCardTurnCommand(play.Board, TurnType.PlayerForPardon, play.Card));

    /// <summary>
    /// Team-mates pass here; the base class has already left out the bankrupt.
    /// </summary>
    protected override bool CanPlayerBeChosen(Player player) => player != CurrentActivePlayer;
}
