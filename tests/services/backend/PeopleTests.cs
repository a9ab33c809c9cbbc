/*
 * Tests what players do with and to one another: friendship, blocking, invitations, letters,
 * names, portraits, profiles and reports, and also how an account is linked to a code and deleted.
 * Each test signs in its players, acts through their calls and then looks at the result through
 * the eyes of the others. Service and Second work on the same data, so some tests use both to show
 * that state isn't kept in one of them. Time passes when a test moves Clock. The sealed classes at
 * the end choose the database.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Mercavia.Services.Tests;

public abstract class PeopleTests(string store) : BackendTest(store)
{
    /// <summary>
    /// The player given here is the one who asked, not the one who answers: the answer is sent by
    /// whoever makes the call.
    /// </summary>
    static FriendResponse Answer(TestPlayer player, bool isAccepted) => new(player.Id, isAccepted);

    /// <summary>
    /// The sender is false unless a test says otherwise, so that a test can see whether the service
    /// believes it.
    /// </summary>
    static PlayfabInvite Invitation(TestPlayer friend, string room, string sender = "somebody else") => new(friend.Id, new(sender, room));

    /// <summary>
    /// The order matters: an answer to somebody who hasn't asked is refused.
    /// </summary>
    static async Task Befriend(TestPlayer one, TestPlayer other)
    {
        await one.Call("sendFriendRequest", other.Id);
        await other.Call("respondToFriendRequest", Answer(one, true));
    }

    static async Task<string[]> Friends(TestPlayer player) =>
        [.. (await player.Client.Ask(new GetFriends())).Select(friend => friend.PlayerId)];

    static async Task<JsonArray> Letters(TestPlayer player) => (JsonArray)(await player.Call("getMails"))!["mail"]!;

    [Fact]
    public async Task Friends_are_made_by_both_and_lost_by_one()
    {
        var (ann, bob, eve) = (await SignIn("Ann"), await SignIn("Bob"), await SignIn("Eve"));
        await ann.Call("sendFriendRequest", bob.Id);
        // Asking twice must leave one pending request, not two.
        await ann.Call("sendFriendRequest", bob.Id);
        var settings = (await bob.Call("getPlayerFriendsSettings", bob.Id))!;
        Assert.Equal([ann.Id], settings["PendingRequests"]!.AsArray().Select(id => (string)id!));
        Assert.Equal(
            [ann.Id],
            (await ann.Call("getPlayerFriendsSettings", bob.Id))!["PendingRequests"]!.AsArray().Select(id => (string)id!)
        );
        // What nobody asked, nobody can answer, and others don't see who asked.
        Assert.Empty((await eve.Call("getPlayerFriendsSettings", bob.Id))!["PendingRequests"]!.AsArray());
        // Eve answers a request that Ann never sent her, and Ann answers Bob although it was she
        // who asked. Neither may make a friendship.
        Assert.NotNull(await eve.Refusal("respondToFriendRequest", Answer(ann, true)));
        Assert.NotNull(await ann.Refusal("respondToFriendRequest", Answer(bob, true)));
        foreach (var nobody in new[] { "", "'; drop table friend; --", ann.Id })
            Assert.NotNull(await ann.Refusal("sendFriendRequest", nobody));

        // Asking back says yes.
        await bob.Call("sendFriendRequest", ann.Id);
        // Bob never answered Ann's request, but his own in the other direction completes it, and
        // both lists show the friendship.
        Assert.Equal(
            [
                [bob.Id],
                [ann.Id],
                [],
            ],
            [await Friends(ann), await Friends(bob), await Friends(eve)]
        );
        Assert.True((bool)(await ann.Call("getPlayerFriendsSettings", bob.Id))!["IsMyFriend"]!);
        Assert.NotNull(await ann.Refusal("sendFriendRequest", bob.Id));

        await bob.Call("removeFriend", ann.Id);
        await ann.Call("removeFriend", bob.Id);
        Assert.Empty(await Friends(ann));
    }

    [Fact]
    public async Task Who_asks_everybody_keeps_nobody_from_asking_one()
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        // Both mailboxes of requests get a hundred entries from others before Ann asks Bob. If a
        // full list turned newcomers away, or pushed Ann's request out before Bob's answer, the
        // friendship below wouldn't come about.
        for (int i = 0; i < 100; i++)
        {
            var pest = await SignIn($"Pest {i}");
            await pest.Call("sendFriendRequest", ann.Id);
            await pest.Call("sendFriendRequest", bob.Id);
        }
        await Befriend(ann, bob);
        Assert.Equal([ann.Id], await Friends(bob));
    }

    [Fact]
    public async Task Friendship_stays_mutual_whatever_everybody_does_at_once()
    {
        var players = new List<TestPlayer>();
        // Players with even numbers use one service and those with odd numbers the other, so a
        // lock inside one process wouldn't be enough to keep the lists consistent.
        for (var i = 0; i < 6; i++)
            players.Add(await TestPlayer.SignIn(new InProcessConnection(i % 2 == 0 ? Service : Second), $"player {i}"));
        async Task Play(TestPlayer player, Random chance)
        {
            for (var step = 0; step < 40; step++)
            {
                // The other can be the player himself, which must leave no trace. Of five equal
                // chances two ask, one accepts, one declines and one ends the friendship. Refusal
                // hands back a refusal instead of failing the test.
                var other = players[chance.Next(players.Count)];
                // Many of these are refused, as they should be.
                await (
                    chance.Next(5) switch
                    {
                        0 or 1 => player.Refusal("sendFriendRequest", other.Id),
                        2 => player.Refusal("respondToFriendRequest", Answer(other, true)),
                        3 => player.Refusal("respondToFriendRequest", Answer(other, false)),
                        _ => player.Refusal("removeFriend", other.Id),
                    }
                );
            }
        }
        // Each player has his own Random, since one instance mustn't be shared between threads.
        // The seeds repeat the choices of each player, but not the order in which the calls meet.
        await Task.WhenAll(players.Select((player, i) => Task.Run(() => Play(player, new Random(i)))));

        var friends = new Dictionary<string, string[]>();
        foreach (var player in players)
            friends[player.Id] = await Friends(player);
        // Without a single friendship the checks below would pass on empty lists and prove
        // nothing.
        Assert.Contains(friends.Values, list => list.Length > 0);
        foreach (var player in players)
        {
            // Whoever stands in a player's list must have that player in his own.
            Assert.All(friends[player.Id], friend => Assert.Contains(player.Id, friends[friend]));
            var pending = (await player.Call("getPlayerFriendsSettings", player.Id))!["PendingRequests"]!.AsArray();
            // A request must be gone once it has led to friendship, and nobody may have asked
            // himself.
            Assert.Empty(pending.Select(id => (string)id!).Intersect([.. friends[player.Id], player.Id]));
        }
    }

    [Fact]
    public async Task Who_is_closed_or_blocks_somebody_isn_t_asked()
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        await bob.Call("updatePublicProfileShowcase", new { ProfileSettings = (object?)null, IsOpenToFriendship = false });
        Assert.NotNull(await ann.Refusal("sendFriendRequest", bob.Id));
        await bob.Call("updatePublicProfileShowcase", new { IsOpenToFriendship = true });
        // Every call replaces the whole list. A text that isn't a JSON list counts as blocking
        // nobody, which the test uses to lift the block.
        async Task Block(string list) =>
            await bob.Client.Ask(new UpdateUserData(new Dictionary<string, string?> { ["BlockedPlayers"] = list }));
        await Block($"""["{ann.Id}"]""");
        Assert.NotNull(await ann.Refusal("sendFriendRequest", bob.Id));
        await Block("no list");
        // Whoever thinks better of it doesn't ask any more.
        await bob.Call("sendFriendRequest", ann.Id);
        // Bob has asked Ann and blocks her while his request is open. Neither her asking back,
        // which would otherwise say yes, nor her plain yes may make them friends now.
        await Block($"""["{ann.Id}"]""");
        Assert.NotNull(await ann.Refusal("sendFriendRequest", bob.Id));
        await ann.Call("respondToFriendRequest", Answer(bob, true));
        Assert.Empty(await Friends(bob));
        await Block("no list");
        await Befriend(ann, bob);
        // This time they are friends already when the block comes, and it must still stop her
        // letters.
        await Block($"""["{ann.Id}"]""");
        Assert.NotNull(await ann.Refusal("sendMail", new { PlayerId = bob.Id, Text = "Hello?" }));
        // An invitation to somebody who blocks the sender is kept but not shown. It appears as
        // soon as the block is lifted, so the block is applied when invitations are read.
        await ann.Call("sendPlayfabFriendInvite", Invitation(bob, "room"));
        Assert.Empty((await bob.Call("getPlayfabInvites"))!.AsArray());
        await Block("no list");
        Assert.Single((await bob.Call("getPlayfabInvites"))!.AsArray());
    }

    [Fact]
    public async Task Invitations_come_from_friends_under_their_own_names_and_expire()
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        Assert.NotNull(await ann.Refusal("sendPlayfabFriendInvite", Invitation(bob, "first")));
        await Befriend(ann, bob);
        // A newer invitation from the same friend takes the place of the older, so one remains,
        // for the second room. The two refused below don't disturb it.
        foreach (var room in new[] { "first", "second" })
            await ann.Call("sendPlayfabFriendInvite", Invitation(bob, room));
        foreach (var room in new[] { "", new string('x', 10_000) })
            Assert.NotNull(await ann.Refusal("sendPlayfabFriendInvite", Invitation(bob, room)));
        var invite = Assert.Single((await bob.Call("getPlayfabInvites"))!.AsArray())!;
        // The id is Ann's own although the invitation named somebody else: the service goes by who
        // is signed in.
        Assert.Equal((ann.Id, "second"), ((string)invite["SenderId"]!, (string)invite["RoomKey"]!));
        Assert.Empty((await ann.Call("getPlayfabInvites"))!.AsArray());
        // After sixteen minutes the invitation has expired, and nobody had to delete it.
        Clock.Now += TimeSpan.FromMinutes(16);
        Assert.Empty((await bob.Call("getPlayfabInvites"))!.AsArray());
    }

    [Fact]
    public async Task What_lies_in_a_letter_is_given_once()
    {
        TestFunctions.Register();
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        var chips = await ann.Balance("ch");
        await ann.Call("test.write", "gift");
        // The word also marks the letter, so writing the same one again adds nothing.
        await ann.Call("test.write", "gift");
        var id = (string)Assert.Single(await Letters(ann))!["id"]!;
        Assert.NotNull(await bob.Refusal("getItemsFromMail", id));
        // Bob's attempt must not touch Ann's letter, or she couldn't take the gift from it below.
        await bob.Call("deleteMail", id);

        // The same request gets the same answer again, as after a lost one, while a new request
        // for the same letter is refused. The 500 chips come once.
        var taking = ann.Request("getItemsFromMail", id);
        var first = await ann.Client.Ask(taking);
        Assert.Equal(first, await ann.Client.Ask(taking));
        Assert.NotNull(await ann.Refusal("getItemsFromMail", id));
        Assert.Equal(chips + 500, await ann.Balance("ch"));
        await ann.Call("markAllMailAsRead");
        Assert.True((bool)Assert.Single(await Letters(ann))!["read"]!);
        Assert.Equal(0, (int)(await ann.Call("deleteMail", id))!["mailFullness"]!);
    }

    [Fact]
    public async Task Nobody_fills_a_friend_s_mailbox()
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        await Befriend(ann, bob);
        object letter = new { PlayerId = bob.Id, Text = "Hello!" };
        // Five unread letters from one sender are the limit, so the sixth is refused. Once Bob has
        // read them Ann may write again, and he then has six: letters that were read don't count.
        for (var i = 0; i < 5; i++)
            await ann.Call("sendMail", letter);
        Assert.NotNull(await ann.Refusal("sendMail", letter));
        await bob.Call("markAllMailAsRead");
        await ann.Call("sendMail", letter);
        Assert.Equal(6, (await Letters(bob)).Count);
    }

    /// <summary>
    /// A stored null means that the name is refused. Runs of blanks become one space, and marks
    /// that turn or hide text go, but the joiners inside an emoji stay. Of seven accents on one
    /// letter four are kept. A name of two letters, one that is too long or one in which nothing
    /// can be seen isn't taken.
    /// </summary>
    [Theory]
    [InlineData("  Old \t Tobias ", "Old Tobias")]
    [InlineData("\u202EsaiboT\u200B", "saiboT")]
    [InlineData("👩‍👩‍👧 Kiko", "👩‍👩‍👧 Kiko")]
    [InlineData("X\u0301\u0302\u0303\u0304\u0305\u0306\u0307ena", "X\u0301\u0302\u0303\u0304ena")]
    [InlineData("ab", null), InlineData(" \n\t   ", null), InlineData("\u200B\u200B\u200B\u200B", null)]
    [InlineData("\u3164\u2800\u3164\u2800", null), InlineData("\u200D \u0301 \uFE0F \u0301 \u200D", null)]
    [InlineData("Somebody with a very long name", null)]
    public async Task Names_are_tidy(string written, string? stored)
    {
        var player = await SignIn("Ann");
        var result = await player.Client.Send(new SetDisplayName(written), TestContext.Current.CancellationToken);
        Assert.Equal((stored, stored == null ? BackendErrorCode.InvalidRequest : null), (result.Value?.DisplayName, result.Error?.Code));
        Assert.Equal(BackendErrorCode.InvalidRequest, await player.Client.Error(new SetDisplayName(new string('a', 10_000))));
    }

    [Theory]
    [InlineData(
        true,
        "Ad Minderhoud, Supporter Kiel, Mercavia Fan, Jakub Dvořák, Nguyễn Thị Hồng, Γιώργος, محمد مشرف, 佐藤さくら, 👨‍👩‍👧‍👦 & Co"
    )]
    [InlineData(false, "Mercavia, ADMIN, Mercavia Support")]
    public async Task Everybody_has_his_own_name_and_nobody_the_house_s(bool isFree, string names)
    {
        var player = await SignIn("Ann");
        foreach (string name in names.Split(", "))
        {
            var result = await player.Client.Send(new SetDisplayName(name), TestContext.Current.CancellationToken);
            // The name is in both pairs so that a failure shows which one it was. A refused name
            // has no value, and the fallback then leaves the decision to isFree alone.
            Assert.Equal((name, isFree), (result.Value?.DisplayName ?? name, result.IsSuccess));
            // The question whether a name may be worn must get the same answer as the attempt to
            // take it.
            Assert.Equal((name, isFree), (name, Service.MayWear(player.Id, [], [name])));
        }
    }

    [Fact]
    public async Task An_old_name_is_its_owner_s_at_every_table()
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        // Ann gets a name here that nobody can choose for himself. She may keep wearing it, even
        // in a list beside the name of a bot, while Bob may not.
        await ann.Call("test.call", "Mercavia Team");
        string[] names = ["Bot_1001", "Mercavia Team"];
        Assert.Equal([true, false], new[] { ann, bob }.Select(player => Service.MayWear(player.Id, [], names)));
    }

    [Fact]
    public async Task A_code_opens_the_account_for_its_time_and_until_there_is_another()
    {
        const string code = "ABCDEFGHIJKLMNOP";
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        // Signs in through the other service as a new client and returns the id of the account
        // that the code opens, or null if it opens none.
        async Task<string?> Open(string customId) =>
            (
                await new BackendClient(new InProcessConnection(Second)).Send(
                    new SignInWithCustomId(customId, false),
                    TestContext.Current.CancellationToken
                )
            )
                .Value
                ?.PlayerId;
        Assert.Equal(BackendErrorCode.InvalidRequest, await ann.Client.Error(new LinkCustomId("short", false)));
        await ann.Client.Ask(new LinkCustomId(code, false, 180));
        Assert.Equal(ann.Id, await Open(code));
        // A code that is in use can't be taken over by somebody else.
        Assert.Equal(BackendErrorCode.LinkedIdentifierAlreadyClaimed, await bob.Client.Error(new LinkCustomId(code, false, 180)));
        await bob.Client.Ask(new UnlinkCustomId(code));
        await ann.Client.Ask(new LinkCustomId(code + 2, false, 180));
        // A newer code ends the older one, so the first opens nothing although its 180 seconds
        // aren't over.
        Assert.Equal((null, ann.Id), (await Open(code), await Open(code + 2)));
        // One second more than the 180 for which the code was linked.
        Clock.Now += TimeSpan.FromSeconds(181);
        Assert.Null(await Open(code + 2));
        // It's free again.
        await bob.Client.Ask(new LinkCustomId(code + 2, false));
        Assert.Equal(bob.Id, await Open(code + 2));
    }

    [Fact]
    public async Task An_account_is_deleted_in_two_steps_with_all_that_belongs_to_it()
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        await Befriend(ann, bob);
        await ann.Call("sendMail", new { PlayerId = bob.Id, Text = "Farewell" });
        // The proof depends on the account, its session key and the stamp from the first step, so
        // without that stamp there is no right one. The invariant culture keeps the number's text
        // the same on every machine.
        string Proof(string stamp) => CheckValues.OfDeletion(ann.Id, ann.SessionKey, stamp).ToString(CultureInfo.InvariantCulture);
        Assert.NotNull(await ann.Refusal("DeleteAccount", Proof("")));
        var stamp = (string)(await ann.Call("PrepareToDeleteAccount"))!;
        // This appends a 1 to the text of the stamp. The wrong proof is refused and must not spoil
        // the stamp, which is used in the next call.
        Assert.NotNull(await ann.Refusal("DeleteAccount", Proof(stamp + 1)));
        await ann.Call("DeleteAccount", Proof(stamp));

        // The session ends with the account. Bob loses the friend and also the letter she sent
        // him, and the same sign-in afterwards makes a new account with another id.
        Assert.Equal(BackendErrorCode.NotSignedIn, await ann.Client.Error(new GetFriends()));
        Assert.Empty(await Friends(bob));
        Assert.Empty(await Letters(bob));
        Assert.NotEqual(ann.Id, (await SignIn("Ann")).Id);
    }

    [Fact]
    public async Task Reports_and_news_are_kept()
    {
        var player = await SignIn("Ann");
        await player.Call("sendDiscordReport", new { type = "Feedback", message = "More gulls!" });
        await player.Call("addPlayerReportToQueue", new { message = "{}" });
        // A report without visible text and one of 100,000 characters are refused, so they can't
        // turn up among those taken below.
        foreach (var text in new[] { " ", new string('x', 100_000) })
            Assert.NotNull(await player.Refusal("addPlayerReportToQueue", new { message = text }));
        // Several servers tell their operator, and he hears of each once.
        var first = Service.TakeReport()!;
        // Reports come in the order in which they were sent. What one service has taken the other
        // doesn't give out again, so the second report comes from Second, and then there is none.
        Assert.Equal((player.Id, "Feedback", "More gulls!"), (first.Account, first.Kind, first.Message));
        Assert.Equal("{}", Second.TakeReport()?.Message);
        Assert.Null(Service.TakeReport());
        // A report that couldn't be passed on can be given back, even to the other service, and
        // comes again unchanged.
        Second.ReturnReport(first);
        Assert.Equal(first, Service.TakeReport());
        Assert.Empty((await player.Call("getNewsReaded"))!.AsArray());
        await player.Call("markAllNewsAsRead");
        var news = await player.Client.Ask(new GetTitleNews());
        // The ids must also be in the same order as the news.
        Assert.Equal(news.Select(each => each.Id), (await player.Call("getNewsReaded"))!.AsArray().Select(id => (string)id!));
    }

    [Fact]
    public async Task Others_hear_of_a_purse_only_from_who_shows_it()
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        async Task<(int, int)> Read(TestPlayer reader)
        {
            var told = (await reader.Call("getPlayerPublicProfile", ann.Id))!["ProfileAchievements"]!;
            return ((int)told["ChipsAmount"]!, (int)told["GoldAmount"]!);
        }
        // At first others see her 5000 chips but 0 for the gold, although she has 10. What isn't
        // shown is told as 0, not left out.
        Assert.Equal((5000, 0), await Read(bob));
        int[] shown = [(int)PublicProfileAchievementType.WinCount, (int)PublicProfileAchievementType.GoldAmount];
        await ann.Call("updatePublicProfileShowcase", new ProfileShowcase(new(shown, []), IsOpenToFriendship: true));
        // Her choice names the gold and not the chips, so for Bob the two change places. She
        // herself still reads both amounts.
        Assert.Equal((0, 10), await Read(bob));
        Assert.Equal((5000, 10), await Read(ann));
    }

    [Fact]
    public async Task Nobody_wears_what_is_not_his()
    {
        const string Unicorn = "character_02_02";
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        UpdateUserData Wear(params string[] party) =>
            new(new Dictionary<string, string?> { ["currentParty"] = System.Text.Json.JsonSerializer.Serialize(party) });
        async Task<string[]> Seen() =>
            [.. (await bob.Call("getPlayerPublicProfile", ann.Id))!["SelectedCharacters"]!.AsArray().Select(id => (string)id!)];

        await ann.Client.Ask(Wear("character_01_01", "character_01_03"));
        // One piece that she doesn't own refuses the whole party, and the one saved before stays,
        // as Bob sees below.
        Assert.Equal(BackendErrorCode.InvalidRequest, await ann.Client.Error(Wear("character_01_01", Unicorn)));
        // This is the portrait of the same pawn, so it is closed to her until she has the pawn.
        Assert.Equal(BackendErrorCode.InvalidRequest, await ann.Client.Error(new SetAvatarUrl("mercavia://characters/images/Skin02/02")));
        Assert.Equal(["character_01_01", "character_01_03"], await Seen());
        Assert.Equal([true, false, false], new[] { "Classic", Unicorn, "Fantasy" }.Select(piece => Service.MayWear(ann.Id, [piece])));

        await ann.Call("test.give", new Dictionary<string, int> { [Unicorn] = 1 });
        await ann.Call("ActivateItem", new ItemActivation(null, null, Unicorn, null, null));
        await ann.Client.Ask(Wear("character_01_01", Unicorn));
        await ann.Client.Ask(new SetAvatarUrl("mercavia://characters/images/Skin02/02"));
        // Everybody would have to read that who looks her up.
        Assert.Equal(BackendErrorCode.InvalidRequest, await ann.Client.Error(Wear([.. Enumerable.Repeat(Unicorn, 50_000)])));
        // She owns the piece that was repeated 50,000 times, so it was the size that was refused.
        // The party before it is still there.
        Assert.Equal(["character_01_01", Unicorn], await Seen());
    }

    [Fact]
    public async Task A_face_is_one_of_the_games_or_of_a_host_that_the_operator_named()
    {
        const string Portrait = "https://faces.example.org/1.png";
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        // In two of these a familiar name stands before an @, where it is mere user information:
        // the host is what follows. The others try a bare IP address, a network share, a missing
        // scheme and a local file. Even the harmless portrait is refused as long as no host is
        // named.
        string[] strangers =
        [
            Portrait,
            "https://faces.example.org@evil.example/1.png",
            "http://10.0.0.1/1.png",
            @"\\evil.example\share\1.png",
            "//evil.example/1.png",
            "file:///etc/passwd",
            "mercavia://characters/images@evil.example/1.png",
        ];
        foreach (string address in strangers)
            Assert.Equal(
                (BackendErrorCode.InvalidRequest, false),
                (await ann.Client.Error(new SetAvatarUrl(address)), Service.MayWear(ann.Id, [address]))
            );

        // Naming the host admits the portrait and nothing else, not even the address that merely
        // begins with that host's name.
        Service.Settings = new ServerSettings { PortraitHosts = ["faces.example.org"] };
        Assert.Equal([Portrait], strangers.Where(address => Service.MayWear(ann.Id, [address])));
        await ann.Client.Ask(new SetAvatarUrl(Portrait));
        // The portrait must be seen in three places, and each needs its data: a statistic for the
        // leaderboard, and for the recent games a noted match that is started and then finished
        // with the portrait among its winners.
        await ann.Call("test.rate", new Statistic("Stardust", 1_000_000));
        Matches.Noted = new NotedMatch("1", "room", [ann.Id, bob.Id], 0);
        await ann.Call("SetGameStartInfo", new StartGameInfo("room"));
        await ann.Call("saveGameFinishData", $$$"""{"roomId":"room","data":{"Winners":[{"avatarurl":"{{{Portrait}}}"}]}}""");
        Assert.Equal([Portrait, Portrait, Portrait], await Seen());
        // He doesn't trust it any more.
        Service.Settings = new ServerSettings();
        // The stored addresses weren't changed, but they are checked again when somebody reads
        // them. Taking the host off the list therefore hides them at once, even in games that are
        // over.
        Assert.Equal([null, null, null], await Seen());

        // Bob does the reading, since it matters what others would load: from her profile, from
        // the leaderboard and from the record of the game.
        async Task<string?[]> Seen() =>
            [
                (await bob.Client.Ask(new GetProfile(ann.Id))).AvatarUrl,
                (await bob.Client.Ask(new GetLeaderboard("Stardust")))
                    .Entries.Single(each => each.Player.PlayerId == ann.Id)
                    .Player.AvatarUrl,
                (string?)(await bob.Call("GetRecentGamesInfo", ann.Id))!["room"]!["gameFinishData"]?["Winners"]![0]!["avatarurl"],
            ];
    }
}

/// <summary>
/// xUnit can't create the abstract class, so its tests run through these two, once on each
/// database.
/// </summary>
public sealed class PeopleOnSqlite() : PeopleTests(Sqlite);

public sealed class PeopleOnPostgres() : PeopleTests(Postgres);
