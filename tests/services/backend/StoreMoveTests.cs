/*
 * Moves a SQLite file into the PostgreSQL store of a running service and checks that this is
 * refused while a server has charge of the folder, that Ann keeps her 4999 chips and that the file
 * can't be opened as a store afterwards.
 */
namespace Mercavia.Services.Tests;

public sealed class StoreMoveTests() : BackendTest(BackendTest.Postgres)
{
    [Fact]
    public async Task Players_move_with_what_they_have_and_nobody_plays_on_in_the_file()
    {
        var folder = Directory.CreateTempSubdirectory("mercavia-");
        try
        {
            string file = Path.Combine(folder.FullName, ServerNote.Store);
            using (var old = new BackendService(file))
            {
                old.RunDueWork();
                await (await TestPlayer.SignIn(new InProcessConnection(old), "Ann")).Client.Ask(new SubtractCurrency("ch", 1));
            }
            // Residents are in any store that a server has ever had.
            Service.RunDueWork();
            using (FolderCharge.Take(folder.FullName, "server"))
                Assert.Contains("stop it first", Assert.Throws<IOException>(() => StoreMove.Run(file, Address!)).Message);
            // Ann alone is counted: the residents, which both stores have, are not.
            Assert.Equal(1, StoreMove.Run(file, Address!));
            Assert.Equal(4999, await (await SignIn("Ann")).Balance("ch"));
            Assert.Contains("--store", Assert.Throws<IOException>(() => new BackendService(file)).Message);
        }
        finally
        {
            folder.Delete(true);
        }
    }
}
