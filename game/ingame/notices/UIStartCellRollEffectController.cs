/*
 * Opens the gift window for an effect and a skin, and closes it when the player accepts. The view
 * sends the button's event, and the action bound here answers it.
 */
namespace Mercavia;

public sealed record StartCellGift(StartCellEffectType Effect, CellSkin Skin) : IWindowRequest<LogicAtomWindowGameplay>
{
    public LogicAtomWindowGameplay Window => LogicAtomWindowGameplay.WndStartCellEffectAcsept;
}

/// <summary>Tells a player what the start cell gives him. It is drawn already: the button only lets the match go on.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndStartCellEffectAcsept)]
public sealed class UIStartCellRollEffectController(IContext context, IGameViewConfig config)
    : RequestWindow<LogicAtomWindowGameplay, StartCellGift>(context)
{
    protected override void Open(IUIBinder binder, StartCellGift request)
    {
        // Both templates build the same view class, so only the name depends on the skin; every
        // skin but Wonderland gets the common one.
        string template =
            request.Skin == CellSkin.Wonderland ? WindowNames.UIStartCellRollEffectWonderland : WindowNames.UIStartCellRollEffect;
        CreateView<UIStartCellRollEffect>(binder, template, GUILayer.Windows)
            .Show(config.StartCellEffectsConfig.GetViewConfig(request.Effect, request.Skin));
    }

    protected override void OnBindAction(IUIBinder binder) =>
        binder.BindAction(EventSource.WndStartCellEffectAccept, () => Close(WindowResult.Yes));
}
