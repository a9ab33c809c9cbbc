/*
 * Turns what happens in the throw window into the decision of the turn. DiceRolled answers with
 * the boosters used and whether time ran out, while the close callback answers with no boosters
 * and as forced.
 */
namespace Mercavia;

/// <summary>The player throws in his window.</summary>
[Strategy(TurnType.ThrowDice)]
public sealed class GuiThrowDiceStrategySelector(StrategySeat seat) : GuiStrategySelector<ThrowDiceTurnConfig, ThrowDiceTurnDecision>(seat)
{
    protected override void Ask(ThrowDiceTurnConfig config)
    {
        var opening = Open(
            LogicAtomWindowGameplay.WndDiceThrow,
            _ => Answer(new ThrowDiceTurnDecision([], config.Timestamp), forced: true),
            config
        );
        var window = (IThrowDiceStrategySelector)opening.Window;
        window.DiceRolled += OnRolled;
        // Without this, a window object that is shown again would also call the handler of an
        // earlier turn.
        opening.Closed += _ => window.DiceRolled -= OnRolled;

        void OnRolled(RollData roll) => Answer(new ThrowDiceTurnDecision(roll.Gadgets, config.Timestamp), roll.IsForced);
    }

    public override void ForceStrategy(Player player)
    {
        if (Window is { IsOpen: true, Window: IThrowDiceStrategySelector window })
            window.ForceStrategy(player);
        else
            base.ForceStrategy(player);
    }
}
