/*
 * Stands before the accounts of each kind and passes calls to the current one. Login picks a kind
 * when none is current, and Remember stores it in Variables.AccountType, whose change event also
 * sets the current account. A new guest then gets the offer of AccountSwitcher, which can lead
 * back into Login.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// The player's account, whatever its kind. It remembers the kind with which he signed in, and offers a new guest an account that
/// outlives this device.
/// </summary>
public sealed class CompositeAccount : Entity, IAccountManager, IAccountManagement, IPlayFabAuth, IBasicLink
{
    readonly IReadOnlyDictionary<AccountType, IAccountManagement> _authenticationMethods;
    /// <summary>
    /// Null until a kind is set or when the kind isn't supported. Signed-in state then reads as
    /// false, and the other calls need a sign-in first.
    /// </summary>
    IAccountManagement? _currentAccount;

    public CompositeAccount(IContext context, IReadOnlyDictionary<AccountType, IAccountManagement> authenticationMethods)
        : base(context)
    {
        _authenticationMethods = authenticationMethods;
        Variables.AccountTypeChanged += (_, type) => SetCurrent(type);
    }

    public IAccountManagement Default => this;

    public IEnumerable<AccountType> Supported => _authenticationMethods.Keys;

    public IPlayFabAuth Auth => this;

    public IBasicLink Link => this;

    public SignedIn? LoginResult
    {
        get => _currentAccount?.Auth.LoginResult;
        set => _currentAccount?.Auth.LoginResult = value;
    }

    public string? TitleId => _currentAccount?.Auth.TitleId;

    public bool IsLoggedIn => _currentAccount?.Auth.IsLoggedIn == true;

    public IAccountManagement? Get(AccountType type) => _authenticationMethods.GetValueOrDefault(type);

    public void Login(bool doCreateAccount, Action onComplete, Action onFailure)
    {
        if (_currentAccount != null)
        {
            _currentAccount.Auth.Login(doCreateAccount, onComplete, onFailure);
            return;
        }
        // The stored kind if it is supported, else the one with the lowest number: of Guest (1)
        // and GooglePlay (3), Guest. With no kinds at all this gives Undefined, Get finds nothing
        // and the login fails.
        var type = Supported.Contains(Variables.AccountType) ? Variables.AccountType : Supported.DefaultIfEmpty().Min();
        if (Get(type) is { } account)
            account.Auth.Login(doCreateAccount, () => Remember(type, onComplete, onFailure), onFailure);
        else
            onFailure();
    }

    public void Logout(Action onComplete, Action onFailure) => _currentAccount?.Auth.Logout(onComplete, onFailure);

    IBasicLink IBasicLink.For(BackendClient account) => _currentAccount!.Link.For(account);

    void IBasicLink.Link(bool forceRelink, Action onComplete, Action<LinkingError> onFailure) =>
        _currentAccount?.Link.Link(forceRelink, onComplete, onFailure);

    void IBasicLink.Unlink(Action onComplete, Action onFailure) => _currentAccount?.Link.Unlink(onComplete, onFailure);

    void Remember(AccountType type, Action onComplete, Action onFailure)
    {
        // Read before it is overwritten, as only the old value tells a first sign-in from a later
        // one.
        var previous = Variables.AccountType;
        Variables.AccountType = type;
        // For when the assignment above raised no change event.
        if (_currentAccount == null)
            SetCurrent(type);
        // Only a first sign-in as a guest, with another kind to link to, gets the offer. From
        // Undefined to Guest with two kinds it is shown; from Guest to Guest it isn't.
        if (previous != AccountType.Undefined || type != AccountType.Guest || _authenticationMethods.Count < 2)
        {
            onComplete();
            return;
        }
        new AccountSwitcher(Context).Start(result =>
        {
            Log.Info($"CompositeAccount.Login.OnAccountSwitched: result = {result}");
            // The switcher has stored the chosen kind by now, so this login goes to that account.
            // It exists already, hence no creating.
            if (result == AccountSwitcherResult.Reauthenticated)
                Login(false, onComplete, onFailure);
            else
                onComplete();
        });
    }

    void SetCurrent(AccountType type)
    {
        _currentAccount = Get(type);
        Log.Info($"{type} : _currentAccount set to {_currentAccount?.Auth.GetType().Name}");
    }
}
