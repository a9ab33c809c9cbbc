namespace Mercavia;

/// <summary>The player turns the card over in his window, and may spend boosters for another one.</summary>
[Strategy(TurnType.Card)]
public sealed class GuiCardStrategySelector(StrategySeat seat) : GuiStrategySelector<CardTurnConfig, CardTurnDecision>(seat)
{
    protected override void Ask(CardTurnConfig config)
    {
        var window = (ICardWindow)Open(LogicAtomWindowGameplay.WndCard, _ => { }, config);
        window.CardDrawn += gadgets => Answer(new CardTurnDecision(gadgets, config.Timestamp));
    }

    public override void ForceStrategy(Player player) => (Window as ICardWindow)?.ForceStrategy();
}
