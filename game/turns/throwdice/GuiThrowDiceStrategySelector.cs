namespace Mercavia;

/// <summary>The player throws in his window.</summary>
[Strategy(TurnType.ThrowDice)]
public sealed class GuiThrowDiceStrategySelector(StrategySeat seat) : GuiStrategySelector<ThrowDiceTurnConfig, ThrowDiceTurnDecision>(seat)
{
    protected override void Ask(ThrowDiceTurnConfig config)
    {
        // The window throws with a copy of the match's dice, and so shows what every client will draw.
        var dice = Seat.Board.Chance.Dice.Clone("throw");
        var window = (IThrowDiceWindow)Open(LogicAtomWindowGameplay.WndDiceThrow, _ => { }, config, dice, Seat.Board.Events);
        window.DiceRolled += (gadgets, forced) => Answer(new ThrowDiceTurnDecision(gadgets, config.Timestamp), forced);
    }

    public override void ForceStrategy(Player player) => (Window as IThrowDiceWindow)?.ForceStrategy(player);
}
