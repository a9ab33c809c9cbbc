namespace Mercavia.Tests.Match;

/// <summary>The window of a throw, for players whom the test plays.</summary>
sealed class DiceWindow : IThrowDiceWindow
{
    public event Action<WindowResult>? Closed;
    public event Action<IReadOnlyList<AppliedGadget>, bool>? DiceRolled;

    public bool IsWaiting => DiceRolled != null;

    public void Close(WindowResult result) => Closed?.Invoke(result);

    public void ForceStrategy(Player player)
    {
        Close(WindowResult.Undefined);
        DiceRolled!(Array.Empty<AppliedGadget>(), true);
    }
}
