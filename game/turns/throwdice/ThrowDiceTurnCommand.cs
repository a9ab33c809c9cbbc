namespace Mercavia;

/// <summary>
/// A player throws the dice and his pawn moves. The decision tells only which boosters help; then the dice fall, alike on every client.
/// </summary>
[OnCell(CellCommand.ThrowDice)]
public class ThrowDiceTurnCommand(IBoardManager board, Cell cell) : TurnCommand(board)
{
    const int BOOSTER_DOUBLE_COOLDOWN_CONST = 3;
    const int ROLLS_IN_A_ROW_ALLOWED_CONST = 3;
    const int ROLLS_IN_A_ROW_DOUBLE_ACHIEVEMENT = 2;

    readonly IReadOnlyList<IThrowDiceRule> _throwDiceRules =
    [
        .. board.RulesConfig.ThrowDiceRules.Select(new ThrowDiceRulesFactory(board, ROLLS_IN_A_ROW_ALLOWED_CONST).Create),
    ];

    /// <summary>Lies there, and may be thrown again.</summary>
    IDiceRollResult? _offered;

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
            Log.Warning($"Trying to throw dice but no rolls allowed for player {player.Id} - {player.Color} on cell {cell.Id}");
            Complete();
            return;
        }
        float availability = (float)player.BoosterDoubleCooldown / Math.Max(1, GetBoosterDoubleCooldown(player));
        Ask(TurnType.ThrowDice, new ThrowDiceTurnConfig(BoardManager, player, availability), decision =>
        {
            var roll = GetRoll(decision);
            Show(player, roll, decision.AppliedGadgets);
            if (decision.AppliedGadgets.Count == 0 && MayThrowAgain(player))
                OfferAnother(player, roll);
            else
                Land(player, roll, decision.AppliedGadgets);
        });
    }

    /// <summary>What the dice show; drawn anew by every client.</summary>
    protected virtual IDiceRollResult GetRoll(ThrowDiceTurnDecision decision) => MakeApplier().Apply(decision.AppliedGadgets);

    protected virtual void Show(Player player, IDiceRollResult roll, IReadOnlyList<AppliedGadget> gadgets) =>
        Events.ShowThrow(player, roll, CanMove(roll, Judge(player, roll)), gadgets.Count > 0 ? gadgets[^1].ID : GadgetID.Empty);

    // Of the dice as they are now: who knew them before he decided would take the booster that suits him.
    GadgetsToRollApplier MakeApplier() => new(BoardManager.Chance.Dice);

    // Logs without the service's numbers tell of both throws in one decision.
    bool MayThrowAgain(Player player) =>
        BoardManager.Chance.IsRenewed
        && !player.IsSeatedBot
        && player.IsConnected
        && AppliedGadgetsProcessor.CanProcess(1, player, BoardManager);

    void OfferAnother(Player player, IDiceRollResult roll)
    {
        _offered = roll;
        Ask(TurnType.ThrowAgain, new ThrowAgainTurnConfig(BoardManager, player), decision =>
        {
            _offered = null;
            if (decision.AppliedGadgets.Count > 0)
            {
                roll = MakeApplier().Apply(GadgetID.ThrowAgain, roll);
                Show(player, roll, decision.AppliedGadgets);
            }
            Land(player, roll, decision.AppliedGadgets);
        });
    }

    protected override void OnReinitialize(IReadOnlyCollection<Player> players)
    {
        // Whoever is asked anew hasn't seen what he threw.
        if (_offered != null && players.Contains(CurrentActivePlayer))
            Show(CurrentActivePlayer, _offered, []);
        base.OnReinitialize(players);
    }

    void Land(Player player, IDiceRollResult roll, IReadOnlyList<AppliedGadget> gadgets)
    {
        RollResult = roll;
        var data = Judge(player, roll);
        if (roll.IsEqual)
            player.EqualRollsInARow++;
        player.RollsAllowed--;
        Events.InformDiceThrown(player, roll);

        bool canMove = CanMove(roll, data);
        foreach (var rule in _throwDiceRules)
            rule.ExecuteRule(roll, ref data);
        // The throw that follows two doubles finds them counted, too.
        if (roll.IsEqual && player.EqualRollsInARow == ROLLS_IN_A_ROW_DOUBLE_ACHIEVEMENT)
            Events.InformTwoPairsInaRow();

        if (gadgets.Any(gadget => gadget.ID == GadgetID.Double))
            player.BoosterDoubleCooldown = GetBoosterDoubleCooldown(player);
        else if (player.BoosterDoubleCooldown > 0)
            player.BoosterDoubleCooldown--;
        AppliedGadgetsProcessor.Process(player, gadgets, BoardManager);

        if (canMove)
            BoardManager.PlayerMover.MovePlayerForward(player, roll.Sum);
        Complete();
    }

    /// <summary>What the rules make of a throw that isn't counted yet.</summary>
    AfterThrowDiceRulesData Judge(Player player, IDiceRollResult roll)
    {
        var data = AfterThrowDiceRulesData.Default with { EqualRollsInARow = player.EqualRollsInARow + (roll.IsEqual ? 1 : 0) };
        foreach (var rule in _throwDiceRules)
            rule.GetData(roll, ref data);
        return data;
    }

    bool CanMove(IDiceRollResult roll, AfterThrowDiceRulesData data) => data.PlayerCanMove && MoveCondition?.Invoke(roll) != false;

    static int GetBoosterDoubleCooldown(Player player)
    {
        int cooldown = BOOSTER_DOUBLE_COOLDOWN_CONST;
        player.BonusesHolder.TryApplyBonus(CellControlBonusType.ModifyBoosterDoubleCooldown, ref cooldown);
        return cooldown;
    }
}
