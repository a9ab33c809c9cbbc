/*
 * Answers the client's requests with far more than a mailbox should show and checks that lists and
 * texts are cut down. The function given to BackendLine picks requests by name or body and forges
 * their replies; for others it returns null and the backend serves them.
 */
using System.Text.Json.Nodes;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Menus;

public class MailboxTests
{
    /// <summary>
    /// The payload is serialized three times, as the client unpacks it layer by layer: into
    /// PayloadJson, into the FunctionReply, and under Value.
    /// </summary>
    static string Reply(object payload)
    {
        var response = new CloudScriptResponse(PayloadJson: BackendJson.Write(payload));
        return BackendJson.Write(new { Value = new FunctionReply(BackendJson.Write(response)) });
    }

    [Fact]
    public void A_server_that_sends_without_end_fills_one_mailbox()
    {
        Mail[] letters = [.. Enumerable.Range(0, 300).Select(i => new Mail("Hello", new string('W', 9000), Id: $"{i}", IsRead: true))];
        // Sixteen hex digits keep the ids distinct and equally long.
        string[] people = [.. Enumerable.Range(0, 300).Select(i => $"{i:X16}")];
        using var backend = new BackendService();
        using var run = new GameRun(new BackendLine(backend, (name, body) => body.Contains("\"getMails\"")
                    ? Reply(new MailboxContents(letters, 100))
                : body.Contains("\"getPlayerFriendsSettings\"") ? Reply(new FriendsSettings(true, people, false, 0, 100))
                : name == "GetProfile"
                    ? BackendJson.Write(new { Value = new Profile($"{JsonNode.Parse(body)!["PlayerId"]}", "Somebody", null) })
                : null));
        run.Until(() => run.IsReady && run.Services.MailboxManager.MessagesList.Count > 0);
        run.World.Do(() => run.Services.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndNotifications));
        IEnumerable<T> All<T>()
            where T : Component => run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<T>());
        run.Until(() => All<NotificationFriendActionItemView>().Any());
        Assert.Equal((100, 100), (All<NotificationItemView>().Count(), All<NotificationFriendActionItemView>().Count()));
        // The lower bound fails if no long letter is on screen, the upper one if its 9000
        // characters come through uncut.
        Assert.InRange(All<Engine.Text>().Max(text => text.Content.Length), 500, 2000);
    }
}
