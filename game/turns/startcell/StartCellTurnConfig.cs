namespace Mercavia;

/// <summary>What landing on the start can bring a player. One of it is drawn, all with the same chance.</summary>
public sealed class StartCellTurnConfig(IBoardManager board, Player player, Cell cell) : TurnConfigBase<StartCellTurnDecision>(board)
{
    public Player Player { get; } = player;

    public Cell Cell { get; } = cell;

    public IReadOnlyList<StartCellEffectType> Effects { get; } =
        board.Map.GetCell(cell => cell.IsUpgradableForPlayer(player)) == null
            ? [StartCellEffectType.ThrowDiceExtra]
            : Enum.GetValues<StartCellEffectType>();

    /// <summary>What he gets, drawn before he is asked, for his window shows it. Null where his own device draws.</summary>
    public StartCellEffectType? Drawn { get; set; }

    public StartCellTurnDecision Draw() => new((int)(Drawn ?? Effects.GetRandom()), Timestamp);

    public override StartCellTurnDecision Check(StartCellTurnDecision decision) =>
        Drawn is { } drawn ? decision with { RandomChoice = (int)drawn }
        : Effects.Contains((StartCellEffectType)decision.RandomChoice) ? decision
        : new((int)StartCellEffectType.ThrowDiceExtra, decision.TimeStamp);
}
