/*
 * Friendship, letters, blocking and invitations are played through the windows of two games that
 * share a backend and a set of rooms. A test opens a window, types into its field and presses
 * buttons by name, with Until bridging the time until the other side or the window has caught up.
 * Befriend is the common start: Ann asks by number, and Bob accepts in his notifications. It
 * leaves Bob's list up to date but Ann's not, which the later tests either rely on or mend first.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Accounts;

/// <summary>Two players who only press what their windows show.</summary>
public sealed class PeopleWindowTests : IDisposable
{
    /// <summary>
    /// Names of buttons as GameRun lists them.
    /// </summary>
    const string Accept = "virality_friends_list_txt_accept_request",
        Ok = "gui_btn_ok";

    readonly BackendService _backend = new();
    readonly GameRun _ann,
        _bob;

    public PeopleWindowTests()
    {
        // One instance for both, so that the two games would meet in the same rooms.
        var rooms = new InMemoryRooms();
        (_ann, _bob) = (new(new BackendLine(_backend), rooms), new(new BackendLine(_backend), rooms));
        foreach (var game in new[] { _ann, _bob })
            game.Until(() => game.IsReady);
    }

    public void Dispose()
    {
        _ann.Dispose();
        _bob.Dispose();
        _backend.Dispose();
    }

    static string Id(GameRun game) => game.Services.UserInfo.MasterId;

    static void Open(GameRun game, LogicAtomWindowLobby window) => game.World.Do(() => game.Services.LobbyUIManager.ShowWindow(window));

    /// <summary>
    /// Waits until the window is really gone, because its buttons and fields could otherwise still
    /// be found by the next step.
    /// </summary>
    static void Close(GameRun game, LogicAtomWindowLobby window)
    {
        game.World.Do(() => game.Services.LobbyUIManager.CloseWindow(window));
        game.Until(() => !game.Services.LobbyUIManager.IsWindowOpened(window));
    }

    static void Press(GameRun game, string button)
    {
        // The button may appear only after an answer from the backend, so it is awaited before it
        // is pressed.
        game.Until(() => game.Buttons.Contains(button));
        game.Press(button);
    }

    /// <summary>
    /// The last input field found in the top scenes gets the text. There must be one already, or
    /// Last throws.
    /// </summary>
    static void Type(GameRun game, string text) =>
        game.World.Do(() => game.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<InputField>()).Last().Type(text));

    void Befriend()
    {
        Open(_ann, LogicAtomWindowLobby.WndAddFriendWithId);
        // The field has to find the number within other words and in small letters, as somebody
        // might paste it.
        Type(_ann, "My number: " + Id(_bob).ToLowerInvariant());
        Press(_ann, "virality_friends_list_txt_send_request");
        Press(_ann, Ok);
        OpenMailWithRequest();
        Press(_bob, Accept);
        // Both have to be true before the window closes: Bob's list knows Ann, and the request has
        // left the window.
        _bob.Until(() => _bob.Services.FriendsManager.IsFriend(Id(_ann)) && !_bob.Buttons.Contains(Accept));
        Close(_bob, LogicAtomWindowLobby.WndNotifications);
    }

    /// <summary>It opens with the letters once somebody is known to wait there.</summary>
    void OpenMailWithRequest()
    {
        // Ann's request is unknown to Bob's game until it asks for the settings.
        _bob.World.Do(() => _bob.Services.FriendsManager.RequestFriendsSettings());
        _bob.Until(() => _bob.Services.FriendsManager.PendingRequests.Count == 1);
        Open(_bob, LogicAtomWindowLobby.WndNotifications);
    }

    [Fact]
    public void Friends_write_to_each_other_until_one_blocks_the_other()
    {
        Befriend();
        _bob.World.Do(() => _bob.Services.LobbyUIManager.Show(new PublicProfile(Id(_ann))));
        _bob.Until(() => _bob.Buttons.Contains("profile_btn_remove_from_friendlist"));
        Type(_bob, "Well thrown!");
        Press(_bob, "report_btn_text");
        Press(_bob, Ok);

        // Nothing tells Ann's game about the letter by itself here, so the mail is requested
        // before the window opens.
        _ann.World.Do(() => _ann.Services.MailboxManager.RequestMail());
        _ann.Until(() => _ann.Services.MailboxManager.HaveNewMail);
        Open(_ann, LogicAtomWindowLobby.WndNotifications);
        Press(_ann, "notifications_btn_reply");
        // Replying leads to a field that is already selected. Once it is, the profile with its
        // block button is there.
        _ann.Until(() => _ann.World.Selection.Current?.GetInParents<InputField>() != null);
        Press(_ann, "profile_btn_add_to_blacklist");
        // The backend has to know, too.
        _ann.Until(() =>
            _ann.Lines.SkipWhile(line => !line.Message.Contains("BlockedPlayers: ")).Any(line => line.Message.Contains("Success update"))
        );
        // Bob's profile window is still open from his first letter. Ann's block has reached the
        // backend by now, so this one must be refused.
        Type(_bob, "Another round?");
        Press(_bob, "report_btn_text");
        Press(_bob, Ok);
        _bob.Until(() => _bob.Has("wasn't sent"));

        // Beside her next table she finds him again.
        _ann.World.Do(() => _ann.Services.LobbyUIManager.Show(new FriendsPanel()));
        _ann.Until(() => Lists().Any());
        // The second tab is the one whose button takes a player off the blacklist.
        _ann.World.Do(() => Lists().Single().SwitchToTab(1));
        Press(_ann, "profile_btn_remove_from_blacklist");
        // With nobody left to show, the tabs have to disappear as well.
        _ann.Until(() => !_ann.Services.BlockPlayersService.HasBlockedPlayers && !Lists().Any());

        // Searched anew at each call, since the tabs come and go while the test waits.
        IEnumerable<Tabs> Lists() =>
            _ann
                .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<UISocialPanelView>())
                .SelectMany(view => view.Object.GetAllInChildren<Tabs>());
    }

    [Fact]
    public void What_the_backend_knows_of_a_friendship_counts_and_not_an_older_list()
    {
        const string Remove = "profile_btn_remove_from_friendlist";
        Befriend();
        // Only Bob's game saw the request being accepted. Ann's list is out of date, and that is
        // the case this test needs.
        Assert.False(_ann.Services.FriendsManager.IsFriend(Id(_bob)));
        _ann.World.Do(() => _ann.Services.LobbyUIManager.Show(new PublicProfile(Id(_bob))));
        _bob.World.Do(() => _bob.Services.LobbyUIManager.Show(new PublicProfile(Id(_ann))));
        foreach (var game in new[] { _ann, _bob })
            game.Until(() => game.Buttons.Contains(Remove));
        // The open profile has to bring her list up to date too, without a request by the test.
        _ann.Until(() => _ann.Services.FriendsManager.IsFriend(Id(_bob)));
        // Ann goes first, so Bob presses a button for a friendship that has already ended. He must
        // get the same result, and no message to confirm.
        foreach (var game in new[] { _ann, _bob })
        {
            game.Press(Remove);
            game.Until(() => !game.Buttons.Contains(Remove) && game.Services.FriendsManager.Friends.Count == 0);
            Assert.DoesNotContain(Ok, game.Buttons);
            Close(game, LogicAtomWindowLobby.WndPublicPlayerProfile);
        }

        // The first request is sent and confirmed, and its window closes. The second meets the
        // pending one and must say so.
        Ask();
        Press(_ann, Ok);
        _ann.Until(() => !_ann.Services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndAddFriendWithId));
        // Once is enough.
        Ask();
        _ann.Until(() =>
            _ann
                .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Engine.Text>())
                .Any(text => text.Content.Contains("request already"))
        );

        void Ask()
        {
            Open(_ann, LogicAtomWindowLobby.WndAddFriendWithId);
            Type(_ann, Id(_bob));
            Press(_ann, "virality_friends_list_txt_send_request");
        }
    }

    [Fact]
    public void A_call_to_the_table_is_seen_beside_a_request_by_the_same_player()
    {
        Befriend();
        // InviteFriend below takes the friend from Ann's own list, which Befriend has left without
        // Bob.
        _ann.World.Do(() => _ann.Services.FriendsManager.RequestFriends());
        _ann.Until(() => _ann.Services.FriendsManager.IsFriend(Id(_bob)));
        _ann.World.Do(() => _ann.Services.FriendsHelper.InviteFriend(_ann.Services.FriendsManager.Friends.Single(), "table"));
        Press(_ann, Ok);
        bool hasAsked = false;
        // The new request is sent from the callback of the removal, so that the backend gets them
        // in this order. The invitation from before has to survive both.
        _ann.World.Do(() =>
            _ann.Services.FriendsManager.RemovePlayfabFriend(Id(_bob), _ =>
                _ann.Services.FriendsManager.SendPlayfabFriendRequest(Id(_bob), isSent => hasAsked = isSent)
            )
        );
        _ann.Until(() => hasAsked);
        OpenMailWithRequest();
        // Both buttons must be there at once: neither the request nor the call may hide the other.
        _bob.Until(() => _bob.Buttons.Contains(Accept) && _bob.Buttons.Contains("gui_btn_join"));
    }
}
