/*
 * Checks the investor pass: prizes reached with cups wait in the menu, are given once, and go when
 * the season ends. The test class is itself the game's connection to the backend, so Exchange can
 * lose a reply or refuse a question, as _lost tells it. Win adds cups at the backend through a
 * cloud function, Open shows the window, and the clock is pushed ahead to end a season.
 */
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Progression;

public sealed class InvestorPassTests : IBackendConnection, IDisposable
{
    const string Take = "notifications_btn_take",
        Claim = "claimBattlePassReward";

    readonly ShiftedClock _clock = new(hour: 1);
    readonly BackendService _backend;
    readonly GameRun _run;
    /// <summary>
    /// 0 lets everything through, 1 loses the reply to the next claim and falls back to 0, and
    /// int.MaxValue refuses each question about the current season.
    /// </summary>
    int _lost;

    static InvestorPassTests() => CloudFunctions.Register(typeof(InvestorPassTests));

    public InvestorPassTests()
    {
        _backend = new BackendService(time: _clock);
        // The game gets this object as its line and talks through it at once, so _backend has to
        // be there already.
        _run = new GameRun(this);
        _run.Until(() => _run.IsReady);
    }

    public void Dispose()
    {
        _run.Dispose();
        _backend.Dispose();
    }

    [Fact]
    public void What_cups_have_reached_waits_in_the_menu_until_it_is_taken()
    {
        Assert.Equal(0, Waiting);
        Win(60);
        _run.World.Do(() => _run.Services.GameStateNotifier.Notify(GameState.Exit));
        _run.Until(() => Waiting == 2);
        Open();
        // The server gives it, and the line breaks before it can tell.
        _lost = 1;
        _run.Press(Take);
        // The prize is shown although the first reply was lost, so a broken line must not cost the
        // player what the server has given.
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndChestContent));
        // Back at 0, which proves that a reply really was lost.
        Assert.Equal(0, _lost);
        _run.Until(() => Waiting == 1);
        // Two prizes wait behind buttons of the same name, and either may have been pressed: the
        // sum is 5200 after one and 5030 after the other.
        _run.Until(() => Chips + Stardust is 5200 or 5030);
    }

    [Fact]
    public void Who_has_taken_it_elsewhere_gets_nothing_twice()
    {
        Win(60);
        Open();
        _run.Until(() => Waiting == 2);
        // Claims both tracks straight from the backend. The game still counts two, so its own
        // claim is refused with a dialog and the count then falls to zero.
        foreach (var track in Enum.GetValues<InvestorPassTrack>())
            Call(CloudScripts.ClaimBattlePassReward.WithPayload(new((int)track, 0)));
        _run.World.Do(() => _run.Services.InvestorPassManager.Claim(InvestorPassTrack.Free, 0));
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndModalDialog));
        _run.Until(() => Waiting == 0);
        Assert.False(Windows.IsWindowOpened(LogicAtomWindowLobby.WndChestContent));
    }

    [Fact]
    public void The_window_closes_with_the_month_and_another_season_is_there()
    {
        Win(60);
        Open();
        _run.Until(() => Waiting == 2);
        // No month is longer than 31 days, so the end of the season lies in between.
        _clock.Ahead += TimeSpan.FromDays(31);
        for (int minute = 0; minute < 11 && IsOpen; minute++)
            _run.World.Step(60);
        _run.Until(() => !IsOpen);
        // The new season begins without the 60 cups of the old one.
        _run.Until(() => _run.Services.InvestorPassManager.Current is { Cups: 0 });
        Assert.Equal(0, Waiting);
    }

    [Fact]
    public void Without_a_season_the_window_says_so_and_goes()
    {
        // Season and day have to be there before the line is cut, or the wait for the season to
        // vanish would end at once.
        _run.Until(() => _run.Services is { InvestorPassManager.Current: not null, GameDays.Today: not null });
        _lost = int.MaxValue;
        _clock.Ahead += TimeSpan.FromDays(31);
        for (int minute = 0; minute < 11 && _run.Services.InvestorPassManager.Current != null; minute++)
            _run.World.Step(60);
        _run.Until(() => _run.Services.InvestorPassManager.Current == null);
        _run.World.Do(() => Windows.ShowWindow(LogicAtomWindowLobby.InvestorPass));
        // The window doesn't open even for a moment; the dialog that says why may take a little
        // longer.
        Assert.False(IsOpen);
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndModalDialog));
    }

    IUIManager<LogicAtomWindowLobby> Windows => _run.Services.LobbyUIManager;

    bool IsOpen => Windows.IsWindowOpened(LogicAtomWindowLobby.InvestorPass);

    int Waiting => _run.Services.WaitingThings.Count(LogicAtomWindowLobby.InvestorPass);

    int Chips => Balance(VirtualCurrency.Chips.ID);

    int Stardust => Balance(VirtualCurrency.Stardust.ID);

    int Balance(string currency) => _run.Services.UserResources!.GetSubtractableResource(currency).Value;

    /// <summary>
    /// Waits for a button to take a prize, so it needs one to be waiting. The test without a season
    /// therefore calls ShowWindow itself.
    /// </summary>
    void Open()
    {
        _run.World.Do(() => Windows.ShowWindow(LogicAtomWindowLobby.InvestorPass));
        _run.Until(() => _run.Buttons.Contains(Take));
    }

    void Win(int cups) => Call(new CloudScript<int, Nothing>("test.cups").WithPayload(cups));

    void Call(CloudScript script)
    {
        bool isDone = false;
        _run.World.Do(() => _run.Services.GameService.ExecuteCloudScript(script.OnSuccess(() => isDone = true)));
        _run.Until(() => isDone);
    }

    async Task<string> IBackendConnection.Exchange(BackendMessage message, CancellationToken cancel)
    {
        // Makes sure that no reply comes before the caller has its task back, as over a real line.
        await Task.Yield();
        // Refused before the backend hears of it, unlike the lost claim below, which has been
        // carried out by then.
        if (_lost == int.MaxValue && message.Body.Contains("getCurrentBattlePassEvent"))
            throw new HttpRequestException("Connection refused");
        string reply = _backend.Handle(message);
        // The exchange gives back the former value, so of several claims at once only one finds
        // the 1 and loses its reply. 0 and int.MaxValue stay as they are.
        if (message.Body.Contains(Claim) && Interlocked.CompareExchange(ref _lost, 0, 1) == 1)
            throw new HttpRequestException("Connection reset");
        return reply;
    }

    [CloudFunction("test.cups")]
    static void Win(BackendCall call, int cups) => call.Statistics.Add(call.PlayerId, "BattlePassPoints", cups);
}
