namespace Mercavia;

/// <summary>
/// A player throws the dice and his pawn moves. The decision tells only which boosters help; the dice fall alike on every client.
/// </summary>
[OnCell(CellCommand.ThrowDice)]
public class ThrowDiceTurnCommand(IBoardManager board, Cell cell) : TurnCommand(board)
{
    const int DoubleCooldown = 3;

    /// <summary>The pawn must have this to move; null for any throw. Whoever sets it takes it away again.</summary>
    public Func<IDiceRollResult, bool>? MoveCondition { get; set; }

    /// <summary>The last throw; null before the first, and when none was allowed.</summary>
    public IDiceRollResult? RollResult { get; private set; }

    protected override void OnExecute(object?[] args)
    {
        RollResult = null;
        var player = CurrentActivePlayer;
        if (player.RollsAllowed <= 0)
        {
            Log.Warning($"Trying to throw dice on cell {cell.Id} but no rolls allowed for player {player.Id} - {player.Color}");
            Complete();
            return;
        }
        float availability = (float)player.BoosterDoubleCooldown / Math.Max(1, GetDoubleCooldown(player));
        Ask(TurnType.ThrowDice, new ThrowDiceTurnConfig(BoardManager, player, availability), decision =>
            Throw(player, AppliedGadgets.Roll(BoardManager.Chance.Dice, decision.AppliedGadgets), decision.AppliedGadgets)
        );
    }

    protected void Throw(Player player, IDiceRollResult roll, IReadOnlyList<AppliedGadget> gadgets)
    {
        RollResult = roll;
        if (roll.IsEqual)
            player.EqualRollsInARow++;
        player.RollsAllowed--;

        var rules = new ThrowDiceRules(BoardManager, player, roll);
        bool canMove = rules.PlayerCanMove && MoveCondition?.Invoke(roll) != false;
        // A human who threw on this device has seen it in his window.
        if (!player.NetPlayer.IsLocal || player.IsBot)
            Events.ShowDiceAnimation(player, roll, canMove, gadgets.Count > 0 ? gadgets[^1].ID : GadgetID.Empty);
        rules.Apply();
        if (player.EqualRollsInARow == 2)
            Events.InformTwoPairsInaRow();

        if (gadgets.Any(gadget => gadget.ID == GadgetID.Double))
            player.BoosterDoubleCooldown = GetDoubleCooldown(player);
        else if (player.BoosterDoubleCooldown > 0)
            player.BoosterDoubleCooldown--;
        AppliedGadgets.Book(player, gadgets, Events);

        Move(player, roll.Sum, canMove);
    }

    /// <summary>Moves the pawn and completes.</summary>
    protected virtual void Move(Player player, int cells, bool isAllowed)
    {
        if (isAllowed)
            BoardManager.PlayerMover.MovePlayerForward(player, cells);
        Complete();
    }

    static int GetDoubleCooldown(Player player) =>
        (int)player.BonusesHolder.ApplyBonus(CellControlBonusType.ModifyBoosterDoubleCooldown, DoubleCooldown);
}
