/*
 * Plants a record of a lost two-against-two game in a player's "RecentGames", lets him play alone
 * and lose his line for 100 seconds, and checks that the dialog he then gets speaks of the table
 * he has just lost, not of the planted game.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Tests.Lobbies;

public sealed class OldNewsTests : LobbyTests
{
    /// <summary>
    /// Runs before the first instance is made, so "oldNews.write" is registered by the time the
    /// test calls it by that name.
    /// </summary>
    static OldNewsTests() => CloudFunctions.Register(typeof(OldNewsTests));

    /// <summary>As the service notes it of somebody who was ruined at "Two against two", and went, before his partner lost.</summary>
    [CloudFunction("oldNews.write")]
    static void Write(BackendCall call) =>
        call.Data.WriteState(
            call.PlayerId,
            "RecentGames",
            new List<RecentGame>
            {
                new(
                    "12345678-0000-1234-5678-00",
                    1,
                    2,
                    new RecentGameInfo(null, new RecentGameBet("ch", 1000), [call.PlayerId]),
                    null,
                    "lose",
                    -1000,
                    null,
                    false
                ),
            }
        );

    protected override bool IsOfThisTest(Guest guest, Selectable control) => false;

    [Fact]
    public void Who_loses_his_seat_at_a_table_reads_of_that_table()
    {
        Invite(1);
        var bob = Guests[0];
        bool isWritten = false;
        bob.World.Do(() => bob.Game.GameService.ExecuteCloudScript(new CloudScript("oldNews.write").OnSuccess(() => isWritten = true)));
        Assert.True(WaitFor(() => isWritten, 60));
        PlaySolo(bob);
        Wait(5);
        Cut(bob);
        Wait(100);
        Mend();
        Wait(10);
        // Takes the last description, since earlier dialogs may have left lines of their own. News
        // of the planted game, had it come up last, would stand here instead.
        Assert.Contains("reconnect_txt_table_closed", bob.Lines.Last(line => line.Contains("description: ")));
    }
}
