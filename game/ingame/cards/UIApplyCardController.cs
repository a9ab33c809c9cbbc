using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows the picture of a card whose effect comes to bear.</summary>
[MatchWindow(LogicAtomWindowGameplay.ApplyCard)]
public sealed class UIApplyCardController(IContext context) : Window<LogicAtomWindowGameplay>(context)
{
    /// <param name="args">The <see cref="ApplyCardConfig"/>.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var config = (ApplyCardConfig)args[0]!;
        CreateView<UIApplyCardView>(binder, WindowNames.UIApplyCardView, GUILayer.TopWindows)
            .Play(config.Card, config.Duration, () => Close());
    }
}
