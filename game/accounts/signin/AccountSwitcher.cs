namespace Mercavia;

/// <summary>How the offer of a better account ended.</summary>
public enum AccountSwitcherResult
{
    CanceledByUser = 0,

    /// <summary>The guest's account belongs to the player's platform account now.</summary>
    Linked = 1,

    /// <summary>The player wants the account that he had before, and has to sign in to it.</summary>
    Reauthenticated = 2,
}

/// <summary>Offers a guest to keep his account with a platform. One object makes one offer.</summary>
public sealed class AccountSwitcher(IContext context, string viewName = WindowNames.UISignInWithAppleIdWindow) : Entity(context)
{
    Action<AccountSwitcherResult>? _finished;
    IWindow<LogicAtomWindowLobby>? _signInWindow;
    bool _isBusy;

    /// <param name="finished">Runs once, after the window has closed.</param>
    public void Start(Action<AccountSwitcherResult> finished)
    {
        _finished = finished;
        _signInWindow = LobbyUIManager.Show(new SignInOffer(OnChosen, viewName));
    }

    async void OnChosen(bool doSignIn)
    {
        if (_isBusy)
            return;
        if (!doSignIn)
        {
            Finish(AccountSwitcherResult.CanceledByUser);
            return;
        }
        var target = AccountManager.Supported.Last(type => type != Variables.AccountType);
        SetBusy(true);
        var error = await AccountManager.Get(target)!.Link.LinkAsync(false);
        if (error == null)
            await AccountManager.Get(AccountType.Guest)!.Link.UnlinkAsync();
        SetBusy(false);
        switch (error)
        {
            case null:
                Variables.AccountType = target;
                Finish(AccountSwitcherResult.Linked);
                break;
            case LinkingError.AlreadyLinked:
                LobbyUIManager
                    .ShowWindow(LogicAtomWindowLobby.WndThisIDAlreadyExists)
                    ?.OnAfterClosed(result =>
                    {
                        if (result == WindowResult.Yes)
                            SignOut(target);
                    });
                break;
            default:
                LobbyUIManager.SomethingWentWrong();
                break;
        }
    }

    async void SignOut(AccountType target)
    {
        SetBusy(true);
        await BackendAuth.LogoutAsync();
        SetBusy(false);
        Variables.AccountType = target;
        Finish(AccountSwitcherResult.Reauthenticated);
    }

    void SetBusy(bool isBusy)
    {
        _isBusy = isBusy;
        if (isBusy)
            UIRoot.ShowSpinner(SpinnerFlag.Linking);
        else
            UIRoot.HideSpinner(SpinnerFlag.Linking);
    }

    void Finish(AccountSwitcherResult result)
    {
        _isBusy = true;
        _signInWindow?.Close(() => _finished?.Invoke(result));
    }
}
