namespace Mercavia;

/// <summary>The player turns the card over in his window, and may spend a booster for another one.</summary>
[Strategy(TurnType.Card)]
public sealed class GuiCardStrategySelector(StrategySeat seat) : GuiStrategySelector<CardTurnConfig, CardTurnDecision>(seat)
{
    protected override void Ask(CardTurnConfig config)
    {
        if (Window is { IsOpen: true, Window: ICardStrategySelector open })
        {
            open.ShowNext(config);
            return;
        }
        // The window tells what was chosen a moment after it has closed.
        var opening = Open(
            LogicAtomWindowGameplay.WndCard,
            result =>
            {
                if (result != WindowResult.Yes)
                    Answer(new CardTurnDecision([], config.Timestamp));
            },
            config
        );
        var window = (ICardStrategySelector)opening.Window;
        window.CardDrawn += OnDrawn;
        opening.Closed += result =>
        {
            if (result != WindowResult.Yes)
                window.CardDrawn -= OnDrawn;
        };

        void OnDrawn(DrawnCardData card) => Answer(new CardTurnDecision(card.Gadgets, config.Timestamp));
    }

    public override void ForceStrategy(Player player)
    {
        if (Window is { IsOpen: true, Window: ICardStrategySelector window })
            window.ForceStrategy();
        else
            base.ForceStrategy(player);
    }
}
