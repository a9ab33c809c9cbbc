/*
 * Two complete games run against one in-process backend, and the tests check what one player's
 * action changes in the other's game. An action is put into a game's world with World.Do, and its
 * result is awaited with Until or, where a service reports through a callback, with Ask.
 * MakeFriends brings Ann and Bob from strangers to friends and comes before whatever needs a
 * friendship. Each game holds lists of its own, so a change made in one shows in the other only
 * after that one has asked the backend again. Table and Platform take the place of the room joiner
 * and the invitation source, so that invitations can be followed without a match.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;
using Newtonsoft.Json.Linq;

namespace Mercavia.Tests.Accounts;

/// <summary>Two players, each with a game and a data folder of his own, on one backend.</summary>
public sealed class PeopleTests : IDisposable
{
    /// <summary>
    /// Shared by both games, and by Carol's in the test about blocked players. What one of them
    /// stores here is what the others can find.
    /// </summary>
    readonly BackendService _backend = new();
    readonly GameRun _ann,
        _bob;

    public PeopleTests()
    {
        (_ann, _bob) = (Start(), Start());
        // Both games are ready before a test body starts, so the tests can use Id and the services
        // at once.
        foreach (var game in new[] { _ann, _bob })
            game.Until(() => game.IsReady);
    }

    public void Dispose()
    {
        // The games end before the backend that their lines hand messages to.
        _ann.Dispose();
        _bob.Dispose();
        _backend.Dispose();
    }

    /// <summary>
    /// Without an answer function the line leaves every message to the backend.
    /// </summary>
    GameRun Start() => new(new BackendLine(_backend));

    static string Id(GameRun game) => game.Services.UserInfo.MasterId;

    /// <summary>Does something and waits for its answer.</summary>
    static T Ask<T>(GameRun game, Action<Entity, Action<T>> ask)
    {
        (bool Done, T? Answer) end = default;
        // Done is kept apart from the answer because false, null and an empty list are answers
        // too. Waiting for the value alone would never end after a refusal.
        game.World.Do(() => ask(game.Services, answer => end = (true, answer)));
        game.Until(() => end.Done);
        return end.Answer!;
    }

    /// <summary>
    /// The result is what the sender's game reports. A request in the opposite direction accepts
    /// the first one, which is how MakeFriends works.
    /// </summary>
    static bool Befriend(GameRun from, GameRun to) =>
        Ask<bool>(from, (services, done) => services.FriendsManager.SendPlayfabFriendRequest(Id(to), done));

    /// <summary>Asks twice: the first answer may be to a question that was on its way already.</summary>
    static void Refresh(GameRun game)
    {
        // One bit for each event: 1 for the settings, 2 for the friends. Only 3 means that both
        // have come, in whichever order, and a repeated event changes nothing.
        int news = 0;
        var friends = game.Services.FriendsManager;
        friends.FriendsSettingsUpdated += (_, _) => news |= 1;
        friends.FriendsArrayUpdated += (_, _) => news |= 2;
        for (int i = 0; i < 2; i++)
        {
            // Cleared for each round, or the events of the first would end the wait of the second
            // at once.
            news = 0;
            game.World.Do(() =>
            {
                friends.RequestFriendsSettings();
                friends.RequestFriends();
            });
            game.Until(() => news == 3);
        }
    }

    void MakeFriends()
    {
        Assert.True(Befriend(_ann, _bob));
        // The request was made in Ann's game, so Bob's has to ask before it can show up among his
        // pending ones.
        Refresh(_bob);
        Assert.Equal([Id(_ann)], _bob.Services.FriendsManager.PendingRequests);
        Assert.True(Befriend(_bob, _ann));
        // The friendship is complete now, but each game knows it only from its own list. Both are
        // brought up to date for the tests that follow.
        Refresh(_ann);
        Refresh(_bob);
    }

    /// <summary>The menus make way, as for a match that begins.</summary>
    [Fact]
    public void A_letter_that_somebody_writes_is_not_lost()
    {
        MakeFriends();
        var windows = _ann.Services.LobbyUIManager;
        _ann.World.Do(() => windows.Show(new PublicProfile(Id(_bob))));
        InputField? letter = null;
        // The view has to exist right after Show, while the input field in it may come later and
        // is waited for.
        _ann.Until(() => (letter = _ann.World.Scenes.Find<UIPublicPlayerProfileView>()!.Object.GetInChildren<InputField>()) != null);
        // The order matters: the written letter keeps the window open, so the round with the empty
        // one still has a window to close.
        foreach (string words in new[] { "Shall we", "" })
        {
            _ann.World.Do(() =>
            {
                letter!.Content = words;
                windows.CloseAllWindows();
            });
            // "Shall we" has a length above 0, so IsClosing must be false. With "" the left side
            // is false and the window must be closing.
            Assert.Equal(words.Length > 0, !windows.GetWindow(LogicAtomWindowLobby.WndPublicPlayerProfile).IsClosing);
        }
    }

    [Fact]
    public void Two_players_become_friends_and_part_again()
    {
        // A request to oneself is refused, and it leaves nothing behind that would disturb
        // MakeFriends.
        Assert.False(Befriend(_ann, _ann));
        MakeFriends();
        Assert.True(_ann.Services.FriendsManager.IsFriend(Id(_bob)));
        Assert.True(_bob.Services.FriendsManager.IsFriend(Id(_ann)));
        // The answering request has used up the pending one.
        Assert.Empty(_bob.Services.FriendsManager.PendingRequests);

        Assert.True(Ask<bool>(_ann, (services, done) => services.FriendsManager.RemovePlayfabFriend(Id(_bob), done)));
        // No Refresh is needed here: the game that removes a friend updates its own list.
        Assert.Empty(_ann.Services.FriendsManager.Friends);
        // Bob doesn't know yet, and gets what he wants all the same.
        Assert.True(_bob.Services.FriendsManager.IsFriend(Id(_ann)));
        Assert.True(Ask<bool>(_bob, (services, done) => services.FriendsManager.RemovePlayfabFriend(Id(_ann), done)));
        Assert.Empty(_bob.Services.FriendsManager.Friends);
    }

    [Fact]
    public void Others_see_what_a_player_wears()
    {
        var services = _ann.Services;
        // The results of TrySelect are not looked at, since only what Bob sees counts. The
        // character goes into slot 3, which has to come out as the last of the list that is
        // checked below.
        foreach (
            var (selection, slot) in new[]
            {
                (services.SelectedCharactersProvider, 3),
                (services.SelectedDiceProvider, 0),
                (services.SelectedSmile3DProvider, 0),
                (services.SelectedBackgroundProvider, 0),
            }
        )
            _ann.World.Do(() => selection.TrySelect(slot, "chosen"));
        // Ann's world is stepped within Bob's wait, so that her game can go on and pass her choice
        // to the backend. Bob asks for a fresh profile in each try.
        _bob.Until(() =>
        {
            _ann.World.Step(.1);
            var seen = Ask<PublicProfileData>(_bob, (bob, done) =>
                bob.GameService.ExecuteCloudScript(CloudScripts.GetPlayerPublicProfile.WithPayload(Id(_ann)).OnSuccess(done))
            );
            // All four choices must be in the same answer. An empty list yields null, which only
            // means another try.
            return new[] { seen.SelectedCharacters, seen.SelectedDice, seen.SelectedSmile, seen.SelectedBackground }.All(worn =>
                worn.LastOrDefault() == "chosen"
            );
        });
    }

    static IReadOnlyList<Notification> Letters(GameRun game) => Ask<IReadOnlyList<Notification>>(game, (services, done) =>
        {
            void OnLoaded(object? sender, EventArgs e)
            {
                // Removed at the first call, so a later loading of the mail doesn't answer a
                // question that is already closed.
                services.MailboxManager.MailLoaded -= OnLoaded;
                done(services.MailboxManager.MessagesList);
            }
            // Subscribed before the request goes out, so that its answer can't be missed.
            services.MailboxManager.MailLoaded += OnLoaded;
            services.MailboxManager.RequestMail();
        });

    static string Said(GameRun game, Phrase phrase)
    {
        string words = "";
        // A phrase hands its words to a callback and needs a text component to be told to. The
        // words are read right after Do, so the callback has to come while Do runs.
        game.World.Do(() => phrase.Tell(new SceneObject(game.World, "Reader").AddRect("Text").Add<Engine.Text>(), said => words = said));
        return words;
    }

    [Fact]
    public void A_friend_gets_letters_without_bad_words_or_tags()
    {
        bool Write(string text) => Ask<bool>(_ann, (services, done) => services.MailboxManager.WriteTo(Id(_bob), text, done));
        Assert.False(Write("We don't know each other"));
        MakeFriends();
        // Only white space and a right-to-left override: nothing is left that could be sent.
        Assert.False(Write(" \u202E\n "));
        Assert.False(Write(new string('a', 10_000)));
        // The expected text shows the steps: the ends are trimmed, the override vanishes, the two
        // spaces before "throw!" become one, the bad word turns into four stars, and each "<"
        // becomes "‹" so that no tag remains.
        Assert.True(Write("  What a <size=900>shit</size>\u202E  throw! "));

        // An answer to an earlier question may still be on its way.
        _bob.Until(() => Letters(_bob).Count > 0);
        // A single letter also proves that the three refused ones left no trace.
        var letter = Assert.Single(Letters(_bob));
        Assert.Equal((Id(_ann), true, false), (letter.SenderId, letter.IsNew, letter.HasItems));
        Assert.Equal("What a ‹size=900>****‹/size> throw!", Said(_bob, letter.Text));
        // Closing the letter is what removes it, so the list has to become empty afterwards.
        _bob.World.Do(letter.OnClose!);
        _bob.Until(() => _bob.Services.MailboxManager.MessagesList.Count == 0);
    }

    [Fact]
    public void An_invitation_leads_to_the_table_until_it_is_declined()
    {
        string text = new StartData { Key = "0212AB34", FriendId = Id(_bob) }.CreateInvitationStringFromData();
        // Single needs exactly one friend in Ann's list, so this can be called only after
        // MakeFriends.
        void Invite() => _ann.World.Do(() => _ann.Services.FriendsHelper.InviteFriend(_ann.Services.FriendsManager.Friends.Single(), text));
        IReadOnlyList<PlayfabInviteData> Invites() =>
            Ask<IReadOnlyList<PlayfabInviteData>>(_bob, (services, done) => services.InvitesHandler.RequestPlayfabInvites(done));
        var table = new Table();
        // In place before an invitation is triggered, so that Bob's game leaves and joins through
        // this recorder.
        _bob.Context.Add<IRoomJoiner>(() => table);
        using var host = OpenTable();
        MakeFriends();
        Assert.Empty(Invites());

        Invite();
        _ann.Until(() => _ann.Services.FriendsHelper.IsPlayerInvited(Id(_bob)));
        var invite = Assert.Single(Invites());
        Assert.Equal(new PlayfabInviteData(Id(_ann), text), invite);
        _bob.World.Do(() =>
        {
            // The first text can't be decoded at all. The second decrypts well, but its date in
            // milliseconds lies millions of years ahead, beyond what a DateTime can hold. Neither
            // may throw or move the player.
            foreach (
                string nonsense in new[] { "not hexadecimal", Crypto.Encrypt("""{"key":"0212AB34","sent":"/Date(99999999999999999)/"}""") }
            )
                _bob.Services.InvitesHandler.InvokeInviteTrigger(nonsense);
            Assert.Equal([], table.Steps);
            _bob.Services.InvitesHandler.InvokeInviteTrigger(text);
            // Declined in the same go as it is followed: the invitation disappears from the list,
            // and the way to the table is still taken.
            _bob.Services.InvitesHandler.RejectPlayfabInvite(invite);
        });
        // Leaving the current room comes first, then joining, so two steps are the whole way.
        _bob.Until(() => table.Steps.Count == 2);
        Assert.Equal(["leave", "join 0212AB34"], table.Steps);
        Assert.Empty(Invites());
    }

    [Fact]
    public void An_invitation_of_the_platform_leads_there_too()
    {
        var (table, platform) = (new Table(), new Platform());
        using var host = OpenTable();
        // At first no listener is registered, and the call has to cope with that. The second call
        // finds the platform, which raises its invitation at once, so the table has to be
        // registered by then.
        _bob.World.Do(_bob.Services.InvitesHandler.StartListenToInvites);
        _bob.Context.Add<IRoomJoiner>(() => table);
        _bob.Context.Add<IInvitesListener>(() => platform);
        _bob.World.Do(_bob.Services.InvitesHandler.StartListenToInvites);
        _bob.Until(() => table.Steps.Count == 2);
        Assert.Equal("join 0212AB34", table.Steps[^1]);
    }

    /// <summary>The one to which the invitations lead.</summary>
    RoomClient OpenTable()
    {
        // Bob's rooms are used, but under Ann's id, so the room lies where his game looks for it.
        // The caller disposes the client, and the room's host with it.
        var host = _bob.Context.Get<IRooms>()!.CreateClient(Id(_ann));
        // The room can be created only once the client is connected, so the handler is added
        // before Connect.
        host.ConnectedToMaster += () =>
            host.CreateRoom(
                "0-0-12A-B34-0",
                RoomManagement.SqlLobby,
                new RoomOptions(4, new Dictionary<string, object?> { [MatchProtocol.Members] = Id(_ann) }, [MatchProtocol.Members])
            );
        host.Connect("eu", _bob.Services.VersionNumberProvider.MultiplayerVersion);
        // The client belongs to no game's world, so it is pumped by hand until the room exists.
        while (host.Room == null)
            host.Pump();
        return host;
    }

    /// <summary>The program was started by an invitation.</summary>
    sealed class Platform : IInvitesListener
    {
        public event Action<string>? InviteTriggered;

        /// <summary>
        /// Raised while the listening starts, so whoever calls this must have subscribed before.
        /// </summary>
        public void StartListen() => InviteTriggered!(new StartData { Key = "0212AB34" }.CreateInvitationStringFromData());
    }

    sealed class Table : IRoomJoiner
    {
        public List<string> Steps { get; } = [];

        /// <summary>
        /// Differs from the invited key, so a join by this id instead of the invitation's would
        /// show in Steps.
        /// </summary>
        public string? IdForJoin => "0299ZZ99";

        public void JoinRoom(string id) => Steps.Add("join " + id);

        /// <summary>
        /// Reports back before it returns, so a join that waits for the leaving can follow
        /// directly.
        /// </summary>
        public void LeaveRoom(Action onLeft)
        {
            Steps.Add("leave");
            onLeft();
        }
    }

    [Fact]
    public void Who_is_blocked_reaches_nobody_and_the_lists_outlive_the_game()
    {
        // Both of Carol's games use this folder, and the random name keeps it apart from other
        // runs.
        string folder = Path.Combine(Path.GetTempPath(), "mercavia-test-" + Guid.NewGuid().ToString("N"));
        try
        {
            using (var carol = new GameRun(new BackendLine(_backend), dataFolder: folder))
            {
                // Before the lists are there.
                carol.Until(() => carol.Context.Get<IBlockPlayersService>() != null);
                carol.World.Do(() =>
                {
                    carol.Services.BlockPlayersService.BlockPlayer(Id(_ann));
                    // This is no player id. The second game expects Ann's id alone in the value
                    // for the SQL command, so this one must not get through. Bob's doubled id must
                    // likewise come back once.
                    carol.Services.BlockPlayersService.BlockPlayer("' or 1=1");
                    carol.Services.BlockPlayersService.SaveMutedPlayers([Id(_bob), Id(_bob)]);
                });
                carol.Until(() => carol.IsReady);
                // The block needs time to reach the backend, so Ann asks until she is refused. Bob
                // is only muted, and his request still succeeds.
                carol.Until(() => !Befriend(_ann, carol));
                Assert.True(Befriend(_bob, carol));
            }
            using (var carol = new GameRun(new BackendLine(_backend), dataFolder: folder))
            {
                carol.Until(() => carol.IsReady);
                var lists = carol.Services.BlockPlayersService;
                // Null means that the lists haven't been loaded yet, which is not the same as
                // nobody being blocked.
                carol.Until(() => lists.BlockedPlayers != null);
                Assert.Equal((Id(_ann), true), (lists.GetSqlCommandValue(), lists.HasBlockedPlayers));
                Assert.Equal([Id(_bob)], lists.MutedPlayers);
                var profiles = Ask<IReadOnlyList<Profile>>(carol, (services, done) =>
                {
                    lists.PlayersProfilesReceived += (_, found) => done(found);
                    lists.RequestPlayersProfiles();
                });
                Assert.Equal(Id(_ann), Assert.Single(profiles).PlayerId);
                carol.World.Do(() => lists.UnblockPlayer(Id(_ann)));
                // The unblocking has to arrive at the backend as well, so the request is repeated
                // until it is taken.
                carol.Until(() => Befriend(_ann, carol));
            }
        }
        finally
        {
            // Runs after the using blocks have ended both games, also when an assertion fails.
            Directory.Delete(folder, recursive: true);
        }
    }
}
