namespace Mercavia;

/// <summary>Tells the sum of a throw below the dice, until the match goes on.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndDiceSum)]
public sealed class UIDiceSumController(IContext context) : Window<LogicAtomWindowGameplay>(context)
{
    /// <param name="args">The sum.</param>
    public override void Initialize(IUIBinder binder, params object?[] args) =>
        CreateView<UIDiceSum>(binder, WindowNames.UIDiceSum, GUILayer.Windows).Show($"{args[0]}");
}
