/*
 * Checks which kind of account CompositeAccount signs in with, and what becomes of a guest who is
 * offered a better one. Open stores the type used last and builds the account from Kind fakes,
 * Login starts the sign-in, and Press answers the windows that follow. Kind writes its logins,
 * logouts, links and unlinks into _steps, and Login's callbacks add "done" or "failed", so one
 * list shows both the calls and their order.
 */
using Mercavia.Services;
using Mercavia.Tests.UI;

namespace Mercavia.Tests.Accounts;

/// <summary>Several kinds of account, as only some platforms have them.</summary>
public sealed class AccountTests : IDisposable
{
    readonly UIGame _game = new();
    readonly List<string> _steps = [];
    /// <summary>
    /// Null lets a link succeed, a value makes it fail with that error. Kind reads it when Link is
    /// called, so it must be set before the button that starts linking is pressed.
    /// </summary>
    LinkingError? _linkError;

    public AccountTests()
    {
        var context = _game.Game.Context;
        context.Add(static () => new Config());
        _game.Game.Do(() => context.AddSingle(() => new Variables(context)));
        context.AddSingle<IPermissionsChecker>(() => new DesktopPermissions(context.World));
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The supported types become dictionary keys, so naming one twice throws. Naming none gives an
    /// empty dictionary, with which a login can only fail.
    /// </summary>
    CompositeAccount Open(AccountType stored, params AccountType[] supported)
    {
        CompositeAccount? account = null;
        _game.Game.Do(() =>
        {
            // Stored before the account is built, so that it is there whether the account reads it
            // at once or only at login.
            _game.Game.Context.Get<Variables>()!.AccountType = stored;
            account = new CompositeAccount(
                _game.Game.Context,
                supported.ToDictionary(type => type, type => (IAccountManagement)new Kind(this, type))
            );
            _game.Game.Context.Add<IAccountManager>(() => account);
        });
        // Do has run the delegate by the time it returns, so the account is set here.
        return account!;
    }

    void Login(CompositeAccount account, bool create = true) =>
        _game.Game.Do(() => account.Login(create, () => _steps.Add("done"), () => _steps.Add("failed")));

    /// <summary>
    /// Lets the game run before the click, so that the window can come up, and after it, so that
    /// the answer can take effect. Last throws if no button has the name, so a missing window fails
    /// the test here.
    /// </summary>
    void Press(string button)
    {
        _game.Game.Step(10);
        _game.Game.Do(() =>
            _game.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Engine.Button>()).Last(b => b.Object.Name == button).Click()
        );
        _game.Game.Step(10);
    }

    AccountType Stored => _game.Game.Context.Get<Variables>()!.AccountType;

    /// <summary>
    /// Undefined names no kind to return to and PS4 isn't supported here, so both end at
    /// GooglePlay, although Steam is named first. Steam is supported and therefore stays.
    /// </summary>
    [Theory]
    [InlineData(AccountType.Undefined, "GooglePlay True"), InlineData(AccountType.Steam, "Steam True")]
    [InlineData(AccountType.PS4, "GooglePlay True")]
    public void The_kind_that_served_before_serves_again(AccountType stored, string expected)
    {
        var account = Open(stored, AccountType.Steam, AccountType.GooglePlay);
        Login(account);
        // Must choose the same kind again. For Steam the list becomes "Steam True", "done", "Steam
        // False", "done".
        Login(account, create: false);
        Assert.Equal([expected, "done", expected.Replace("True", "False"), "done"], _steps);
        // The stored type is the expected beginning: "Steam" starts "Steam True", so the kind that
        // signed in has also been remembered.
        Assert.StartsWith(Stored.ToString(), expected);
    }

    [Fact]
    public void Without_any_kind_nobody_signs_in()
    {
        Login(Open(AccountType.Undefined));
        Assert.Equal(["failed"], _steps);
    }

    [Fact]
    public void A_new_guest_is_offered_a_better_account_and_may_keep_his_own()
    {
        var account = Open(AccountType.Undefined, AccountType.Guest, AccountType.GooglePlay);
        Login(account);
        // No "done" yet, although the guest's own sign-in has succeeded: the login as a whole
        // waits until the offer is answered.
        Assert.Equal(["Guest True"], _steps);
        Press("window_sign_is_with_apple_btn_continue");
        Assert.Equal((AccountType.Guest, "done"), (Stored, _steps[^1]));
    }

    [Theory]
    [InlineData(null, "done"), InlineData(LinkingError.AlreadyLinked, "done"), InlineData(LinkingError.Other, "link GooglePlay False")]
    public void A_guest_who_signs_in_keeps_his_account_or_gets_his_older_one(LinkingError? error, string last)
    {
        _linkError = error;
        Login(Open(AccountType.Undefined, AccountType.Guest, AccountType.GooglePlay));
        Press("gui_btn_continue");
        // Only this error brings a second window, in which he agrees to go over to the older
        // account.
        if (error == LinkingError.AlreadyLinked)
            Press("window_this_ID_already_exist_btn_continue");
        // Without an error the guest's link is removed once the new one stands. AlreadyLinked logs
        // the guest out and signs in with GooglePlay, creating nothing. After Other the list stops
        // at the failed link, without "done", and Guest stays stored.
        Assert.Equal(
            error switch
            {
                null => ["Guest True", "link GooglePlay False", "unlink Guest", last],
                LinkingError.AlreadyLinked => ["Guest True", "link GooglePlay False", "logout Guest", "GooglePlay False", last],
                _ => ["Guest True", last],
            },
            _steps
        );
        Assert.Equal(error == LinkingError.Other ? AccountType.Guest : AccountType.GooglePlay, Stored);
    }

    /// <summary>
    /// Plays account, sign-in and link in one object, so that calls through these interfaces land
    /// in the same list. It answers within the call, so the fake itself adds no waiting.
    /// </summary>
    sealed class Kind(AccountTests test, AccountType type) : IAccountManagement, IPlayFabAuth, IBasicLink
    {
        public IPlayFabAuth Auth => this;

        IBasicLink IAccountManagement.Link => this;

        public SignedIn? LoginResult { get; set; }

        public string? TitleId => null;

        public bool IsLoggedIn => true;

        public void Login(bool doCreateAccount, Action onComplete, Action onFailure)
        {
            test._steps.Add($"{type} {doCreateAccount}");
            onComplete();
        }

        public void Logout(Action onComplete, Action onFailure)
        {
            test._steps.Add($"logout {type}");
            onComplete();
        }

        public IBasicLink For(BackendClient account) => this;

        public void Link(bool forceRelink, Action onComplete, Action<LinkingError> onFailure)
        {
            test._steps.Add($"link {type} {forceRelink}");
            if (test._linkError is { } error)
                onFailure(error);
            else
                onComplete();
        }

        public void Unlink(Action onComplete, Action onFailure)
        {
            test._steps.Add($"unlink {type}");
            onComplete();
        }
    }
}
