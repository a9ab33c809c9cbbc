/*
 * Moves an account from one running game, _old, to another, _new, both on one backend in the same
 * process. MakeCode goes through the windows of _old to get a code, Type enters it in _new, and
 * Press answers what follows; the tests then look at whose account _new holds. Trouble comes by
 * three switches: _clock ages the codes, _isServerAway cuts off _old, and _newLine loses answers
 * meant for _new.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;
using Mercavia.Tests.Shop;

namespace Mercavia.Tests.Accounts;

/// <summary>An account goes to another data folder, by the windows that a player uses.</summary>
public sealed class LinkTests : IDisposable
{
    readonly Clock _clock = new();
    readonly BackendService _backend;
    readonly GameRun _old,
        _new;
    readonly LossyLine _newLine;
    readonly DataFolder _folder = new();
    /// <summary>
    /// Read by Answer at each request of _old, so a test can switch it while the game runs. The
    /// line of _new doesn't look at it.
    /// </summary>
    bool _isServerAway;

    /// <summary>
    /// Runs once, before the first instance is made, so test.winOnce is registered before a game
    /// can call it.
    /// </summary>
    static LinkTests() => CloudFunctions.Register(typeof(LinkTests));

    [CloudFunction("test.winOnce")]
    static void Win(BackendCall call) => call.Statistics.Add(call.PlayerId, MercaviaStatistics.WinCount, 3);

    public LinkTests()
    {
        _backend = new BackendService(time: _clock);
        // Null leaves the answer to the real backend, while the exception acts as a server that
        // can't be reached.
        string? Answer(string operation, string request) => _isServerAway ? throw new IOException("Nobody answers") : null;
        _newLine = new LossyLine(_backend) { About = nameof(LinkPlatform) };
        (_old, _new) = (new(new BackendLine(_backend, Answer)), new(_newLine, dataFolder: _folder.Path));
        foreach (var game in new[] { _old, _new })
            game.Until(() => game.IsReady);
    }

    public void Dispose()
    {
        // The games go first, since they still use the folder and the backend. One test has
        // already disposed _new by itself, so GameRun has to bear a second Dispose.
        _old.Dispose();
        _new.Dispose();
        _folder.Dispose();
        _backend.Dispose();
    }

    static string Id(GameRun game) => game.Services.UserInfo.MasterId;

    static void Open(GameRun game, LogicAtomWindowLobby window) => game.World.Do(() => game.Services.LobbyUIManager.ShowWindow(window));

    static void Press(GameRun game, string button)
    {
        game.Until(() => game.Buttons.Contains(button));
        // Gives a window that has only just appeared a moment to settle before its button is
        // pressed.
        game.World.Step(1);
        game.Press(button);
    }

    string MakeCode()
    {
        string? code = null;
        // Subscribed before the buttons are pressed, so that the code can't come unheard.
        _old.Services.AccountLinkCodeGenerator.Generated += (_, args) => code = args.LinkKey;
        Open(_old, LogicAtomWindowLobby.WndLinkAccountOptions);
        Press(_old, "linkingsteps_btn_generate_link_code_path");
        Press(_old, "linkingsteps_btn_generate_link_code");
        _old.Until(() => code != null);
        return code!;
    }

    /// <param name="enters">Sends it by the keyboard, while he still is in the field.</param>
    void Type(string code, bool enters = false)
    {
        // A test may type again while the window is still open, and then it must not be opened a
        // second time.
        if (!_new.Services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndLinkAccountSubmit))
            Open(_new, LogicAtomWindowLobby.WndLinkAccountSubmit);
        // The spinner has to be gone as well, since an earlier request may still be under way when
        // the button is already there.
        _new.Until(() => _new.Buttons.Contains("linkingsteps_btn_link_account") && !_new.Services.UIRoot.IsSpinnerVisible);
        _new.World.Do(() =>
        {
            // Each game lives at its own pace, and a code only for minutes.
            _new.Services.TimeProvider.Sync(_old.Services.TimeProvider.GetTime().ToUnixTimestamp());
            var field = _new.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<InputField>()).Last();
            if (enters)
                field.Edit();
            // Entered in small letters, so these tests also hold the game to accepting a code
            // whatever its case.
            field.Content = code.ToLowerInvariant();
        });
        if (!enters)
        {
            Press(_new, "linkingsteps_btn_link_account");
            return;
        }
        // By keyboard the link button isn't pressed at all. The key stays down for a step of .1,
        // because a press that began and ended between two steps could go unnoticed.
        _new.World.Step(1);
        _new.World.Input.Keyboard[Key.Enter].Set(true);
        _new.World.Step(.1);
        _new.World.Input.Keyboard[Key.Enter].Set(false);
    }

    [Fact]
    public void An_account_moves_by_its_code_once()
    {
        string account = Id(_old),
            left = Id(_new),
            code = MakeCode();
        // The wins are added after the code was made and still have to arrive with the account:
        // the code stands for the account itself, not for its state at that moment.
        bool hasWon = false;
        _old.World.Do(() => _old.Services.GameService.ExecuteCloudScript(new CloudScript("test.winOnce").OnSuccess(() => hasWon = true)));
        _old.Until(() => hasWon);
        Type(code);
        Press(_new, "linkingsteps_btn_proceed");
        Press(_new, "linkingsteps_btn_finish");
        _new.Until(() => Id(_new) == account);
        Assert.NotEqual(left, account);
        // With all that he has won.
        _new.Until(() => _new.Services.UserStatistics.GetStatistics(MercaviaStatistics.WinCount)?.Value == 3);
        // The device that had it is told, and ends, whatever its player was being asked.
        _old.World.Do(() => _old.Services.LobbyUIManager.Ask(Emoji.Parrot, null, Locales.GameUI.MainmenuDlgExit, static () => { }));
        // The old game learns of its loss by asking, so each round asks once more. The new game is
        // stepped along, as waiting on _old alone is no reason for it to advance.
        _old.Until(() =>
        {
            _new.World.Step(.1);
            _old.World.Do(_old.Services.SessionObserver.CheckSessionKey);
            return _old.Has("session key");
        });
        // The question opened above is still there, and its answer makes way for the notice about
        // the second device.
        Press(_old, "gui_btn_no");
        _old.Until(() => _old.Has("linkingsteps_txt_second_device_login"));

        Open(_new, LogicAtomWindowLobby.WndLinkAccountSubmit);
        // The code has been used up, so it is now refused just like a mistyped one.
        Type(code);
        _new.Until(() => _new.Has("linkingsteps_txt_incorrect_link_code"));
        Assert.Equal(account, Id(_new));
    }

    [Fact]
    public void Whoever_mistypes_declines_or_comes_too_late_keeps_his_account()
    {
        // Marks the account that _new has at the start, so that IsStillHere can recognise it
        // later.
        _new.World.Do(() => _new.Services.GameService.UpdatePlayerData(new Dictionary<string, string?> { ["mine"] = "1" }));
        // Asks the backend for the mark instead of comparing ids, which also proves that the
        // account can still be read. The answer comes by callback, hence the wait until data is
        // set.
        void IsStillHere()
        {
            IReadOnlyDictionary<string, string>? data = null;
            _new.World.Do(() =>
                _new.Services.GameService.RequestUserData(null, DataAccessLevel.Write, ["mine"], (_, found) => data = found)
            );
            _new.Until(() => data != null);
            Assert.Equal("1", data!.GetValueOrDefault("mine"));
        }
        Type("0000-1111-2222-3333", enters: true);
        _new.Until(() => _new.Has("linkingsteps_txt_incorrect_link_code"));
        // Enter answers, and doesn't send the same code again.
        _new.World.Step(1);
        // He is no longer typing and the OK button is selected, so another Enter would close the
        // dialog and not submit the field.
        Assert.Equal((false, "gui_btn_ok"), (_new.World.Selection.Typing, _new.World.Selection.Current?.Name));
        Press(_new, "gui_btn_ok");
        IsStillHere();

        string code = MakeCode();
        Type(code);
        Press(_new, "gui_btn_back");
        _new.Until(() => _new.Has("error CanceledByUser"));
        IsStillHere();

        // One second more than three minutes. The code was declined before and not used, so now
        // its age is what gets it refused.
        _clock.Now += TimeSpan.FromSeconds(181);
        // Only lines after this point count, so that an error left by the mistyped code can't end
        // the wait too early.
        int before = _new.Lines.Count;
        Type(code);
        _new.Until(() => _new.Lines.Skip(before).Any(line => line.Message.Contains("error IncorrectCode")));
        IsStillHere();
    }

    [Fact]
    public void An_account_moves_although_answers_are_lost_and_the_player_is_himself_until_then()
    {
        string account = Id(_old),
            left = Id(_new),
            code = MakeCode();
        (_newLine.About, _newLine.Lost) = (nameof(SignInWithCustomId), 1);
        // A single lost sign-in answer ends in a dialog with OK, not in the message about a wrong
        // code, and the same code can be typed again afterwards.
        Type(code);
        Press(_new, "gui_btn_ok");
        Assert.False(_new.Has("linkingsteps_txt_incorrect_link_code"));

        // Emptied so that the last assertion sees only the link requests made from here on.
        _newLine.Asked.Clear();
        (_newLine.About, _newLine.Lost) = (nameof(LinkPlatform), int.MaxValue);
        Type(code);
        Press(_new, "linkingsteps_btn_proceed");
        Press(_new, "order_btn_play");
        _new.Until(() => !_new.Services.LobbyUIManager.HasDialogs());
        _new.World.Step(.1);
        bool isHimself = false;
        // The backend still accepts the session of _new, although the link has been asked for and
        // its answers were lost. Together with the unchanged id this shows that he can play on as
        // himself.
        _new.World.Do(() => _new.Services.GameService.ExecuteCloudScript(CloudScripts.CheckSessionKey.OnSuccess(() => isHimself = true)));
        _new.Until(() => isHimself);
        Assert.Equal(left, Id(_new));
        // Impatience changes nothing.
        Open(_new, LogicAtomWindowLobby.WndLinkAccountOptions);
        Press(_new, "linkingsteps_btn_enter_link_code_path");
        _new.Until(() => _new.Services.UIRoot.IsSpinnerVisible);
        // Answers get through from here on, so the next attempt can complete the move.
        _newLine.Lost = 0;
        Press(_new, "linkingsteps_btn_finish");
        _new.Until(() => Id(_new) == account);
        // However often the link was asked for, the request was the same word for word, so a
        // repeat didn't turn into a second, different move.
        Assert.Single(_newLine.Asked.Select(each => each.Request).Distinct());
    }

    [Fact]
    public void Whoever_ends_the_game_while_an_account_moves_finds_it_there_at_the_next_start()
    {
        string account = Id(_old);
        // About still names LinkPlatform from the constructor, so sign-in isn't disturbed, and
        // int.MaxValue outlasts the test.
        _newLine.Lost = int.MaxValue;
        Type(MakeCode());
        Press(_new, "linkingsteps_btn_proceed");
        // The request must be on its way before the game ends, or there would be no move to find
        // at the next start.
        _new.Until(() => _newLine.Asked.Count > 0);
        _new.Dispose();
        // The same folder makes this the same device, and its plain line loses no answers.
        using var next = new GameRun(new BackendLine(_backend), dataFolder: _folder.Path);
        next.Until(() => next.IsReady);
        // Leaves time for a dialog to come up, without which its absence below would prove little.
        next.World.Step(1);
        Assert.Equal((account, false), (Id(next), next.Services.LobbyUIManager.HasDialogs()));
    }

    [Fact]
    public void Who_gets_no_code_is_told_so()
    {
        Open(_old, LogicAtomWindowLobby.WndLinkAccountGenerate);
        // Set only once the window is open, so that the failure meets the request for the code and
        // nothing before it.
        _isServerAway = true;
        Press(_old, "linkingsteps_btn_generate_link_code");
        _old.Until(() => _old.Has("dialog initialize with description: network_dlg_steam_inventory_fail"));
        Assert.False(_old.Services.UIRoot.IsSpinnerVisible);
    }

    sealed class Clock : TimeProvider
    {
        /// <summary>
        /// Stands still from its creation until a test sets it, so a code ages for the backend only
        /// by what the test adds.
        /// </summary>
        public DateTimeOffset Now { get; set; } = DateTimeOffset.UtcNow;

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
