using Mercavia.Engine;

namespace Mercavia;

/// <param name="Choose">Hears whether the player signs in.</param>
/// <param name="Template">Asks him.</param>
public sealed record SignInOffer(Action<bool> Choose, string Template = WindowNames.UISignInWithAppleIdWindow)
    : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndSignInWithApple;
}

/// <summary>Offers a guest to sign in with a platform. It stays until whoever asked closes it.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndSignInWithApple)]
public sealed class UISignInWithAppleController(IContext context) : RequestWindow<SignInOffer>(context)
{
    protected override void Open(IUIBinder binder, SignInOffer request)
    {
        var view = CreateView<UISignInWithApple>(binder, request.Template, GUILayer.ModalDialog);
        view.SignInWithApple.Clicked.Add(() => request.Choose(true));
        view.ContinueAsGuest.Clicked.Add(() => request.Choose(false));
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
