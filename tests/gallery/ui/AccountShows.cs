/*
 * Opens the account windows on a gallery stage, a showcase to a method. Most go through Open,
 * which builds a Stage and has its Windows show a window by name or by request; plain messages go
 * through Tell, which adds a button first. Submit takes its window from the templates by hand
 * instead. Code goes on after Open: it looks the shown window up with View and fills it.
 */
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>What the player is asked about his account.</summary>
static class AccountShows
{
    /// <summary>
    /// The request names its own window and also travels as the argument, so the window gets the
    /// data that the request carries.
    /// </summary>
    static void Open(SceneObject root, IWindowRequest<LogicAtomWindowLobby> request) => Open(root, request.Window, request);

    static Stage Open(SceneObject root, LogicAtomWindowLobby window, params object?[] args)
    {
        var stage = new Stage(root);
        stage.Windows.ShowWindow(window, args);
        return stage;
    }

    [Showcase("account-link", At = [1])]
    static void Link(SceneObject root) => Open(root, LogicAtomWindowLobby.WndLinkAccountOptions);

    [Showcase("account-link-generate", At = [1])]
    static void Generate(SceneObject root) => Open(root, LogicAtomWindowLobby.WndLinkAccountGenerate);

    [Showcase("account-link-code", At = [1])]
    static void Code(SceneObject root)
    {
        Open(root, LogicAtomWindowLobby.WndLinkAccountGenerate);
        // View finds only what is already there, so Open has to come first.
        var view = View<UILinkGenerateWindow>();
        view.ShowCode("7QK2-M0XA-95BD-ZT1C");
        view.Timer.Content = "02:41";
    }

    [Showcase("account-link-submit", At = [1])]
    static void Submit(SceneObject root)
    {
        Kit.Sea(root);
        _ = new Stage(root);
        // The templates have to be known before one is asked for by name: the lookup below takes
        // for granted that it succeeds.
        root.World.Templates.AddFrom(typeof(UIRoot).Assembly);
        root.World.Templates.Get(WindowNames.UILinkSubmitWindow)!.Instantiate(root).Get<UILinkSubmitWindow>()!.Show();
        // Eleven small letters and digits of the sixteen that Confirm shows, so the field is seen
        // half filled.
        root.GetInChildren<InputField>()!.Content = "7qk2m0xa95b";
    }

    [Showcase("account-link-confirm", At = [1])]
    static void Confirm(SceneObject root) =>
        Open(
            root,
            new AccountChoice(
                new AccountTransfer(
                    new AccountData(new Dictionary<string, int> { ["ch"] = 5000, ["gg"] = 10 }),
                    new AccountData(new Dictionary<string, int> { ["ch"] = 1_184_500, ["gg"] = 340 }),
                    "7QK2M0XA95BDZT1C"
                )
            )
        );

    [Showcase("account-link-finished", At = [1])]
    static void Finished(SceneObject root) => Open(root, LogicAtomWindowLobby.WndLinkAccounFinished);

    [Showcase("account-delete", At = [1, 12])]
    static void Delete(SceneObject root) => Open(root, LogicAtomWindowLobby.WndDeleteAccount);

    /// <summary>He has lost what he did of late, or everything.</summary>
    [Showcase("account-older-copy", At = [1])]
    static void OlderCopy(SceneObject root) => Tell(root, ServerLosses.About(null));

    [Showcase("account-unknown", At = [1])]
    static void Unknown(SceneObject root) => Tell(root, ServerLosses.AboutAccount("account_txt_unknown"));

    /// <summary>
    /// The message gets an OK button that does nothing but close it.
    /// </summary>
    static void Tell(SceneObject root, DialogData dialog) =>
        new Stage(root).Windows.Tell(dialog.WithButton(Locales.GameUI.GuiBtnOk, ButtonCommands.Close));

    [Showcase("account-guest", At = [1])]
    static void Guest(SceneObject root) => Open(root, new SignInOffer(static _ => { }));

    [Showcase("account-known", At = [1])]
    static void Known(SceneObject root) => Open(root, LogicAtomWindowLobby.WndThisIDAlreadyExists);

    /// <summary>
    /// Takes the first T below the ModalDialog layer. The window must be open and stand in that
    /// layer; if there is none, the caller gets null in spite of the signature.
    /// </summary>
    static T View<T>()
        where T : UIAnimatedWindowView =>
        Context.Instance.Get<IUIRoot>()!.GuiLayerHolder.GetLayer(GUILayer.ModalDialog)!.Transform.Object.GetInChildren<T>()!;
}
