namespace Mercavia;

/// <summary>Base of the rules by which bots decide, and by which players are played who are gone.</summary>
public abstract class BotStrategySelector<TConfig, TDecision>(StrategySeat seat) : IStrategySelector
    where TConfig : TurnConfigBase<TDecision>
    where TDecision : class, ITurnDecision
{
    protected StrategySeat Seat { get; } = seat;

    protected abstract TDecision Decide(TConfig config);

    public void SelectStrategy(TurnConfigBase config, Action<ITurnDecision, bool> onSelected) => onSelected(Decide((TConfig)config), false);
}
