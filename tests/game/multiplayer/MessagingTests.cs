/*
 * Checks how GameplayMessaging delivers events, with one client in an in-memory room who hears his
 * own messages because they go to All. The local Send requires that an event is accepted and then
 * pumps the client, so its listeners have run before the next line.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Tests.Multiplayer;

public class MessagingTests
{
    [Fact]
    public void Messages_reach_all_listeners_who_are_there_whatever_one_of_them_does()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            using var client = new InMemoryRooms().CreateClient("ANN");
            // A room can be created once the master is reached, so this waits in the callback;
            // until then SendEvent answers false.
            client.ConnectedToMaster += () => client.CreateRoom("room", "lobby", new RoomOptions(4, new Dictionary<string, object?>(), []));
            client.Connect("eu", "1");
            using var messages = new GameplayMessaging(client, game.World.Log);
            Assert.False(messages.SendEvent(MessageCode.Emoji, "1", EventReceivers.All));
            while (client.Room == null)
                client.Pump();

            var heard = new List<string>();
            // Registered ahead of the listener that records, so its exception would silence that
            // one if it weren't caught and logged.
            messages.Observe(MessageCode.Emoji, _ => throw new InvalidOperationException("a listener's mistake"));
            var once = messages.Observe<string>(MessageCode.Emoji, (sender, text) => heard.Add($"{sender}: {text}"));
            messages.Observe<string[]>(MessageCode.ReturnPlayers, (_, ids) => heard.Add(string.Join('+', ids)));
            void Send(MessageCode code, object? content)
            {
                Assert.True(messages.SendEvent(code, content, EventReceivers.All));
                client.Pump();
            }
            Send(MessageCode.Emoji, "1");
            Send(MessageCode.ReturnPlayers, PhotonSerializer.Serialize<string[]>(["1", "1001"]));
            // A plain string and an unreadable byte each leave a line in the log and don't reach
            // the listener.
            Send(MessageCode.ReturnPlayers, "1");
            Send(MessageCode.ReturnPlayers, new byte[] { 0xC1 });
            once.Dispose();
            Send(MessageCode.Emoji, "1");
            Assert.Equal(["1: 1", "1+1001"], heard);
            Assert.Contains("InvalidOperationException: a listener's mistake", game.Lines);
            Assert.Equal(2, game.Lines.Count(line => line == "Can't read ReturnPlayers from 1"));

            // Release drops the observers, yet a handler added to EventReceived afterwards still
            // hears events, also those without content.
            messages.Release();
            messages.EventReceived += message => heard.Add($"{message.Code}");
            Send(MessageCode.StartPlay, null);
            Assert.Equal(["1: 1", "1+1001", "StartPlay"], heard);
            // The client is player 1; a text that is no number gives false, not an exception.
            Assert.Equal((true, false, false), (messages.IsLocalPlayer("1"), messages.IsLocalPlayer("2"), messages.IsLocalPlayer("me")));
        });
    }
}
