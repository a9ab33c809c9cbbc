namespace Mercavia;

/// <summary>The player throws in his window.</summary>
[Strategy(TurnType.ThrowDice)]
public sealed class GuiThrowDiceStrategySelector(StrategySeat seat) : GuiStrategySelector<ThrowDiceTurnConfig, ThrowDiceTurnDecision>(seat)
{
    protected override void Ask(ThrowDiceTurnConfig config)
    {
        // The window throws with a copy of the match's dice, and so shows what every client will draw.
        var dice = Seat.Board.Chance.Dice.Clone("throw");
        var window = (IThrowDiceStrategySelector)Open(LogicAtomWindowGameplay.WndDiceThrow, _ => { }, config, dice, Seat.Board.Events);
        window.DiceRolled += roll => Answer(new ThrowDiceTurnDecision(roll.Gadgets, config.Timestamp), roll.IsForced);
    }

    public override void ForceStrategy(Player player) => (Window as IThrowDiceStrategySelector)?.ForceStrategy(player);
}
