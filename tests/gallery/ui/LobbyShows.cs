/*
 * Leads one to four players from their menus into solo, team and private lobbies, and shows the
 * first one's screen. Each show gives Company.Open a script, which begins when all stand in their
 * menus. The scripts are put together from OpenTables, Meet, Pair and OpenPrivate, and Steps
 * chains them so that one ends before the next begins. Person 0 is the player on the stage, so
 * whether he hosts or visits depends on the numbers passed. Changes to bots or stakes come before
 * the lobby is entered.
 */
using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.MapEditor;

namespace Mercavia.Gallery;

/// <summary>The lobbies as players come to them: of all who are there, the first one's screen.</summary>
static class LobbyShows
{
    /// <summary>
    /// Names of scene objects, which Company.Press compares with each control's own object name.
    /// </summary>
    const string Play = "createroom_btn_create_matchmaking",
        NewTable = "createroom_txt_header";

    /// <summary>Others have opened tables.</summary>
    [Showcase("lobby-bet", At = [12])]
    static void Bet(SceneObject root) =>
        Company.Open(root, 3, static company => Steps(OpenTables(company, 2, 1), company.Press(0, EventSource.WndMainMenuNewSoloGameBtn)));

    /// <summary>
    /// The player goes only as far as choosing the stake with Id 4 for a new table; he doesn't
    /// press Play, unlike in OpenTables.
    /// </summary>
    [Showcase("lobby-bet-new", At = [12])]
    static void BetNew(SceneObject root) =>
        Company.Open(root, 2, static company =>
            Steps(
                OpenTables(company, 1),
                company.Press(0, EventSource.WndMainMenuNewSoloGameBtn),
                company.Press(0, NewTable),
                company.Press(0, static control => control.Object.Get<UIBetButton>() is { Id: 4 })
            )
        );

    /// <summary>
    /// With nobody else invited, the player's own table is all there is.
    /// </summary>
    [Showcase("lobby-bet-waiting", At = [12])]
    static void BetWaiting(SceneObject root) => Company.Open(root, 1, static company => OpenTables(company, 0));

    /// <summary>No bots will come, and who else is here wants something else.</summary>
    [Showcase("lobby-bet-alone", At = [12])]
    static void BetAlone(SceneObject root) =>
        Company.Open(root, 2, static company => Steps(company.LoseResidents(), OpenTables(company, 0)));

    /// <summary>
    /// The setting is changed at once, when the script is called, and so before the first press.
    /// </summary>
    [Showcase("lobby-bet-honour", At = [12])]
    static void BetHonour(SceneObject root) => Company.Open(root, 1, static company =>
        {
            company.PlayForHonour();
            return OpenTables(company, 0);
        });

    /// <summary>
    /// OpenTables has already pressed Play for the host. Each guest presses it only after Join,
    /// which ends when the host's seats list him. BetBegins plays the same script, so a change here
    /// alters both.
    /// </summary>
    [Showcase("lobby-bet-countdown", At = [6])]
    static void BetCountdown(SceneObject root) =>
        Company.Open(root, 3, static company =>
            Steps(OpenTables(company, 0), company.Join(1, 0), company.Press(1, Play), company.Join(2, 0), company.Press(2, Play))
        );

    /// <summary>The count is over, and the stakes are being taken.</summary>
    [Showcase("lobby-bet-begins", At = [17])]
    static void BetBegins(SceneObject root) => BetCountdown(root);

    /// <summary>He has come by its number, and sees what is played for.</summary>
    [Showcase("lobby-bet-guest", At = [10])]
    static void BetGuest(SceneObject root) => Company.Open(root, 2, static company => Steps(OpenTables(company, 1), company.Join(0, 1)));

    /// <summary>
    /// The other two are never given anything to do and stay in their menus as friends.
    /// </summary>
    [Showcase("lobby-team", At = [10])]
    static void Team(SceneObject root) => Company.Open(root, 3, static company => company.Press(0, EventSource.WndMainMenuNewTeamGameBtn));

    /// <summary>A friend has come, and is ready.</summary>
    [Showcase("lobby-team-friend", At = [14])]
    static void TeamFriend(SceneObject root) => Company.Open(root, 2, static company => Steps(Pair(company, 0, 1), company.Press(1, Play)));

    /// <summary>The player is ready, and his friend isn't yet.</summary>
    [Showcase("lobby-team-waiting", At = [14])]
    static void TeamWaiting(SceneObject root) =>
        Company.Open(root, 2, static company => Steps(Pair(company, 0, 1), company.Press(0, Play)));

    /// <summary>
    /// The numbers are swapped against TeamFriend: the friend hosts and chooses the stake, and the
    /// player on the stage comes to him.
    /// </summary>
    [Showcase("lobby-team-guest", At = [14])]
    static void TeamGuest(SceneObject root) => Company.Open(root, 2, static company => Pair(company, 1, 0));

    /// <summary>He is about to stake all that he has.</summary>
    [Showcase("lobby-team-asked", At = [14])]
    static void TeamAsked(SceneObject root) =>
        Company.Open(root, 2, static company => Steps(Meet(company, 1, 0), Wait.Seconds(2), company.Press(0, Play)));

    /// <summary>
    /// Both halves of the pair press Play, the friend first; TeamFriend and TeamWaiting each leave
    /// one of these presses out.
    /// </summary>
    [Showcase("lobby-team-search", At = [16])]
    static void TeamSearch(SceneObject root) =>
        Company.Open(root, 2, static company => Steps(Pair(company, 0, 1), company.Press(1, Play), company.Press(0, Play)));

    /// <summary>No bots will come.</summary>
    [Showcase("lobby-team-alone", At = [16])]
    static void TeamAlone(SceneObject root) =>
        Company.Open(root, 2, static company =>
            Steps(company.LoseResidents(), Pair(company, 0, 1), company.Press(1, Play), company.Press(0, Play))
        );

    /// <summary>
    /// Only the host presses Play, so his friend is not ready.
    /// </summary>
    [Showcase("lobby-team-honour", At = [16])]
    static void TeamHonour(SceneObject root) => Company.Open(root, 2, static company =>
        {
            company.PlayForHonour();
            return Steps(Pair(company, 0, 1), company.Press(0, Play));
        });

    /// <summary>
    /// Both pairs are complete, stakes included, before anybody presses Play; then the four press
    /// it one after the other.
    /// </summary>
    [Showcase("lobby-team-countdown", At = [8])]
    static void TeamCountdown(SceneObject root) =>
        Company.Open(root, 4, static company =>
            Steps(
                Pair(company, 0, 1),
                Pair(company, 2, 3),
                company.Press(0, Play),
                company.Press(1, Play),
                company.Press(2, Play),
                company.Press(3, Play)
            )
        );

    /// <summary>While the player looks for others, a friend calls him to his own table.</summary>
    [Showcase("lobby-invited", At = [34])]
    static void Invited(SceneObject root) =>
        Company.Open(root, 2, static company =>
            Steps(
                OpenPrivate(company, 1),
                company.Press(0, EventSource.WndMainMenuNewSoloGameBtn),
                Wait.Until(() => company[1].Game.StartupManager.IdForJoin != null),
                Wait.Seconds(3),
                Invite(company)
            )
        );

    /// <summary>
    /// The action reads the table's number only when this step runs, though the step is created
    /// with the whole script. Callers must therefore wait until IdForJoin is set. The name matches
    /// the one that Company gives to person 0.
    /// </summary>
    static Wait Invite(Company company) =>
        company.Do(1, game =>
            game.FriendsHelper.InviteFriend(
                new FriendProfile(SocialPlatform.Playfab, company[0].Game.UserInfo.MasterId, "Marina", null),
                new StartData { Key = game.StartupManager.IdForJoin! }.CreateInvitationStringFromData()
            )
        );

    /// <summary>A friend's call over the main menu.</summary>
    [Showcase("menu-invited", At = [24])]
    static void InvitedToMenu(SceneObject root) =>
        Company.Open(root, 2, static company =>
            Steps(
                OpenPrivate(company, 1),
                Wait.Until(() => company[1].Game.StartupManager.IdForJoin != null),
                Wait.Seconds(3),
                Invite(company)
            )
        );

    /// <summary>
    /// OpenPrivate is a single press, so the script is over as soon as the button has been found
    /// and pressed.
    /// </summary>
    [Showcase("lobby-private", At = [10])]
    static void Private(SceneObject root) => Company.Open(root, 3, static company => OpenPrivate(company, 0));

    /// <summary>A friend, a bot and a guest on the host's machine, two against two.</summary>
    [Showcase("lobby-private-full", At = [14])]
    static void PrivateFull(SceneObject root) =>
        Company.Open(root, 2, static company =>
            Steps(
                OpenPrivate(company, 0),
                company.Join(1, 0),
                company.Press(0, "lobby_txt_ai"),
                company.Press(0, "lobby_txt_hotseat"),
                company.Press(0, static control => control is Toggle && control.Object.GetInParents<Setting>()?.Object.SiblingIndex == 2)
            )
        );

    /// <summary>
    /// The player must have a seat before he can press Play, and Join makes sure of that by waiting
    /// for the host's list.
    /// </summary>
    [Showcase("lobby-private-guest", At = [14])]
    static void PrivateGuest(SceneObject root) =>
        Company.Open(root, 2, static company => Steps(OpenPrivate(company, 1), company.Join(0, 1), company.Press(0, Play)));

    /// <summary>The table is somebody else's, who leaves it to the player to lead.</summary>
    [Showcase("lobby-private-lead", At = [14])]
    static void PrivateLead(SceneObject root) =>
        OpenAsGuest(root, static host => host.StartupManager.CurrentRoomSettings!.ChooseOtherMasterClient());

    /// <summary>Its host has lost his line for a moment.</summary>
    [Showcase("lobby-private-away", At = [14])]
    static void PrivateAway(SceneObject root) =>
        OpenAsGuest(root, static host => host.Context.Get<RoomClient>()!.LeaveRoom(keepSeat: true));

    /// <summary>The host has chosen other rules after the player was ready.</summary>
    [Showcase("lobby-private-changed", At = [16])]
    static void PrivateChanged(SceneObject root) =>
        Company.Open(root, 2, static company =>
            Steps(
                OpenPrivate(company, 1),
                company.Join(0, 1),
                company.Press(0, Play),
                Wait.Seconds(2),
                company.Do(1, static host => host.StartupManager.CurrentRoomSettings!.ChangeMode(mode =>
                    {
                        // The host takes the rules that his mode has now, empties the win
                        // conditions and writes the result back as text. Without the last line,
                        // ChosenRules would keep its old value.
                        var rules = UserMapData.Of(host.World, mode).RulesConfig;
                        rules.WinConditions = [];
                        mode.ChosenRules = RulesText.Write(rules);
                    }))
            )
        );

    /// <param name="act">What the host does a moment after the player has come.</param>
    static void OpenAsGuest(SceneObject root, Action<Entity> act) =>
        Company.Open(root, 2, company => Steps(OpenPrivate(company, 1), company.Join(0, 1), Wait.Seconds(2), company.Do(1, act)));

    /// <summary>
    /// The press that opens the table doesn't wait for the window, so the script does, before it
    /// reads CurrentRoomSettings to show the rules of that table.
    /// </summary>
    [Showcase("lobby-private-rules", At = [10])]
    static void PrivateRules(SceneObject root) =>
        Company.Open(root, 1, static company =>
            Steps(
                OpenPrivate(company, 0),
                Wait.Until(() => company[0].Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndWithoutBet)),
                company.Do(0, static game =>
                    game.LobbyUIManager.Show(
                        new MapRules(UserMapData.Of(game.World, game.StartupManager.CurrentRoomSettings!.GameModeSettings))
                    )
                )
            )
        );

    /// <summary>A table on a board that its host has made, and all that he can choose instead.</summary>
    [Showcase("lobby-private-own-board", At = [16])]
    static void PrivateOwnBoard(SceneObject root) => Company.Open(root, 1, static company => LayOwnBoard(company));

    /// <summary>
    /// Storing the boards comes first, then the table, then the choice over it; the window has to
    /// be open before BoardChoice is shown.
    /// </summary>
    [Showcase("lobby-private-boards", At = [18])]
    static void PrivateBoards(SceneObject root) =>
        Company.Open(root, 1, static company =>
            Steps(
                LayOwnBoard(company),
                Wait.Until(() => company[0].Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndWithoutBet)),
                company.Do(0, static game =>
                {
                    // The second background is selected before the choice is built, so that it can
                    // open with that selection.
                    game.SelectedBackgroundProvider.TrySelect(0, game.BackgroundSet.Definitions.ElementAt(1).ItemId);
                    game.LobbyUIManager.Show(new BoardChoice());
                })
            )
        );

    /// <summary>
    /// The boards are stored and one is selected before the table is opened, so the table can start
    /// with the player's own.
    /// </summary>
    static IEnumerator LayOwnBoard(Company company) => Steps(StoreBoards(company), OpenPrivate(company, 0));

    /// <summary>The player has made some boards, and played on one.</summary>
    public static IEnumerator StoreBoards(Company company)
    {
        // One name for each slot from 0 to 5, with capitals, digits, apostrophes and markup among
        // them.
        string[] names =
        [
            "Half past dragon",
            "Lagoon Bay",
            "PIP THE PORTER 3",
            "<B>Rainy</B> Sunday",
            "Grandpa's rules",
            "Rivals' Riviera",
        ];
        // Raised by the callback of each save. The loop waits for i + 1 before it goes on, so that
        // the current slot doesn't change while a save is under way.
        int saved = 0;
        foreach (var (i, name) in names.Index())
        {
            yield return company.Do(0, game =>
            {
                // Even slots get the mixed board. Odd ones get a sample named after a skin: slot 1
                // takes CellSkin value 0, slot 3 value 1 and slot 5 value 2.
                var map = i % 2 == 0 ? SampleMaps.Mixed(game.World) : SampleMaps.Load(game.World, $"{(CellSkin)(i / 2)}");
                // SaveCurrentMap is given no slot, so the slot has to be set right before it.
                game.UserMapManager.SetCurrentSlot(i);
                game.UserMapManager.SaveCurrentMap(name, map, _ => saved++);
            });
            yield return Wait.Until(() => saved == i + 1);
        }
        yield return company.Do(0, static game =>
        {
            // The board last played is a sample outside the six slots, while the selected one is
            // the first slot's, "Half past dragon". This runs after the loop, when that slot has
            // been saved.
            game.UserMapManager.LastPlayedMapProvider.UpdateMapData(SampleMaps.Load(game.World, "Fantasy"));
            game.SelectedMapProvider.TrySelect(0, game.UserMapManager.MapSlots[0]);
        });
    }

    /// <summary>The host has sent the player away.</summary>
    [Showcase("lobby-private-sent-away", At = [14])]
    static void PrivateSentAway(SceneObject root) =>
        Company.Open(root, 2, static company =>
            Steps(
                OpenPrivate(company, 1),
                company.Join(0, 1),
                company.Do(1, static host => host.StartupManager.CurrentRoomSettings!.RemovePlayerFromSlot(1))
            )
        );

    /// <summary>
    /// EnterFromAfar is itself the script, and Company calls it once the menu is there.
    /// </summary>
    [Showcase("lobby-low-online", At = [10])]
    static void LowOnline(SceneObject root) => Company.Open(root, 1, EnterFromAfar);

    /// <summary>Nor will bots come.</summary>
    [Showcase("lobby-low-online-club", At = [10])]
    static void LowOnlineClub(SceneObject root) =>
        Company.Open(root, 2, static company => Steps(company.LoseResidents(), EnterFromAfar(company)));

    /// <summary>
    /// The launch options are replaced before the solo button is pressed, so that the lobby opens
    /// under the new ones.
    /// </summary>
    static IEnumerator EnterFromAfar(Company company) => Steps(company.Do(0, static game =>
            {
                // Who is alone on his own machine's server knows it.
                var launch = game.Context.Get<Launch>()! with { ServedHere = false };
                // The record is copied with ServedHere off, and the factory hands out this one
                // copy whenever it is called.
                game.Context.Add(() => launch);
            }), company.Press(0, EventSource.WndMainMenuNewSoloGameBtn));

    /// <summary>
    /// All steps are created when the script is put together, but they are carried out one by one.
    /// Whatever depends on an earlier step must therefore be read inside a lambda or an iterator.
    /// </summary>
    static IEnumerator Steps(params object[] steps) => steps.GetEnumerator();

    /// <summary>
    /// People act in the order given, and each one has pressed Play before the next one starts; 2,
    /// 1 lets the third player open his table first.
    /// </summary>
    static IEnumerator OpenTables(Company company, params int[] people)
    {
        foreach (int person in people)
        {
            yield return company.Press(person, EventSource.WndMainMenuNewSoloGameBtn);
            yield return company.Press(person, NewTable);
            yield return company.Press(person, Play);
        }
    }

    /// <summary>
    /// The host comes before the friend here, while Company.Join takes the one who comes first and
    /// the host second.
    /// </summary>
    static IEnumerator Meet(Company company, int host, int friend) =>
        Steps(company.Press(host, EventSource.WndMainMenuNewTeamGameBtn), company.Join(friend, host));

    /// <summary>
    /// The stake is chosen only after the friend has his seat. This looks for the bet button among
    /// the control's parents, whereas BetNew looks on the control's own object. TeamAsked uses Meet
    /// instead and so leaves the stake as it is.
    /// </summary>
    static IEnumerator Pair(Company company, int host, int friend) =>
        Steps(
            Meet(company, host, friend),
            company.Press(host, static control => control.Object.GetInParents<UIBetButton>() is { Id: 4 }),
            Wait.Seconds(1.5)
        );

    /// <summary>
    /// Ends with the press and not when the table is ready, so callers go on with Join or wait for
    /// IdForJoin or the window.
    /// </summary>
    static Wait OpenPrivate(Company company, int host) => company.Press(host, EventSource.WndMainMenuNewPrivateTableBtn);
}
