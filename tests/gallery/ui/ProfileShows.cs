/*
 * Opens profile windows in a running game whose player and a sample stranger have been given a
 * past. Nearly all paths go through Play, which runs the cloud function gallery.past and then
 * waits until the achievements have loaded; after that Run opens a lobby window, or Visit opens
 * the stranger's profile on one of its tabs. The cloud functions are in this class too and work on
 * the backend's data through BackendCall. SampleId ties both sides together: the account, the
 * games and the friendship are stored under it, and the windows ask for it.
 */
using System.Collections;
using System.Text.Json;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests;

namespace Mercavia.Gallery;

/// <summary>Who players are to others and to themselves.</summary>
static class ProfileShows
{
    /// <summary>
    /// A static constructor runs before the first static member is used, so the functions are
    /// registered before a showcase can call them by name.
    /// </summary>
    static ProfileShows() => CloudFunctions.Register(typeof(ProfileShows));

    [Showcase("own-profile", At = [6, 7, 8])]
    static void Own(SceneObject root) => Open(root, LogicAtomWindowLobby.WndPlayerProfile);

    [Showcase("achievements", At = [6])]
    static void Achievements(SceneObject root) => Open(root, LogicAtomWindowLobby.WndHallOfFame);

    [Showcase("achievement-choice", At = [6])]
    static void Choice(SceneObject root) => Open(root, LogicAtomWindowLobby.WndSelectAchievement);

    [Showcase("profile-settings", At = [6])]
    static void Settings(SceneObject root) => Open(root, LogicAtomWindowLobby.WndPublicPlayerProfileSettings);

    /// <summary>A stranger's.</summary>
    [Showcase("profile", At = [6])]
    static void Profile(SceneObject root) => Company.Open(root, 1, company => Visit(company, page: 0));

    /// <summary>He was asked for friendship before.</summary>
    [Showcase("profile-asked", At = [3])]
    static void Asked(SceneObject root) => Company.Open(root, 1, Ask);

    static IEnumerator Ask(Company company)
    {
        yield return Visit(company, page: 0);
        yield return company.Press(0, "profile_btn_add_to_friendlist");
        yield return Wait.Seconds(.5);
        // Closes the profile and opens a new one for the same player, so what is shown was built
        // after the request.
        yield return company.Do(0, static game => game.LobbyUIManager.EscapeTopWindow());
        yield return company.Do(0, static game => game.LobbyUIManager.Show(new PublicProfile(SampleId)));
    }

    [Showcase("recent-games", At = [6])]
    static void Games(SceneObject root) => Company.Open(root, 1, company => Visit(company, page: 1));

    /// <summary>A friend's, to whom one can write.</summary>
    [Showcase("profile-friend", At = [6])]
    static void Friend(SceneObject root) =>
        Company.Open(root, 1, static company => Visit(company, page: 0, new CloudScript("gallery.befriend")));

    [Showcase("recent-game-result", At = [7])]
    static void Result(SceneObject root) => Company.Open(root, 1, OpenResult);

    static void Open(SceneObject root, LogicAtomWindowLobby window) => Company.Open(root, 1, company => Run(company, window));

    static IEnumerator Run(Company company, LogicAtomWindowLobby window)
    {
        // The past comes first, because the window should open on data that is already there.
        yield return Play(company);
        yield return company.Do(0, game => game.LobbyUIManager.ShowWindow(window));
    }

    /// <summary>
    /// Expects a page that the profile's tabs have. The optional script runs after Play, since
    /// gallery.befriend names the account that gallery.past creates, and before the profile opens.
    /// </summary>
    static IEnumerator Visit(Company company, int page, CloudScript? before = null)
    {
        yield return Play(company);
        if (before != null)
            yield return company.Do(0, game => game.GameService.ExecuteCloudScript(before));
        yield return company.Do(0, game => game.LobbyUIManager.Show(new PublicProfile(SampleId)));
        // FindTabs throws when there is no profile view yet, so the window gets half a second to
        // appear.
        yield return Wait.Seconds(.5);
        yield return company.Do(0, game => FindTabs(game).SwitchToTab(page));
    }

    static IEnumerator OpenResult(Company company)
    {
        yield return Visit(company, page: 1);
        yield return Wait.Seconds(.5);
        // Rows without a TileButton give null and are passed over, and the first real button is
        // clicked. First throws if no row has one.
        yield return company.Do(0, game =>
            game.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<RecentGameRecordView>())
                .Select(row => row.Object.GetInChildren<TileButton>())
                .First(button => button != null)!
                .Click()
        );
    }

    /// <summary>
    /// Single allows exactly one profile view in the top scenes: none, or a second one left open,
    /// throws.
    /// </summary>
    static Tabs FindTabs(Entity game) =>
        game.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<UIPublicPlayerProfileView>()).Single().Object.GetInChildren<Tabs>()!;

    const string SampleId = "7F3A92C17F3A92C1";

    /// <summary>Gives the player and somebody else a past.</summary>
    static IEnumerator Play(Company company)
    {
        // Serves both waits, so it has to be set back to false between them, or the second would
        // end at once.
        bool isDone = false;
        yield return company.Do(0, game =>
            game.GameService.ExecuteCloudScript(new CloudScript("gallery.past").OnSuccess(() => isDone = true))
        );
        yield return Wait.Until(() => isDone);
        isDone = false;
        yield return company.Do(0, game =>
        {
            // Subscribes before Load, so that the event can't come before somebody listens.
            game.AchievementManager.Changed += () => isDone = true;
            game.AchievementManager.Load();
            game.UserStatistics.UpdateStatistics();
        });
        yield return Wait.Until(() => isDone);
    }

    [CloudFunction("gallery.befriend")]
    static void Befriend(BackendCall call) => Friendship.Befriend(call, call.PlayerId, SampleId);

    /// <summary>
    /// Writes the past of both players: the account, chips, twelve matches in the match book, the
    /// stranger's list of recent games and an achievement for each to show.
    /// </summary>
    [CloudFunction("gallery.past")]
    static void Remember(BackendCall call)
    {
        // An account that is already there stays as it is, so the insert can run again without
        // failing on the ID.
        call.Database.Run(
            $"""
            insert into account (id, entity, name, avatar, created)
            values ({SampleId}, {SampleId}, {"Captain Kiko"}, {"mercavia://characters/images/Skin01/03"}, {call.Now.AddDays(-200)})
            on conflict (id) do nothing
            """
        );
        call.Inventory.Grant(SampleId, new Dictionary<string, int> { ["chips"] = 2_480_000 }, "sample");
        // Spreads the feats over 1, 4, 7, 10 and 13 by the group's number: group 7 gives 1 + 3 *
        // (7 % 5) = 7.
        var feats = Enum.GetValues<AchievementGroup>().ToDictionary(group => group, group => 1L + 3L * ((int)group % 5));
        string[] players = [call.PlayerId, SampleId];
        var games = new List<RecentGame>();
        for (int i = 0; i < 12; i++)
        {
            var match = new NotedMatch($"{Guid.CreateVersion7()}", $"{Guid.NewGuid()}", players, 300);
            var book = new MatchBook(call);
            // Each match is opened and then closed under the same ID, before the next one begins.
            book.Open(match);
            // The caller wins games 0, 3, 6 and 9, the stranger the other eight.
            string winner = players[i % 3 == 0 ? 0 : 1];
            MatchPlayer Describe(string player) => new(player, "1", player == winner, false, false, 1_450_000, 4, Feats: feats);
            // False sorts before true, so the winner is described first. Game 4, for example, is a
            // "Resort" that the stranger wins and leads.
            book.Close(
                match.Id,
                new MatchResult(
                    i % 2 == 0 ? "Resort" : "Line",
                    [.. players.OrderBy(player => player != winner).Select(Describe)],
                    Turns: 34
                )
            );
            // Game 0 began 30 minutes ago and game 2 began 124 minutes ago, so the list runs from
            // new to old. A game lasts 24 minutes and they start 47 apart, so none overlap.
            long begin = new DateTimeOffset(call.Now.AddMinutes(-47 * i - 30)).ToUnixTimeMilliseconds();
            // Seen from the stranger's side, so a game that the caller wins is "lose". Indexes 0
            // and 5 come before that rule: the stranger wins game 5 in the match book, yet here it
            // is "leaved", has no described end and costs 300.
            string status = i switch
            {
                0 => "unfinished",
                5 => "leaved",
                _ => winner == SampleId ? "win" : "lose",
            };
            games.Add(
                new(
                    match.Room,
                    begin,
                    i == 0 ? null : begin + 24 * 60_000,
                    new(new(ModeTournament: i == 2), new("ch", 300), players),
                    status is "win" or "lose" ? JsonElement.Parse(DescribeEnd(status == "win")) : null,
                    status,
                    i == 0 ? null
                        : status == "win" ? 300
                        : -300
                )
            );
        }
        // Stored once, after the loop, and under the stranger's ID, because it is his profile that
        // lists these games.
        call.Data.WriteState(SampleId, "RecentGames", games);
        foreach (var player in players)
            Services.Achievements.Show(call, player, "won_triple_02");
    }

    /// <summary>
    /// Describes the end from the stranger's side, as JSON for the result window. When he has won,
    /// he gets 1,450,000 of wealth and 300 chips, and Marina 380,000 and -300; otherwise the two
    /// change places.
    /// </summary>
    static string DescribeEnd(bool hasWon)
    {
        Winner Make(string name, string pawn, PlayerColor color, bool isMine, bool isWinner) =>
            new()
            {
                PlayfabId = isMine ? SampleId : "",
                NickName = name,
                CharacterId = pawn,
                PlayerColor = color,
                IsMine = isMine,
                Wealth = isWinner ? 1_450_000u : 380_000u,
                WinType = isWinner ? WinType.Line : WinType.None,
                TeamId = isMine ? 0 : 1,
                Award_type = AwardType.Chips,
                Award_count = isWinner ? 300 : -300,
            };
        Winner[] lines =
        [
            Make("Captain Kiko", "character_01_03", PlayerColor.Green, true, hasWon),
            Make("Marina", "character_01_01", PlayerColor.Blue, false, !hasWon),
        ];
        // Puts the winner on top, which relies on WinType.Line counting higher than None.
        return JsonParser.Serialize(new ResultWindowData([.. lines.OrderByDescending(line => line.WinType)], false, true, null));
    }
}
