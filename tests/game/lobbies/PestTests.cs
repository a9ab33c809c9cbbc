/*
 * Drives people with whole clients and pests with bare RoomClients through the same simulated
 * seconds, and checks that a match begins in time. For each seed the test seats the people, hires
 * pests with a random but repeatable plot, and sets Stepped, so that passing time advances _now,
 * lets the people insist and gives each pest a Step. Pests find their goal through FindTable,
 * which reads the rooms of _people. Both lists are emptied between seeds while _now runs on, which
 * is why a pest's Due is counted from it and not from zero.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Lobbies;

/// <summary>People want to play with each other, and changed clients come to their tables to keep them from it: in turns, again and again.</summary>
public sealed class PestTests : LobbyTests
{
    /// <summary>Seconds after which the first match has begun, whatever the pests do. Without them it takes half a minute.</summary>
    const double Longest = 300;

    /// <summary>
    /// Drawn from at random for the deeds that Hire adds. They reach from less than a tenth of a
    /// second to 40 seconds, so that a pest may hurry through his plot or sit still for long.
    /// </summary>
    static readonly double[] Pauses = [.05, .7, 1.7, 4, 7, 9.3, 11, 13, 17, 25, 40];

    readonly List<Pest> _pests = [];
    readonly List<Guest> _people = [];
    /// <summary>
    /// Simulated seconds of this test case, added up in Stepped. It isn't set back for the second
    /// seed.
    /// </summary>
    double _now;

    protected override bool IsOfThisTest(Guest guest, Selectable control) => false;

    /// <summary>
    /// The order matters: Hire draws its random deeds by number from Agree to AvoidHost. A deed put
    /// between these two joins the lottery, one put before Agree is done only where a plot names
    /// it.
    /// </summary>
    enum Deed
    {
        Come,
        ComeWithFriend,

        /// <summary>Sits down at a table of his own, where his friend is.</summary>
        Meet,

        /// <summary>Says that he and his friend go to who waits.</summary>
        Lead,
        Agree,
        Disagree,
        Leave,
        LookAway,
        Break,
        PlayApart,
        AvoidHost,
    }

    /// <summary>Does the same few things for ever, with the same pauses.</summary>
    sealed class Pest(PestTests test, RoomClient client, List<(Deed Deed, double Pause)> plot) : IDisposable
    {
        /// <summary>
        /// Counts the deeds done so far and is never set back; the remainder by the plot's length
        /// gives the place in the plot.
        /// </summary>
        int _next;

        public string Friend { get; set; } = "";

        /// <summary>Name of his own table.</summary>
        public string Home { get; init; } = "";

        /// <summary>When he does the next thing.</summary>
        public double Due { get; set; }

        /// <summary>
        /// Pumps the client at each step, even when no deed is due, because its state moves on only
        /// by what it receives. A deed is used up only while the client is on the master or in a
        /// room, so none is spent on a connection that is still being made.
        /// </summary>
        public void Step()
        {
            client.Pump();
            if (client.State == RoomClientState.Disconnected)
                test.Connect(client);
            if (test._now < Due || client.State is not (RoomClientState.OnMaster or RoomClientState.InRoom))
                return;
            // Goes round the plot: with 5 deeds the sixth call has 5 % 5 = 0 and begins again at
            // the first.
            var (deed, pause) = plot[_next++ % plot.Count];
            Due = test._now + pause;
            Do(deed);
        }

        bool IsHome => client.Room?.Name == Home;

        /// <summary>
        /// A deed whose condition doesn't hold, such as coming while he is in a room already, falls
        /// through without effect. Its turn and its pause are spent all the same.
        /// </summary>
        void Do(Deed deed)
        {
            switch (deed)
            {
                case Deed.Come or Deed.ComeWithFriend when client.Room == null && test.FindTable() is { } goal:
                    client.JoinRoom(goal);
                    break;
                case Deed.Meet when client.Room == null:
                    // Copies the mode of the first person's table, so that the pair's own table is
                    // described as the one it wants to meet. It needs that person to have a table,
                    // which SitDown has seen to before the first Step.
                    var table = test._people[0].Game.StartupManager.CurrentRoomSettings!.GameModeSettings.ToTable();
                    // The first of a pair to get here opens the table, the second joins it. Both
                    // have the same Home, so it's enough to look for another pest who is in a room
                    // of that name.
                    if (test._pests.Exists(pest => pest != this && pest.Home == Home && pest.IsHome))
                        client.JoinRoom(Home);
                    else
                        client.CreateRoom(Home, RoomManagement.SqlLobby, new RoomOptions(2, table, [.. table.Keys], 5000));
                    break;
                case Deed.Lead when test.FindTable() is { } others:
                    client.SendEvent((byte)MessageCode.TeamMatchMasterFindRoom, others, EventReceivers.All);
                    break;
                case Deed.Agree or Deed.Disagree when client.Room != null:
                    Agree(client, deed == Deed.Agree);
                    break;
                case Deed.Leave or Deed.LookAway:
                    client.LeaveRoom(keepSeat: deed == Deed.LookAway);
                    break;
                case Deed.Break:
                    // Cuts and returns in one breath, so the others see him go and come while his
                    // own plot runs on.
                    client.Cut();
                    client.ReconnectAndRejoin();
                    break;
                case Deed.PlayApart:
                    Write(("platform", "Xbox"), ("apart", true));
                    break;
                case Deed.AvoidHost:
                    Write(("C5", test.Guests[0].Game.UserInfo.MasterId));
                    break;
            }
        }

        /// <summary>
        /// Adds his own user id as "C6" to whatever is written. The keys have to differ, since
        /// ToDictionary throws on a key that comes twice.
        /// </summary>
        void Write(params (string Key, object? Value)[] words) =>
            client.SetProperties(words.Append(("C6", client.UserId)).ToDictionary(word => word.Item1, word => (object?)word.Item2));

        public void Dispose() => client.Dispose();
    }

    /// <summary>That of whoever waits longest, as any list tells it.</summary>
    string? FindTable() => _people.Select(guest => guest.Game.Context.Get<RoomClient>()!.Room?.Name).FirstOrDefault(name => name != null);

    [Theory]
    [InlineData(EventSource.WndMainMenuNewSoloGameBtn, 2)]
    [InlineData(EventSource.WndMainMenuNewTeamGameBtn, 4)]
    [InlineData(EventSource.WndMainMenuTournamentBtn, 4)]
    public void Nobody_is_kept_from_playing(EventSource game, int people)
    {
        // Moves the clock to 21:00 UTC on a Sunday, 6 January 2030, before anybody is invited, so
        // that the tournament case doesn't hang on the day on which the tests run.
        if (game == EventSource.WndMainMenuTournamentBtn)
            Clock.Ahead = new DateTime(2030, 1, 6, 21, 0, 0, DateTimeKind.Utc) - DateTime.UtcNow;
        for (int seed = 0; seed < 2; seed++)
        {
            var random = new Random(seed);
            // People come first in Guests and pests' owners after them. Pairs need an even number
            // of pests, hence 4 for the team game and 3 otherwise.
            Invite(people + (game == EventSource.WndMainMenuNewTeamGameBtn ? 4 : 3));
            _people.AddRange(Guests.Take(people));
            SitDown(game);
            // For the team game i / 2 makes the pairs: owners 0 and 1 get pair 0, owners 2 and 3
            // pair 1.
            foreach (var (i, owner) in Guests.Skip(people).Index())
                _pests.Add(Hire(owner, random, game == EventSource.WndMainMenuNewTeamGameBtn ? i / 2 : null));
            _pests.ForEach(pest => pest.Friend = Guests[people].Game.UserInfo.MasterId);
            // The pests come to who waits before anybody else does.
            var waiting = _people.Take(game == EventSource.WndMainMenuNewTeamGameBtn ? 2 : 1).ToList();
            // Set only after SitDown, so the tables stand before the first pest moves. The lambda
            // reads the variable "waiting" at each step, and the later assignment therefore widens
            // who insists from the first one or two to all people.
            Stepped = seconds =>
            {
                _now += seconds;
                // One step in ten on average, drawn from the same seeded source as the plots.
                if (random.Next(10) == 0)
                    waiting.ForEach(Insist);
                _pests.ForEach(pest => pest.Step());
            };
            Wait(15);
            waiting = _people;
            // Half of the people must be playing at the same moment: 1 of 2 in the solo game, 2 of
            // 4 in the others.
            Assert.True(
                WaitFor(() => _people.Count(guest => guest.IsPlaying) >= people / 2, Longest),
                $"{game}, {seed}\n{Describe(Guests[0])}"
            );
            // Comes before the pests are disposed of, or the next passing second would step
            // clients that are gone.
            Stepped = null;
            _pests.ForEach(pest => pest.Dispose());
            _pests.Clear();
            _people.Clear();
            // Goes over a copy, so that losing a guest can't disturb the loop.
            foreach (var guest in Guests.ToList())
                Lose(guest);
        }
    }

    /// <summary>
    /// Seats the people in order. In the team game those with an even number open a table and the
    /// next one joins it by its number, so a host must have been handled before his partner: 0 and
    /// 1 are one pair, 2 and 3 the other.
    /// </summary>
    void SitDown(EventSource game)
    {
        foreach (var (i, guest) in _people.Index())
            if (game == EventSource.WndMainMenuNewTeamGameBtn && i % 2 == 1)
            {
                var host = _people[i - 1];
                Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
                guest.World.Do(() => guest.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
            }
            else
            {
                Press(guest, control => guest.IsMenuButton(control, game));
                if (game == EventSource.WndMainMenuTournamentBtn)
                    Press(guest, Play);
                else if (game == EventSource.WndMainMenuNewTeamGameBtn)
                    Choose(guest, bet: 0);
            }
        Wait(2);
    }

    /// <param name="pair">Number of his own one; null where nobody needs a friend.</param>
    Pest Hire(Guest owner, Random random, int? pair)
    {
        // Only pairs come to pairs.
        List<(Deed, double)> plot =
            pair == null
                ? [(random.Next(2) == 0 ? Deed.Come : Deed.ComeWithFriend, .2)]
                : [(Deed.Meet, .5), (Deed.Agree, .5), (Deed.Lead, .3), (Deed.Leave, .2), (Deed.Come, .2)];
        // Adds 2 to 5 deeds. The upper bound of Next is exclusive, hence the + 1 that lets
        // AvoidHost be drawn.
        for (int i = random.Next(2, 6); i > 0; i--)
            plot.Add(((Deed)random.Next((int)Deed.Agree, (int)Deed.AvoidHost + 1), Pauses[random.Next(Pauses.Length)]));
        // Ends each round outside a room, because Come and Meet, with which the next round begins,
        // do nothing for somebody who is still in one.
        plot.Add((Deed.Leave, .05));
        return new Pest(this, Hire(owner), plot)
        {
            Due = _now + (pair == null ? random.Next(10) : .2 * (_pests.Count % 2)),
            Home = $"{pair}2345678-0000-2234-5678-00",
        };
    }

    /// <summary>What somebody patient does: he reads what there is to read, and presses "Play" again.</summary>
    static void Insist(Guest guest) =>
        guest.World.Do(() =>
        {
            // Leaves him alone once his match runs or is about to start.
            if (guest.IsPlaying || guest.Game.StartMatchTimerHandler.IsInitialized)
                return;
            // A dialog goes first. "Play" is pressed only when none is open and he has either no
            // room or not yet agreed in it; pressing it again after that could take his word back.
            if (guest.Clickable.FirstOrDefault(control => control.Object.GetInParents<UIModalDialog>() != null) is { } answer)
                Guest.Press(answer);
            else if (guest.Game.Context.Get<RoomClient>()!.Room is not { } room || !room.Find(room.OwnNumber)!.HasAgreed)
                guest.TryPress(control => control.Object.Name == Play);
        });
}
