namespace Mercavia;

/// <summary>Base of the selectors that let a player pick another one in a window, when there is a choice. Who picks none takes any.</summary>
public abstract class GuiPlayerStrategySelector<TConfig, TDecision>(StrategySeat seat) : GuiStrategySelector<TConfig, TDecision>(seat)
    where TConfig : PlayerTurnConfig<TDecision>
    where TDecision : class, ITurnDecision, IPlayerTurnDecision
{
    protected abstract LogicAtomWindowGameplay WindowAtom { get; }

    protected override void Ask(TConfig config)
    {
        var choice = new PlayerSelector(config.PlayerIds);
        if (choice.AvaiblePlayerIds.Count > 1)
            Open(WindowAtom, _ => Decide(), choice);
        else
            Decide();

        void Decide() => Answer(config.Pick(choice.SelectedPlayerId ?? choice.AvaiblePlayerIds.GetRandom()!));
    }
}
