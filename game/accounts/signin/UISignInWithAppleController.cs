using Mercavia.Engine;

namespace Mercavia;

/// <summary>Offers a guest to sign in with a platform. It stays until whoever asked closes it.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndSignInWithApple)]
public sealed class UISignInWithAppleController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    /// <param name="args">What hears whether the player signs in, and the template.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var choose = (Action<bool>)args[0]!;
        var view = CreateView<UISignInWithApple>(
            binder,
            args.ElementAtOrDefault(1) as string ?? WindowNames.UISignInWithAppleIdWindow,
            GUILayer.ModalDialog
        );
        view.SignInWithApple.Clicked.Add(() => choose(true));
        view.ContinueAsGuest.Clicked.Add(() => choose(false));
        view.TermOfUse.Clicked.Add(() => Opener.Open(Config.TermsOfUseUrl ?? ""));
        view.PrivacyPolicy.Clicked.Add(() => Opener.Open(Config.PrivacyPolicyUrl ?? ""));
    }
}

/// <summary>The platform's account plays with another account of the game already. Yes goes over to that one.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndThisIDAlreadyExists)]
public sealed class UIThisIDAlreadyExistsController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var view = CreateView<AccountDialog>(binder, WindowNames.UIThisIDAlreadyExistsWindow, GUILayer.ModalDialog, WindowId);
        view.Answer(Glaze.Shell, Locales.GameUI.WindowThisIDAlreadyExistBtnBack, () => Close(WindowResult.Cancel));
        view.Answer(Glaze.Sun, Locales.GameUI.WindowThisIDAlreadyExistBtnContinue, () => Close(WindowResult.Yes));
    }
}
