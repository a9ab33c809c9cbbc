namespace Mercavia;

/// <summary>Decides one kind of turn for one player.</summary>
public interface IStrategySelector
{
    /// <param name="onSelected">Called once, at once or later; told whether the player let his time run out.</param>
    void SelectStrategy(TurnConfigBase config, Action<ITurnDecision, bool> onSelected);
}
