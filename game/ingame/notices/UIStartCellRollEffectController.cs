namespace Mercavia;

/// <summary>Tells a player what the start cell gives him. It is drawn already: the button only lets the match go on.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndStartCellEffectAcsept)]
public sealed class UIStartCellRollEffectController(IContext context, GameViewConfig config) : Window<LogicAtomWindowGameplay>(context)
{
    /// <param name="args">The effect by its number, and the skin of the cell.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var (effect, skin) = ((StartCellEffectType)(int)args[0]!, (CellSkin)args[1]!);
        string template = skin == CellSkin.Wonderland ? WindowNames.UIStartCellRollEffectWonderland : WindowNames.UIStartCellRollEffect;
        CreateView<UIStartCellRollEffect>(binder, template, GUILayer.Windows)
            .Show(config.StartCellEffectsConfig.GetViewConfig(effect, skin));
    }

    protected override void OnBindAction(IUIBinder binder) =>
        binder.BindAction(EventSource.WndStartCellEffectAccept, () => Close(WindowResult.Yes));
}
