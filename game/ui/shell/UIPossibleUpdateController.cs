using Mercavia.Engine;

namespace Mercavia;

/// <summary>A version of the game that the player should have instead.</summary>
/// <param name="Store">Address of the page where it's to be had.</param>
/// <param name="Community">Address of those who tell what is new.</param>
public sealed record PossibleUpdate(LocaleKey Words, string? Store, string? Community) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.PossibleUpdateInfo;
}

/// <summary>Offers a newer version of the game, or asks for it. Its pages open in the browser while the window stays.</summary>
[LobbyWindow(LogicAtomWindowLobby.PossibleUpdateInfo)]
public sealed class UIPossibleUpdateController(IContext context) : RequestWindow<PossibleUpdate>(context)
{
    protected override void Open(IUIBinder binder, PossibleUpdate request)
    {
        var view = CreateView<UIPossibleUpdateWindow>(binder, WindowNames.UIPossibleUpdate, GUILayer.TopWindows);
        view.Title.Translate(Locales.GameUI.CheckversionTxtVersionObsolete);
        view.Tape.Translate(Locales.GameUI.CheckversionTxtUpdateAvailable);
        view.Description.Translate(request.Words);
        view.CloseButton.ClearBind(() => Close());
        view.DiscordButton.Translate(Locales.GameUI.BtnDiscord);
        view.UpdateButton.Translate(Locales.GameUI.BtnUpdate);
        Lead(view.UpdateButton, request.Store);
        Lead(view.DiscordButton, request.Community);
    }

    static void Lead(Button button, string? address)
    {
        button.Object.Active = !string.IsNullOrEmpty(address);
        button.ClearBind(() => Opener.Open(address!));
    }
}
