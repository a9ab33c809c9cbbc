/*
 * Opens the community dialog as a modal window and fills it with a button for each link that
 * CommunityLinks gives for the definitions, in that order.
 */
namespace Mercavia;

/// <summary>Invites the player to where friends of the game meet.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndJoinUs)]
public sealed class UIJoinUsController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var view = CreateView<UIJoinUs>(binder, WindowNames.UIJoinUsWindow, GUILayer.ModalDialog, WindowId);
        foreach (var (sign, name, address) in CommunityLinks.Of(Defs))
            view.AddLink(sign, name, address);
    }
}
