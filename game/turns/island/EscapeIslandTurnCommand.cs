/*
 * Counts down the turns of an arrested player and, while some are left, asks how he wants to
 * leave. Paying or using a card frees him before an ordinary throw. Rolling is settled in Roll,
 * where the throw that frees him also moves him, and any other ends his turn.
 */
namespace Mercavia;

/// <summary>
/// The turn of a player who stands where players are held. He tries to get away, until his time there is over and he throws the dice as
/// ever.
/// </summary>
[OnCell(CellCommand.LostIslandBefore), OnCell(CellCommand.EscapeRogueTrap)]
public sealed class EscapeIslandTurnCommand(IBoardManager board, Cell cell) : TurnCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        // Counts before asking: a player with 1 left goes to 0 and throws freely, without a
        // decision.
        if (--player.RemainingTurnsArrested <= 0)
        {
            ThrowDice();
            return;
        }
        var config = new EscapeIslandTurnConfig(BoardManager, player, cell.CellData.TrapSettings.TrapReleaseCost);
        Ask(cell.CellData.CellType == CellType.Island ? TurnType.EscapeIsland : TurnType.EscapeRogueTrap, config, decision =>
        {
            if (decision.Strategy == EscapeIslandStrategy.Roll)
            {
                Roll(player);
                return;
            }
            if (decision.Strategy == EscapeIslandStrategy.Pay)
                GameplayInventory.PlayerPayToBank(player, config.Price, new(PaymentReason.Place, cell));
            else
            {
                // The `!` needs a RoadHome in the inventory; the config's Check turns a Card
                // decision without one into Roll.
                Events.InformCardApplied(player.PlayerInventory.RemoveCard(CardType.RoadHome)!);
                GameplayInventory.UpdateWithPlayer(player);
            }
            player.RemainingTurnsArrested = 0;
            Events.InformPlayerEscapesJail(player);
            ThrowDice();
        });
    }

    void Roll(Player player)
    {
        // The count has already dropped in this turn, so this holds only if it was TrapDuration +
        // 1 before.
        if (player.RemainingTurnsArrested == cell.CellData.TrapSettings.TrapDuration)
            Events.InformEscapedJailFirstTry();
        var roll = BoardManager.Chance.Dice.Generate();
        Events.InformDiceThrown(player, roll);
        Events.ShowDiceAnimation(player, roll, roll.IsEqual, GadgetID.Empty);
        if (!roll.IsEqual)
        {
            EndTurn();
            return;
        }
        // He keeps his throw where doubles throw again.
        if (!BoardManager.RulesConfig.ThrowDiceRules.Contains(ThrowDiceRule.ThrowDiceAgainIfEquals))
            player.RollsAllowed--;
        player.RemainingTurnsArrested = 0;
        // The doubles that freed him count as the first in a row.
        player.EqualRollsInARow = 1;
        BoardManager.PlayerMover.MovePlayerForward(player, roll.Sum);
        Events.InformPlayerEscapesJail(player);
        Complete();
    }
}
