/*
 * Runs a match of four in which user1 and user3 keep sending made-up decisions while user2 is
 * killed and comes back. Say invents and sends one decision; the test counts those sent, reads the
 * room's log to its end and compares it with what the match really took. The limits must name both
 * cheats, but neither user0 nor user2.
 */
using Mercavia.Services;

namespace Mercavia.Tests.Match;

/// <summary>Changed clients that decide what nobody asked for, beside honest ones that come and go.</summary>
public sealed class LogFloodTests
{
    [Theory, InlineData(1), InlineData(2)]
    public void A_log_takes_little_that_its_match_never_asked_for(int seed)
    {
        using var match = RoomMatch.WithEverything(4, seed: seed);
        match.Rules.GeneralSettings.PlayerStartingMoney = 1_000_000_000;
        match.Start();
        var random = new Random(seed);
        string[] cheats = ["user1", "user3"];
        // The shortest honest history. A client without a match counts as 0, so whoever is still
        // catching up delays the end.
        int Length() =>
            match.Clients.Where(client => !cheats.Contains(client.Connection.UserId)).Min(client => client.Match?.History.Length ?? 0);
        int sent = 0,
            steps = 0;
        match.RunUntil(() =>
        {
            foreach (
                var cheat in match.Clients.Where(client => cheats.Contains(client.Connection.UserId) && client.Connection.Room != null)
            )
                cheat.Do(() => sent += Say(cheat, random) ? 1 : 0);
            if (++steps % 2000 == 0)
            {
                match.Kill(match.Clients.Find(client => client.Connection.UserId == "user2")!);
                match.Return("user2");
            }
            return Length() > 80;
        });
        int logged = 0;
        using (var log = match.Rooms.FindMatch("user0")!.Value.Log.Open())
        {
            log.EventReceived += e => logged += e.Code == (byte)MessageCode.PlayerDecision ? 1 : 0;
            while (log.Room != null)
                log.Pump();
        }
        int taken = match.Judge().Decisions;
        int spare = match.Limits.Now.SpareDecisions;
        Assert.True(sent > 500, $"{sent}");
        // Each cheat may add 4 * spare + taken entries. With 100 taken and 10 spare the log may
        // hold from 100 to 100 + 2 * 140 + 10 = 390.
        Assert.InRange(logged, taken, taken + cheats.Length * (4 * spare + taken) + spare);
        string met = match.Limits.Describe()!;
        Assert.All(cheats, cheat => Assert.Contains(cheat, met));
        Assert.DoesNotContain("user0", met);
        Assert.DoesNotContain("user2", met);
    }

    static bool Say(TableClient cheat, Random random)
    {
        string player = random.GetItems(["1", "2", "3", "4", cheat.Room.MyPlayerId], 1)[0];
        // From three entries back to three ahead, so some decisions come too late and others too
        // early.
        int index = (cheat.Match?.History.Length ?? 0) + random.Next(-3, 4);
        TurnDecision decision = random.Next(2) == 0 ? new ThrowDiceTurnDecision([], 0) : new BuyCityTurnDecision(random.Next(9), 0);
        var entry = new SerializablePlayerDecisionContainer(index, player, decision, SeedByRoomIdCalculator.Calculate(RoomMatch.RoomName));
        return cheat.Messages.SendEvent(MessageCode.PlayerDecision, PhotonSerializer.Serialize(entry), EventReceivers.All);
    }
}
