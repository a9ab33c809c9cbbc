/*
 * Checks the profile windows, with Ann's game as the one observed and Bob's as somebody to visit.
 * Both talk to one backend, but Ann's requests go through a SlowLine that can hold back public
 * profiles, which lets a test decide whether an answer comes before or after a window closes. The
 * helpers Windows, View, Visit and Close all act on Ann's game. A test that calls Hold also calls
 * Release before it waits for the profile.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;
using static Mercavia.LogicAtomWindowLobby;

namespace Mercavia.Tests.Menus;

/// <summary>Two players who look at themselves and at each other.</summary>
public sealed class ProfileTests : IDisposable
{
    readonly BackendService _backend = new();
    readonly SlowLine _line;
    readonly GameRun _ann,
        _bob;

    public ProfileTests()
    {
        _line = new SlowLine(_backend);
        (_ann, _bob) = (new(_line), new(new BackendLine(_backend)));
        foreach (var (run, name) in new[] { (_ann, "Ann"), (_bob, "Bob") })
        {
            run.Until(() => run.IsReady);
            run.World.Do(() => run.Services.UserInfo.Name = name);
            run.Until(() => run.Services.UserInfo.Name == name);
        }
    }

    /// <summary>
    /// Opens the gate first, so that a request still held after a failed test can finish before the
    /// games and the backend go.
    /// </summary>
    public void Dispose()
    {
        _line.Release();
        _ann.Dispose();
        _bob.Dispose();
        _backend.Dispose();
    }

    /// <summary>Keeps what is asked of profiles waiting.</summary>
    sealed class SlowLine(BackendService backend) : IBackendConnection
    {
        /// <summary>
        /// Null while nothing is held; otherwise the source on which held requests wait.
        /// </summary>
        TaskCompletionSource? _gate;

        public void Hold() => _gate = new();

        /// <summary>
        /// Takes the gate and clears the field in one step. A second call, as from Dispose after a
        /// test's own, finds null and does nothing, whereas a second SetResult on the same source
        /// would throw.
        /// </summary>
        public void Release() => Interlocked.Exchange(ref _gate, null)?.SetResult();

        public async Task<string> Exchange(BackendMessage message, CancellationToken cancel)
        {
            // Gives control back to the caller first; otherwise the backend would do its work
            // inside the caller's own step.
            await Task.Yield();
            // The local copy keeps the gate reachable after Release has cleared the field. The
            // backend handles the request after the wait, so the answer reflects its state at
            // release.
            if (_gate is { } gate && message.Body.Contains("getPlayerPublicProfile"))
                await gate.Task;
            return backend.Handle(message);
        }
    }

    IUIManager<LogicAtomWindowLobby> Windows => _ann.Services.LobbyUIManager;

    /// <summary>
    /// Takes the last match in the order of the scenes, or null if there is none.
    /// </summary>
    T? View<T>()
        where T : Component => _ann.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<T>()).LastOrDefault();

    void Visit(GameRun player)
    {
        string id = player.Services.UserInfo.MasterId;
        _ann.World.Do(() => Windows.Show(new PublicProfile(id)));
    }

    void Close(LogicAtomWindowLobby window)
    {
        _ann.World.Do(() => Windows.CloseWindow(window));
        _ann.Until(() => !Windows.IsWindowOpened(window));
    }

    [Theory]
    [InlineData("Pawns", WndChooseCharacter)]
    [InlineData("Board", WndMapCustomization)]
    [InlineData("Achievements", WndHallOfFame)]
    public void A_door_of_the_profile_leads_there_and_back(string door, LogicAtomWindowLobby window)
    {
        _ann.World.Do(() => Windows.ShowWindow(WndPlayerProfile));
        // Single also fails when two tiles carry the same words, so a door must be unambiguous.
        _ann.World.Do(() =>
            View<UIPlayerProfileView>()!
                .Object.GetAllInChildren<TileButton>()
                .Single(button => button.Object.GetAllInChildren<Engine.Text>().Any(text => text.Content == door))
                .Click()
        );
        _ann.Until(() => Windows.IsWindowOpened(window) && !Windows.IsWindowOpened(WndPlayerProfile));
        _ann.World.Do(() => Windows.EscapeTopWindow());
        _ann.Until(() => Windows.IsWindowOpened(WndPlayerProfile) && !Windows.IsWindowOpened(window));
    }

    [Fact]
    public void A_profile_that_comes_late_shows_in_nobody_elses_window()
    {
        // Bob's profile is requested and held, his window closed and Ann's opened; then both
        // answers are let go together. Bob's late one must not write into the window that now
        // belongs to Ann.
        _line.Hold();
        Visit(_bob);
        // The button appears while the answer is still held, so the window is known to be open for
        // Bob.
        _ann.Until(() => _ann.Buttons.Contains("profile_btn_add_to_friendlist"));
        Close(WndPublicPlayerProfile);
        Visit(_ann);
        _line.Release();
        _ann.Until(() => View<PaperWindow>()?.Title.Content == "Ann" && View<ProfileStage>() != null);
        // Three seconds of steps give the late answer time to do harm before the title is checked
        // again.
        for (int i = 0; i < 30; i++)
            _ann.World.Step(.1);
        Assert.Equal("Ann", View<PaperWindow>()!.Title.Content);
        Assert.DoesNotContain("profile_btn_add_to_friendlist", _ann.Buttons);
    }

    [Fact]
    public void A_resident_has_a_profile_though_his_party_is_one_pawn()
    {
        var resident = _backend.Residents.Send()!;
        _ann.World.Do(() => Windows.Show(new PublicProfile(resident.Id)));
        _ann.Until(() => View<PaperWindow>()?.Title.Content == resident.Name);
        // Waits for a sum that is neither blank nor zero, as the window's title alone doesn't
        // prove that the figures have come.
        _ann.Until(() =>
            _ann.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Sum>()).Any(sum => sum.Value.Content is not ("" or "0"))
        );
    }

    [Fact]
    public void What_others_see_is_kept_when_the_window_closes_but_not_before_it_was_known()
    {
        // The window closes while the line is held. Had closing saved the choices then, the
        // defaults expected below would be lost.
        _line.Hold();
        _ann.World.Do(() => Windows.ShowWindow(WndPublicPlayerProfileSettings));
        Close(WndPublicPlayerProfileSettings);
        _line.Release();

        _ann.World.Do(() => Windows.ShowWindow(WndPublicPlayerProfileSettings));
        _ann.Until(() => View<ShowcaseSlot>()?.Object.GetInChildren<Dropdown>()!.Options.Count > 0);
        var slots = _ann.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<ShowcaseSlot>()).ToArray();
        Assert.Equal(["Matches won: 0", "Hotels built: 0", "Chips: 5 000"], slots[..3].Select(Chosen));
        // The enum's number serves as the dropdown's index, so the options must stand in the order
        // of the enum.
        _ann.World.Do(() => slots[1].Object.GetInChildren<Dropdown>()!.Value = (int)PublicProfileAchievementType.GoldAmount);
        Close(WndPublicPlayerProfileSettings);

        Visit(_ann);
        _ann.Until(() => View<ProfileTabView>()?.Object.GetInChildren<Engine.Progress>() != null);
        string[] Shown() => [.. _ann.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Sum>()).Select(sum => sum.Value.Content)];
        // The second slot now shows 10 in place of the hotels' 0, while its neighbours keep 0 and
        // 5 000.
        _ann.Until(() => Shown().Contains("10"));
        Assert.Equal(["0", "10", "5 000"], Shown()[..3]);

        static string Chosen(ShowcaseSlot slot) => slot.Object.GetInChildren<Dropdown>()!.Options[slot.Selected].Text;
    }
}
