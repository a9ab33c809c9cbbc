namespace Mercavia;

/// <summary>The player turns the card over in his window, and may spend boosters for another one.</summary>
[Strategy(TurnType.Card)]
public sealed class GuiCardStrategySelector(StrategySeat seat) : GuiStrategySelector<CardTurnConfig, CardTurnDecision>(seat)
{
    protected override void Ask(CardTurnConfig config)
    {
        var window = (ICardStrategySelector)Open(LogicAtomWindowGameplay.WndCard, _ => { }, config);
        window.CardDrawn += card => Answer(new CardTurnDecision(card.Gadgets, config.Timestamp));
    }

    public override void ForceStrategy(Player player) => (Window as ICardStrategySelector)?.ForceStrategy();
}
