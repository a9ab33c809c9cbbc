/*
 * Opens the wonder's window: the request names the window that the controller is registered for,
 * and the controller creates the view in the top layer and fills it at once from the request's
 * data.
 */
namespace Mercavia;

/// <summary>Tells what a wonder gives its owner.</summary>
public sealed record ObeliskPreview(ObeliskData Obelisk) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndObeliskPreview;
}

[LobbyWindow(LogicAtomWindowLobby.WndObeliskPreview)]
public sealed class UIObeliskViewController(IContext context) : RequestWindow<ObeliskPreview>(context)
{
    protected override void Open(IUIBinder binder, ObeliskPreview request) =>
        CreateView<UIObeliskView>(binder, WindowNames.UIObeliskView, GUILayer.TopWindows, WindowId).Show(request.Obelisk);
}
