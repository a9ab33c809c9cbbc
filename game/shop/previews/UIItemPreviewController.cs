namespace Mercavia;

/// <summary>One thing to look at, whoever owns it.</summary>
public sealed record ItemPreview(IItemDefinition Item) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndItemPreview;
}

/// <summary>Shows a thing as large as it goes, with its story.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndItemPreview)]
public sealed class UIItemPreviewController(IContext context) : RequestWindow<ItemPreview>(context)
{
    protected override void Open(IUIBinder binder, ItemPreview request) =>
        CreateView<UIItemPreviewView>(binder, WindowNames.UIItemPreview, GUILayer.ModalDialog, WindowId).Show(request.Item, this);
}
