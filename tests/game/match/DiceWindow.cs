namespace Mercavia.Tests.Match;

/// <summary>The window of a throw, for players whom the test plays.</summary>
sealed class DiceWindow : IThrowDiceStrategySelector
{
    public event Action<WindowResult>? Closed;
    public event Action<RollData>? DiceRolled;

    public bool IsWaiting => DiceRolled != null;

    public void Close(WindowResult result) => Closed?.Invoke(result);

    public void ForceStrategy(Player player)
    {
        DiceRolled!(new RollData([], true));
        Close(WindowResult.Undefined);
    }
}
