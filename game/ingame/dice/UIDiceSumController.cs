namespace Mercavia;

public sealed record DiceSum(int Sum) : IWindowRequest<LogicAtomWindowGameplay>
{
    public LogicAtomWindowGameplay Window => LogicAtomWindowGameplay.WndDiceSum;
}

/// <summary>Tells the sum of a throw below the dice, until the match goes on.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndDiceSum)]
public sealed class UIDiceSumController(IContext context) : RequestWindow<LogicAtomWindowGameplay, DiceSum>(context)
{
    protected override void Open(IUIBinder binder, DiceSum request) =>
        CreateView<UIDiceSum>(binder, WindowNames.UIDiceSum, GUILayer.Windows).Show($"{request.Sum}");
}
