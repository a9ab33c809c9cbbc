using System.Text.RegularExpressions;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Asks whether the player has a code or needs one.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndLinkAccountOptions)]
public sealed class UILinkOptionsController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var view = CreateView<AccountDialog>(binder, WindowNames.UILinkOptionsWindow, GUILayer.ModalDialog, WindowId);
        // The account itself is at the server, which may be in the same folder.
        string folder = DataSaver.PersistentDataPath;
        string server = Context.Get<Launch>()?.Server ?? "";
        string account = server == folder ? folder : Device.FindKeyFile(server);
        // A long path needs places where its line may break, and reads from the left among Arabic words, too.
        view.Note(Locales.GameUI.AccountTxtKey($"\u2066{Regex.Replace(account, @"[/\\]", "$0\u200b")}\u2069"));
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
