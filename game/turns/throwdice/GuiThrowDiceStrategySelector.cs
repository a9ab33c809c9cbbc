namespace Mercavia;

/// <summary>The window in which the dice are thrown.</summary>
public interface IThrowDiceWindow : ITurnWindow
{
    /// <summary>The throw was confirmed; tells its boosters, and whether the player's time ran out before it.</summary>
    event Action<IReadOnlyList<AppliedGadget>, bool> DiceRolled;

    /// <summary>Throws, if the player hasn't, and confirms.</summary>
    void ForceStrategy(Player player);
}

/// <inheritdoc/>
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
