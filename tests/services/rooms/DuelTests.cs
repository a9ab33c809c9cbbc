/*
 * Plays out, in steps of a tenth of a second, how others get in the way of two players who each
 * wait at a table of their own. Each test steers the others by a small plan inside its loop, and
 * passes only if the two meet within the time limit. The clients, tables and waiting come from
 * TableTest.
 */
namespace Mercavia.Services.Tests;

/// <summary>Two strangers want to play for so much that nobody else plays with them.</summary>
public sealed class DuelTests : TableTest
{
    /// <summary>Some come to both in turns, keep each other's table waiting for their word, and leave as the match is about to begin.</summary>
    [Theory, InlineData(1, 14, 75), InlineData(3, 14, 95), InlineData(2, .5, 75)]
    public void Who_breaks_off_count_after_count_keeps_nobody_from_a_duel(int accounts, double silence, double most)
    {
        Mode = "1.30.0.8.100000";
        List<RoomClient> people = [Arrive("ANN"), Arrive("BOB")];
        foreach (var (i, person) in people.Index())
        {
            Open(person, i == 0 ? Table : Elsewhere);
            Wait(.2);
            person.Agree(true);
        }
        List<RoomClient> pests = [.. new[] { "EVE", "EYE", "EWE" }.Take(accounts).Select(name => Arrive(name))];
        // How often each pest has sat at each table. Three visits to one table are the most.
        Dictionary<(RoomClient, string), int> visits = [];
        RoomClient? guest = null;
        double now = 0,
            next = 0;
        for (; now < most && Begun.Count == 0; now += .1)
        {
            Wait(.1);
            if (now < next)
                continue;
            // A guest at a table acts twice: first he agrees and stays 9.5 seconds, then he
            // leaves, and the next visit may start .1 later. With a silence of 14 a first visit
            // takes about 14 + 9.5 + .1 = 23.6 seconds, a later one about 10.1.
            if (guest?.Room is { } room)
            {
                bool hasAgreed = room.Find(room.OwnNumber) is { HasAgreed: true };
                if (hasAgreed)
                    guest.LeaveRoom(keepSeat: false);
                else
                    guest.Agree(true);
                next = now + (hasAgreed ? .1 : 9.5);
                continue;
            }
            // Only tables where the owner sits alone are worth a visit. Ann's comes before Bob's,
            // and at each the pest who has been there least goes first.
            var goals =
                from person in people
                let table = person.Room!
                where table.Members.Count == 1
                from pest in pests
                let visit = (pest, table.Name)
                where visits.GetValueOrDefault(visit) < 3
                orderby person == people[0] descending, visits.GetValueOrDefault(visit)
                select visit;
            // The cast to a nullable tuple makes an empty list give null. Without it the default
            // would be a tuple of nulls that looks like a goal.
            if (goals.Cast<(RoomClient Pest, string Table)?>().FirstOrDefault() is not { } goal)
                continue;
            // TryAdd succeeds only on a pest's first visit to this table, so only then does he
            // keep silent for long.
            next = now + (visits.TryAdd(goal, 0) ? silence : .5);
            visits[goal]++;
            (guest = goal.Pest).JoinRoom(goal.Table);
        }
        Assert.Equal(["ANN", "BOB"], Assert.Single(Begun).Players.Order());
    }

    /// <summary>At one of their two tables somebody else always has the only other seat, and goes before the match begins.</summary>
    [Theory, InlineData("EVE EYE", 50), InlineData("EVE EYE EWE", 70)]
    public void Nobody_keeps_two_apart_by_turns_who_want_a_duel(string others, double limit)
    {
        Mode = "0.60.0.0.100000";
        var (ann, bob) = (Enter("ANN"), Connect("BOB"));
        Open(bob, Elsewhere);
        Wait(.2);
        bob.SendEvent(Card, "BOB", EventReceivers.All);
        ann.Agree(true);
        bob.Agree(true);
        // Seconds that each of the others will still stay at his table, set to 9.7 when he joins.
        Dictionary<RoomClient, double> left = [];
        foreach (var client in others.Split(' ').Select(name => Connect(name)))
        {
            left[client] = 0;
            client.RoomJoined += () =>
            {
                left[client] = 9.7;
                client.SendEvent(Card, client.UserId, EventReceivers.All);
                client.Agree(true);
            };
        }
        for (double time = 0; time < limit && ann.Room!.Name != bob.Room!.Name; time += .1)
        {
            // One comes as soon as the others are away or have less than .5 left, so visits
            // overlap a little. While EVE still sits with Ann, that table has two members, and EYE
            // goes to Bob's. Writing to a key that is already there doesn't disturb the
            // enumeration, but adding one would.
            foreach (var client in left.Keys)
                if (client.Room != null && (left[client] -= .1) <= 0)
                    client.LeaveRoom(keepSeat: false);
                else if (client.Room == null && left.Keys.All(other => other.Room == null || left[other] < .5))
                {
                    client.JoinRoom((ann.Room!.Members.Count == 1 ? ann : bob).Room!.Name);
                    // Pumped at once, so that the join is handled before the next client in this
                    // loop looks who sits where.
                    client.Pump();
                }
            Wait(.1);
        }
        Assert.Equal(ann.Room!.Name, bob.Room!.Name);
    }
}
