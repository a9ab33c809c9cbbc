using Mercavia.Engine;

namespace Mercavia;

/// <summary>Offers a newer version of the game, or asks for it. Its pages open in the browser while the window stays.</summary>
[LobbyWindow(LogicAtomWindowLobby.PossibleUpdateInfo)]
public sealed class UIPossibleUpdateController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    /// <param name="args">The key of the description, the address of the store and that of the community; either may be missing.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var view = CreateView<UIPossibleUpdateWindow>(binder, WindowNames.UIPossibleUpdate, GUILayer.TopWindows);
        view.Title.Translate(Locales.GameUI.CheckversionTxtVersionObsolete);
        view.Tape.Translate(Locales.GameUI.CheckversionTxtUpdateAvailable);
        view.Description.Translate((LocaleKey)args[0]!);
        view.CloseButton.ClearBind(() => Close());
        view.DiscordButton.Translate(Locales.GameUI.BtnDiscord);
        view.UpdateButton.Translate(Locales.GameUI.BtnUpdate);
        Lead(view.UpdateButton, args[1] as string);
        Lead(view.DiscordButton, args[2] as string);
    }

    static void Lead(Button button, string? address)
    {
        button.Object.Active = !string.IsNullOrEmpty(address);
        button.ClearBind(() => Opener.Open(address!));
    }
}
