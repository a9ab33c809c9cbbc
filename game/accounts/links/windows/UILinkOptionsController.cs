using Mercavia.Engine;

namespace Mercavia;

/// <summary>Asks whether the player has a code or needs one.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndLinkAccountOptions)]
public sealed class UILinkOptionsController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var view = CreateView<AccountDialog>(binder, WindowNames.UILinkOptionsWindow, GUILayer.ModalDialog, WindowId);
        view.Note(Phrase.Of(AccountPlace.Describe(Context)));
        view.Answer(Glaze.Sea, Locales.GameUI.LinkingstepsBtnGenerateLinkCodePath, () => Go(LogicAtomWindowLobby.WndLinkAccountGenerate));
        view.Answer(Glaze.Sun, Locales.GameUI.LinkingstepsBtnEnterLinkCodePath, () => Go(LogicAtomWindowLobby.WndLinkAccountSubmit));
    }

    void Go(LogicAtomWindowLobby window)
    {
        // Who played on while an account was on its way here waits for that one first.
        if (Orders.IsOpen("Link") || Orders.IsOpen("Unlink"))
            Orders.Await();
        else
            LobbyUIManager.ShowWindow(window);
        Close();
    }
}

/// <summary>The account belongs to this device now. However the window closes, the game starts anew with it.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndLinkAccounFinished)]
public sealed class UILinkFinishedController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    public override void Initialize(IUIBinder binder, params object?[] args) =>
        CreateView<AccountDialog>(binder, WindowNames.UILinkFinishedWindow, GUILayer.ModalDialog, WindowId)
            .Answer(Glaze.Sun, Locales.GameUI.LinkingstepsBtnFinish, OnExitClicked);

    protected override void OnExitClicked() => GameStateNotifier.Notify(GameState.RestartApplication);

    protected override void OnMissClicked() => OnExitClicked();
}
