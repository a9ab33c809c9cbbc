/*
 * Checks what becomes of a SQLite store between one run of the server and the next: damage, file
 * rights and files of older or newer versions. SignIn stands for a whole run, as it opens a
 * service on the file, signs Ann in and closes it again. The tests change the file between runs,
 * directly or with Execute, and then look at Ann's account, its Mishap or the files in the folder.
 */
using Microsoft.Data.Sqlite;

namespace Mercavia.Services.Tests;

public sealed class StoreFileTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("mercavia-").FullName;

    string Store => Path.Combine(_folder, "backend.db");

    [Theory]
    [InlineData("torn")]
    [InlineData("foreign")]
    [InlineData("empty")]
    [InlineData("gone")]
    [InlineData("rotten")]
    public async Task A_damaged_file_gives_way_to_its_copy_and_the_player_is_told(string damage)
    {
        var (first, before) = await SignIn();
        Assert.Null(before.Mishap);
        switch (damage)
        {
            case "torn":
                var bytes = File.ReadAllBytes(Store);
                // Leaves the first 4096 bytes alone and overwrites half the file's length after
                // them, so the file still begins like a database. It must be at least 8192 bytes
                // long, or Fill throws.
                Array.Fill(bytes, (byte)7, 4096, bytes.Length / 2);
                File.WriteAllBytes(Store, bytes);
                break;
            case "foreign":
                File.WriteAllText(Store, string.Concat(Enumerable.Repeat("not a database ", 500)));
                break;
            case "empty":
                File.WriteAllText(Store, "");
                break;
            case "rotten":
                // The disk's own fault: nobody has written since the file was closed.
                var time = File.GetLastWriteTimeUtc(Store);
                using (var file = File.OpenWrite(Store))
                    file.Write(new byte[100]);
                // With the old time put back, the file looks untouched since it was closed, so the
                // damage has to be found in its content.
                File.SetLastWriteTimeUtc(Store, time);
                break;
            default:
                File.Delete(Store);
                break;
        }

        var (second, after) = await SignIn();
        // The same id and no new account: she was found in the copy, which the first run must have
        // left.
        Assert.Equal((first, false), (second, after.IsNew));
        Assert.NotNull(after.Mishap?.Copied);
        Assert.Null((await SignIn()).Account.Mishap); // once
        // A damaged file is kept under another name; one that is gone leaves nothing to keep.
        Assert.Equal(damage == "gone" ? 0 : 1, Directory.GetFiles(_folder, "*.damaged-*").Length);
    }

    [Fact]
    public async Task Only_the_server_s_own_user_reads_the_file_and_its_copy()
    {
        if (OperatingSystem.IsWindows())
            return;
        await SignIn();
        // As an earlier version left them.
        foreach (string file in Directory.GetFiles(_folder))
            File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.OtherRead);
        await SignIn();
        foreach (string file in Directory.GetFiles(_folder))
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }

    [Fact]
    public async Task Without_a_copy_a_new_file_begins_and_the_old_one_stays_aside()
    {
        File.WriteAllText(Store, string.Concat(Enumerable.Repeat("not a database ", 500)));
        var (_, account) = await SignIn();
        // Mishap is there but Copied is null: she learns that something happened to the store and
        // that no copy took its place.
        Assert.True(account is { IsNew: true, Mishap.Copied: null } && account.Mishap != null);
        Assert.StartsWith("not a database", File.ReadAllText(Directory.GetFiles(_folder, "*.damaged-*").Single()));
    }

    [Fact]
    public async Task A_file_of_the_first_version_keeps_its_players_and_their_money()
    {
        // The old table holds the hash of the secret in hex, not the secret, so the sign-in below
        // finds ANN only if Secret.Hash gives the same as what is stored.
        var secret = Convert.ToHexString(Secret.Hash("a long secret of Ann"));
        Execute(
            $"""
            create table account (
                id text primary key, entity text not null unique, name text, avatar text, language text,
                session blob, data_version integer not null default 0, created integer not null) strict;
            create table identity (
                kind text, key text, account text not null references account on delete cascade, primary key (kind, key)) strict;
            create table sign_in_code (hash blob primary key, user text not null, expires integer not null) strict;
            create table balance (
                account text references account on delete cascade, currency text, amount integer not null check (amount >= 0),
                primary key (account, currency)) strict;
            insert into account (id, entity, created) values ('ANN', 'ENTITY', 1);
            insert into identity values ('custom', '{secret}', 'ANN');
            insert into balance values ('ANN', 'ch', 1234);
            """
        );
        using (var service = new BackendService(Store))
        {
            var client = new BackendClient(new InProcessConnection(service));
            Assert.Equal("ANN", (await client.Ask(new SignInWithCustomId("a long secret of Ann", false))).PlayerId);
            Assert.Equal(1234, (await client.Ask(new GetInventory())).Balances["ch"]);
            Assert.Empty(service.FindWrongBalances());
        }

        // The opening above has brought the file up to date and made the table step. A name there
        // that this server doesn't know marks a file from a later version, which it must refuse to
        // open.
        Execute("insert into step values ('999-tomorrow')");
        Assert.Throws<OutgrownException>(() => new BackendService(Store));
    }

    async Task<(string Id, SignedIn Account)> SignIn()
    {
        using var service = new BackendService(Store);
        var account = await new BackendClient(new InProcessConnection(service)).Ask(new SignInWithCustomId("a long secret of Ann", true));
        return (account.PlayerId, account);
    }

    void Execute(string sql)
    {
        // A pooled connection would keep the file open after Dispose.
        using var connection = new SqliteConnection($"Data Source={Store};Pooling=false");
        connection.Open();
        using var command = new SqliteCommand(sql, connection);
        command.ExecuteNonQuery();
    }

    public void Dispose() => Directory.Delete(_folder, true);
}
