using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows what the player has here and what he gets, before he gives up one for the other.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndLinkAccountConfirm)]
public sealed class UILinkConfirmController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    /// <param name="args">The <see cref="IAccountTransfer"/>.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        UIRoot.HideSpinner(SpinnerFlag.Linking);
        CreateView<UILinkConfirmWindow>(binder, WindowNames.UILinkConfirmWindow, GUILayer.ModalDialog, WindowId)
            .Show((IAccountTransfer)args[0]!);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndLinkAccountConfirm, () => Close(WindowResult.Yes), WindowId);
        binder.BindAction(EventSource.WndLinkAccountBack, () => Close(), WindowId);
    }

    /// <summary>What follows takes a while, whatever the answer.</summary>
    protected override void OnClose() => UIRoot.ShowSpinner(SpinnerFlag.Linking);
}
