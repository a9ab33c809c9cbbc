namespace Mercavia;

public sealed record AccountChoice(IAccountTransfer Transfer) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndLinkAccountConfirm;
}

/// <summary>Shows what the player has here and what he gets, before he gives up one for the other.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndLinkAccountConfirm)]
public sealed class UILinkConfirmController(IContext context) : RequestWindow<AccountChoice>(context)
{
    protected override void Open(IUIBinder binder, AccountChoice request)
    {
        UIRoot.HideSpinner(SpinnerFlag.Linking);
        CreateView<UILinkConfirmWindow>(binder, WindowNames.UILinkConfirmWindow, GUILayer.ModalDialog, WindowId).Show(request.Transfer);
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
