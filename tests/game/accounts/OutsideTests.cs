/*
 * Tries to sign in and to link by identities from outside: OpenID tokens, a device and a console.
 * The line built in the constructor notes requests whose operation contains "OpenId" in _asked and
 * offers them to _answer, while others go straight to the real backend. Provider and Console play
 * the platform's part. As _answer is looked up at each request, a test can replace it after the
 * game has started.
 */
using System.Text.Json.Nodes;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Accounts;

/// <summary>Ways to sign in that lead past the platform.</summary>
public sealed class OutsideTests : IDisposable
{
    readonly BackendService _backend = new();
    readonly GameRun _run;
    readonly List<string> _asked = [];

    /// <summary>By the token that is sent; null is the real backend's own answer.</summary>
    Func<string?, string?> _answer = static _ => null;

    public OutsideTests()
    {
        _run = new(new BackendLine(_backend, (operation, body) =>
            {
                if (!operation.Contains("OpenId"))
                    return null;
                // Null if the request has no IdToken; Trim then removes the blank that would be
                // left behind the operation.
                string? token = (string?)JsonNode.Parse(body)!["IdToken"];
                _asked.Add($"{operation} {token}".Trim());
                return _answer(token);
            }));
        _run.Until(() => _run.IsReady);
    }

    public void Dispose()
    {
        _run.Dispose();
        _backend.Dispose();
    }

    /// <summary>
    /// Starts the call inside the game's world and keeps the game running until the task ends,
    /// since a task that depends on the game couldn't finish otherwise. Result then returns without
    /// waiting, and throws if the task has failed.
    /// </summary>
    T Wait<T>(Func<Task<T>> start)
    {
        Task<T>? task = null;
        _run.World.Do(() => task = start());
        _run.Until(() => task!.IsCompleted);
        return task!.Result;
    }

    [Theory, InlineData("open id"), InlineData("device"), InlineData("console")]
    public void A_backend_that_can_ask_nobody_refuses_and_the_player_stays_who_he_is(string way)
    {
        var account = new PlayFabAuth(_run.Context, "3EC7");
        IAuth auth = way switch
        {
            "open id" => new OpenIdPlayFabAuth(_run.Context, account, new Provider("a token", "a fresh token")),
            "device" => new AndroidDevicePlayFabAuth(_run.Context, account),
            _ => new PSNPlayfabAuth(_run.Context, new Console(), account, ""),
        };
        // _answer keeps its default here, so the refusal is the real backend's own. It must leave
        // no login result behind, and the session from the normal start must still refresh.
        Assert.False(Wait(() => auth.LoginAsync(true)));
        Assert.Null(account.LoginResult);
        Assert.True(Wait(_run.Services.BackendUser.RefreshAsync));
        // What Provider and Console hand over must not turn up among the lines that the game
        // writes.
        Assert.False(_run.Has("a token") || _run.Has("a fresh token") || _run.Has("a code"));
    }

    [Fact]
    public void A_token_that_has_run_out_makes_way_for_a_fresh_one()
    {
        // Refuses only "old", so the login can succeed only by a second request, with the token
        // that Provider gives when a refresh is forced.
        _answer = static token =>
            token == "old"
                ? """{"Error":{"Code":1000,"Message":"Too old"}}"""
                : """{"Value":{"PlayerId":"A1","EntityId":"E1","IsNew":true,"Ticket":"t","Profile":{"PlayerId":"A1"}}}""";
        var auth = new OpenIdPlayFabAuth(_run.Context, new PlayFabAuth(_run.Context, "3EC7"), new Provider("old", "new"));
        Assert.True(Wait(() => auth.LoginAsync(true)));
        Assert.Equal("A1", auth.LoginResult!.PlayerId);
        Assert.Equal(["SignInWithOpenId old", "SignInWithOpenId new"], _asked);
    }

    [Theory]
    [InlineData("t", 1184, LinkingError.AlreadyLinked, 2), InlineData("t", 0, LinkingError.Other, 2)]
    [InlineData(" ", 0, LinkingError.CanceledByUser, 0)]
    public void Whoever_plays_with_another_account_already_is_told_so(string token, int code, LinkingError expected, int attempts)
    {
        // Zero leaves the answer to the real backend, which ends in Other. In the text, blanks
        // keep the closing braces of the JSON apart from the pair that ends the inserted code.
        if (code > 0)
            _answer = _ => $$"""{"Error":{"Message":"","Code":{{code}} } }""";
        var link = new OpenIdPlayfabLink(_run.Context, new Provider(token, token));
        Assert.Equal(expected, Wait(() => link.LinkAsync(false)));
        // Provider gives the same token with or without a refresh, so a refusal costs two
        // requests, one before the refresh and one after. A blank token isn't sent at all, hence
        // 0.
        Assert.Equal(attempts, _asked.Count);
        // None of the cases has made a link, so there is no success to report here either.
        Assert.False(Wait(link.UnlinkAsync));
    }

    sealed class Provider(string token, string fresh) : IOpenIdProvider
    {
        public string Id => RegisteredPlayfabOpenIdProviders.EpicGames;

        public void RequestToken(Action<string?> onObtained, bool forceRefresh) => onObtained(forceRefresh ? fresh : token);
    }

    sealed class Console : IPSNAuth
    {
        public Action<string, int>? AuthCallback { private get; set; }

        public bool IsLoggedIn => true;

        /// <summary>
        /// Success is told by AuthCallback and not by onComplete, so whoever uses this must set the
        /// callback before Login; without it the call throws.
        /// </summary>
        public void Login(bool doCreateAccount, Action onComplete, Action onFailure) => AuthCallback!("a code", 256);

        public void Logout(Action onComplete, Action onFailure) => onComplete();
    }
}
