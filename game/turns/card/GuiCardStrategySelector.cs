namespace Mercavia;

/// <summary>The window in which a card is turned over.</summary>
public interface ICardWindow : ITurnWindow
{
    /// <summary>The card was accepted; tells the boosters that were spent before.</summary>
    event Action<IReadOnlyList<AppliedGadget>> CardDrawn;

    /// <summary>Accepts the card that shows.</summary>
    void ForceStrategy();
}

/// <inheritdoc/>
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
