/*
 * Sets up the situations a random walk can start from. The constructor brings in two guests,
 * connects the pad, lets the two ask each other for friendship, then looks up the named place and
 * runs its recipe. Recipes press real buttons and wait on the state of the game, so a place that
 * can't be reached mostly fails here through Await. The chips and flags that later checks compare
 * with are taken after the recipe, and listening starts last.
 */
using Mercavia.Engine;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Tests.Walks;

// Where walks begin.
partial class Walker
{
    public static readonly IReadOnlyDictionary<string, Action<Walker>> Places = new Dictionary<string, Action<Walker>>
    {
        ["menu"] = static _ => { },
        ["greeted"] = static _ => { },
        ["solo lobby"] = static me => me.Enter(EventSource.WndMainMenuNewSoloGameBtn),
        ["team lobby"] = static me => me.Enter(EventSource.WndMainMenuNewTeamGameBtn),
        ["league lobby"] = static me => me.Enter(EventSource.LeaguesPlayButton),
        ["tournament lobby"] = static me =>
        {
            // The clock must already be set ahead for this, which the constructor does under this
            // very name.
            me.Enter(EventSource.WndMainMenuTournamentBtn);
            me.Press(me.Me, Play);
            me.Await(() => me.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndTournamentMatch));
        },
        ["search"] = static me =>
        {
            me.Enter(EventSource.WndMainMenuNewSoloGameBtn);
            me.Press(me.Me, Play);
        },
        ["own table"] = static me => me.Meet(me.Me, me.Friend),
        ["friend's table"] = static me => me.Meet(me.Friend, me.Me),
        ["own table, ready"] = static me =>
        {
            me.Meet(me.Me, me.Friend);
            me.Press(me.Me, Play);
        },
        ["friend's table, ready"] = static me =>
        {
            me.Meet(me.Friend, me.Me);
            me.Press(me.Me, Play);
        },
        ["pair, searching"] = static me =>
        {
            // Both sit at a team table here, and the friend gets ready before the host presses
            // Play.
            me.Meet(me.Me, me.Friend, EventSource.WndMainMenuNewTeamGameBtn);
            me.Choose(me.Me, bet: 0);
            me.Press(me.Friend, Play);
            me.Press(me.Me, Play);
        },
        ["invitation"] = static me => me.CallMe(),
        ["map editor"] = static me =>
        {
            me.Enter(EventSource.WndMainMenuMapEditor);
            me.Press(me.Me, static control => control is Choice);
            me.Wait(1);
            // Cells count from zero, so this is the seventh one found.
            me.Touch(6);
            me.Wait(1);
            me.Press(me.Me, "WonderlandAliceRoom");
        },
        ["lesson"] = static me =>
        {
            me.Enter(EventSource.WndMainMenuTutorialBtn);
            me.Press(me.Me, "gui_btn_yes");
            me.Await(() => IsOnBoard(me.Me));
        },
        ["match"] = static me =>
        {
            me.Meet(me.Me, me.Friend);
            me.Press(me.Me, "lobby_txt_ai");
            me.BeginMatch();
        },
        ["match for chips"] = static me =>
        {
            // No table is shared here: each guest opens a solo lobby, and BeginMatch has both
            // press Play and waits until both are on a board.
            foreach (var guest in me.Guests)
                me.Press(guest, control => guest.IsMenuButton(control, EventSource.WndMainMenuNewSoloGameBtn));
            me.BeginMatch();
        },
        ["result"] = static me =>
        {
            me.Meet(me.Me, me.Friend);
            me.BeginMatch();
            // The friend walks out, and the match ends for the player who stays. His result window
            // shows that the place is reached.
            me.Friend.World.Do(() => me.Friend.Game.StartupManager.LeaveGame(GameState.Exit));
            me.Await(() => me.MatchWindows?.IsWindowOpened(LogicAtomWindowGameplay.WndResult) == true);
        },
    };

    public Walker(string place)
    {
        // Must come before the guests do. The offset is the wanted moment minus the present one,
        // so real time plus offset gives 19:50 UTC whenever the test runs.
        if (place == "tournament lobby")
            // One is on.
            Clock.Ahead = new DateTime(2030, 1, 6, 19, 50, 0, DateTimeKind.Utc) - DateTime.UtcNow;
        Invite();
        Invite(greets: place == "greeted");
        Me.World.Do(() => Me.World.Input.Connect(_pad));
        foreach (var (from, to) in new[] { (Me, Friend), (Friend, Me) })
            from.World.Do(() => from.Game.FriendsManager.SendPlayfabFriendRequest(to.Game.UserInfo.MasterId, static _ => { }));
        Wait(1);
        Places[place](this);
        Wait(2);
        // Counted after the recipe, so a stake already set aside there is not missed later by
        // GoHome.
        _chips = Me.Chips;
        // A search may have a stake out already, so GoHome must not demand the chips back.
        _hasPlayed = place == "search";
        // Last, so errors logged on the way to the place are not held against the first step.
        Listen();
    }

    void Enter(EventSource button) => Press(Me, control => Me.IsMenuButton(control, button));

    /// <summary>
    /// Fails the test with a description of the player's state when the condition doesn't come true
    /// within 60 seconds; WaitFor alone just returns false.
    /// </summary>
    void Await(Func<bool> condition) => Assert.True(WaitFor(condition, 60), Describe(Me));

    /// <summary>
    /// The host opens the table and the friend joins by its id, so the id has to exist first. The
    /// host's own count of two players then shows that the friend has arrived.
    /// </summary>
    void Meet(Guest host, Guest friend, EventSource table = EventSource.WndMainMenuNewPrivateTableBtn)
    {
        Press(host, control => host.IsMenuButton(control, table));
        Await(() => host.Game.StartupManager.IdForJoin != null);
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        Await(() => host.Game.StartupManager.CurrentRoomSettings?.RoomPlayersSettings.PlayerCount == 2);
        Wait(2);
    }

    void BeginMatch()
    {
        Press(Friend, Play);
        Press(Me, Play);
        Await(() => Guests.All(IsOnBoard));
        Wait(8);
    }
}
