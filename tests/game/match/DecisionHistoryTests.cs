/*
 * Checks that a history loaded from elsewhere and decisions received as messages join into one
 * sequence without gaps or repeats. The test wires the room, messaging, validator and receiver by
 * hand on an in-memory room, delivers decisions 5 to 9 as messages, loads the first ones as
 * history, and then asks for decisions until none is left.
 */
using Mercavia.Services;

namespace Mercavia.Tests.Match;

public class DecisionHistoryTests
{
    /// <summary>The history ends before, amid or with what this client has heard itself, from the fifth decision on.</summary>
    [Theory, InlineData(5), InlineData(7), InlineData(10)]
    public void A_history_and_what_has_arrived_make_one(int length)
    {
        using var match = new TestMatch().Build();
        var game = match.Game;
        game.Do(() =>
        {
            using var client = new InMemoryRooms().CreateClient("ANN");
            client.ConnectedToMaster += () => client.CreateRoom("room", "", new RoomOptions(4, new Dictionary<string, object?>(), []));
            client.Connect("eu", "1");
            // The room is there only after the client has been pumped, and what is built next
            // works on it.
            while (client.Room == null)
                client.Pump();
            var messages = new GameplayMessaging(client, game.World.Log);
            using var room = new RoomSettings(client, messages, 4, game.World.Log);
            // The seat's Id must match the "1" in the containers, which names who decided.
            room.RoomPlayersSettings.SetPlayerProperties(0, new RoomPlayerInfo { Id = "1" });
            var history = new ModelModificationHistory();
            var validator = new DecisionsValidator(game.Context, room, history, seed: 48);
            using var decisions = new PlayerDecisionReceiver(game.Context, room, messages, validator, history);

            SerializablePlayerDecisionContainer[] all =
            [
                .. Enumerable
                    .Range(0, 10)
                    .Select(i => new SerializablePlayerDecisionContainer(i, "1", new BuyHotelTurnDecision(true, i), 48)),
            ];
            foreach (var entry in all[5..])
                messages.SendEvent(MessageCode.PlayerDecision, PhotonSerializer.Serialize(entry), EventReceivers.All);
            client.Pump();
            // Messages are pumped in before the history is loaded. With length 5 the two just
            // meet, with 7 decisions 5 and 6 come twice, and with 10 all five messages are
            // repeats.
            decisions.Load(all[..length].GetModelModifications());
            var player = new Player(room, 0, 0);
            var config = new StartCellTurnConfig(match.Board, player, match.Board.Map.GetAllCells()[0]);
            int depth = 0;
            void Ask() => decisions.Await(new DecisionRequest(player, typeof(BuyHotelTurnDecision), config, _ =>
                    {
                        // A long match would break the stack.
                        Assert.Equal(1, ++depth);
                        Ask();
                        depth--;
                    }));
            Ask();
            Assert.Equal(Enumerable.Range(0, 10), history.ModelModifications.Select(entry => entry.Index));
            // Adding the same entries one by one to an empty history must give the same hash, so
            // the way they arrived leaves no trace.
            var other = new ModelModificationHistory();
            Assert.All(history.ModelModifications, entry => Assert.True(other.AddModification(entry)));
            Assert.Equal(other.GetHash(), history.GetHash());
        });
    }
}
