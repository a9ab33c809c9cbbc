/*
 * Asks a player how to leave an island or a rogue trap, in a window for each, and turns the
 * window's result into a decision that carries the config's timestamp.
 */
namespace Mercavia;

/// <summary>The window closes with the way that the player chose.</summary>
[Strategy(TurnType.EscapeIsland), Strategy(TurnType.EscapeRogueTrap)]
public sealed class GuiEscapeIslandStrategySelector(StrategySeat seat)
    : GuiStrategySelector<EscapeIslandTurnConfig, EscapeIslandTurnDecision>(seat)
{
    protected override void Ask(EscapeIslandTurnConfig config)
    {
        var id =
            Seat.TurnType == TurnType.EscapeIsland ? LogicAtomWindowGameplay.WndIslandEscape : LogicAtomWindowGameplay.WndRogueTrapEscape;
        Open(id, result => Answer(new EscapeIslandTurnDecision(StrategyOf(result), config.Timestamp)), Seat.Player, config.Price);
    }

    /// <summary>
    /// Any result but Pay and Card means Roll, the one way that needs neither money nor a card.
    /// </summary>
    static EscapeIslandStrategy StrategyOf(WindowResult result) =>
        result switch
        {
            WindowResult.Pay => EscapeIslandStrategy.Pay,
            WindowResult.Card => EscapeIslandStrategy.Card,
            _ => EscapeIslandStrategy.Roll,
        };
}
