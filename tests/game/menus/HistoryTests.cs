/*
 * Checks how the balance history window words movements of money and items. A cloud function
 * registered by the test makes those movements on the backend; the client calls it, waits for its
 * success and then opens the window, so the entries exist before the rows are read from the scene.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Menus;

public sealed class HistoryTests
{
    const string Dice = "dice_04_01";

    static HistoryTests() => CloudFunctions.Register(typeof(HistoryTests));

    [CloudFunction("test.unpack")]
    static void Unpack(BackendCall call)
    {
        // The stake comes off the welcome gift, 5 000 − 500 = 4 500, which is the balance expected
        // in the newer row.
        call.Pay("ch", 500, "bet");
        call.Grant(new Dictionary<string, int> { [Dice] = 1 }, "letter of the harbour master");
        call.Inventory.Take(call.PlayerId, Dice, 1, "activated");
    }

    [Fact]
    public void Each_line_says_what_happened()
    {
        using var backend = new BackendService();
        using var run = new GameRun(new InProcessConnection(backend));
        run.Until(() => run.IsReady);
        bool isDone = false;
        run.World.Do(() => run.Services.GameService.ExecuteCloudScript(new CloudScript("test.unpack").OnSuccess(() => isDone = true)));
        run.Until(() => isDone);
        run.World.Do(() => run.Services.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndBalanceHistory));
        // Leaves out the first two texts of a row and joins the rest with blanks.
        string[] Rows<T>()
            where T : Component =>
            [
                .. run
                    .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<T>())
                    .Select(row => string.Join(" ", row.Object.GetAllInChildren<Engine.Text>().Skip(2).Select(text => text.Content))),
            ];
        run.Until(() => Rows<UICurrencyBalanceHistoryEntryView>().Length > 0);
        Assert.Equal(["Stake −500 4 500", "Welcome gift +5 000 5 000"], Rows<UICurrencyBalanceHistoryEntryView>().Take(2));
        run.World.Do(() => run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Tabs>()).Last().Selected = 2);
        run.Until(() => Rows<UIItemBalanceHistoryEntryView>().Length > 1);
        // The newest entry comes first: taking the item away shows as "Unpacked" above the grant
        // from the mailbox.
        Assert.Equal(["Unpacked", "Mailbox"], Rows<UIItemBalanceHistoryEntryView>().Take(2).Select(row => row.Split(' ')[^1]));
    }
}
