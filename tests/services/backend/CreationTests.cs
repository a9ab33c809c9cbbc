/*
 * Follows what players create from draft to publication and deletion, and finds the limits on what
 * one player may keep. Draft uploads a file and names it in a new draft, Make stores that as a
 * creation, and Read fetches the file, with null for a refusal. The first test compares what the
 * maker and another player can see at each step. The second uploads and creates until the backend
 * refuses, and moves the clock on so that files that no draft names stop counting.
 */
using System.Text;

namespace Mercavia.Services.Tests;

/// <summary>What players make and keep at the backend.</summary>
public abstract class CreationTests(string store) : BackendTest(store)
{
    [Fact]
    public async Task Drafts_are_their_maker_s_and_what_is_published_everybody_s()
    {
        var (maker, other) = (await SignIn("Maker"), await SignIn("Other"));
        var first = await Make(maker, "Lagoon Bay", "one");
        Clock.Now += TimeSpan.FromDays(1);
        // Replaces the content under the same id. The creation date stays and the modification
        // date follows the clock, which was moved a day to tell them apart.
        var second = await maker.Client.Ask(new UpdateDraft(first.Id, await Draft(maker, "Lagoon Bay", "two")));
        Assert.Equal((first.Id, first.Created, Clock.Now.UtcDateTime), (second.Id, second.Created, second.Modified));
        Assert.Equal([second.Id], (await maker.Client.Ask(new GetOwnCreations())).Select(each => each.Id));
        // The earlier file went with the earlier draft.
        Assert.Null(await Read(maker, first));
        Assert.Equal("two", await Read(maker, second));

        // Another machine that still knows the first one replaces nothing.
        Assert.Equal(
            BackendErrorCode.Outdated,
            await maker.Client.Error(new UpdateDraft(first.Id, await Draft(maker, "Lagoon Bay", "old"), first.Content.Files[0]))
        );

        Assert.Empty(await other.Client.Ask(new GetOwnCreations()));
        Assert.Null((await other.Client.Ask(new GetCreation(first.Id))).Creation);
        Assert.Null(await Read(other, second));
        Assert.NotNull(await other.Client.Error(new UpdateDraft(first.Id, await Draft(other, "Mine", "x"))));
        // Knowing the file isn't enough either: a draft of his own can't name what the maker
        // uploaded.
        Assert.NotNull(await other.Client.Error(new CreateDraft(second.Content)));
        Assert.NotNull(await other.Client.Error(new PublishDraft(first.Id)));
        Assert.NotNull(await other.Client.Error(new DeleteCreation(first.Id)));

        await maker.Client.Ask(new PublishDraft(first.Id));
        // The published version and the newer draft share one id. The other player still gets the
        // title and file of the published one, while the maker gets "Secret Bay".
        var third = await maker.Client.Ask(new UpdateDraft(first.Id, await Draft(maker, "Secret Bay", "three")));
        var seen = (await other.Client.Ask(new GetCreation(first.Id))).Creation!;
        Assert.Equal(("Lagoon Bay", "two"), (seen.Content.Title, await Read(other, seen)));
        Assert.Null(await Read(other, third));
        Assert.Equal("Secret Bay", (await maker.Client.Ask(new GetCreation(first.Id))).Creation!.Content.Title);

        // Ends the published version together with the draft, so its file can't be read any more.
        await maker.Client.Ask(new DeleteCreation(first.Id));
        Assert.Null((await other.Client.Ask(new GetCreation(first.Id))).Creation);
        Assert.Null(await Read(other, seen));
    }

    [Fact]
    public async Task What_a_player_keeps_has_an_end()
    {
        var player = await SignIn("Collector");
        // Too large for a single file. The 400,000 bytes used next are accepted.
        Assert.Equal(BackendErrorCode.InvalidRequest, await player.Client.Error(new UploadFile(new byte[700_000])));
        var large = new byte[400_000];
        BackendErrorCode? error = null;
        int files = 0;
        // The counter also rises for the refused upload, so 21 means 20 accepted files, or
        // 8,000,000 bytes.
        for (; files < 100 && error == null; files++)
            error = await player.Client.Error(new UploadFile(large));
        Assert.Equal((BackendErrorCode.TooMany, 21), (error, files));
        // Nobody has named them.
        Clock.Now += TimeSpan.FromHours(2);
        // Empty files take no space, so this finds the limit on their number: 300 accepted and the
        // next refused. It would come sooner if the 20 earlier ones still counted.
        for (error = null, files = 0; files < 400 && error == null; files++)
            error = await player.Client.Error(new UploadFile([]));
        Assert.Equal((BackendErrorCode.TooMany, 301), (error, files));
        Clock.Now += TimeSpan.FromHours(2);
        player = await SignIn("Collector");
        var board = await Make(player, "One", "x");
        // Starts at 1 for the board made above. Before each call the counter equals the drafts
        // kept, so the refusal at 50 leaves it at 51.
        for (error = null, files = 1; files < 100 && error == null; files++)
            error = await player.Client.Error(new CreateDraft(await Draft(player, $"{files}", "x")));
        Assert.Equal((BackendErrorCode.TooMany, 51), (error, files));
        Assert.NotNull(await player.Client.Error(new UpdateDraft(board.Id, board.Content with { Title = new string('x', 1000) })));
        Assert.NotNull(await player.Client.Error(new UpdateDraft(board.Id, board.Content with { Files = [] })));
        // The refused updates must have left the draft and its file as they were.
        Assert.Equal("x", await Read(player, board));
    }

    static async Task<Creation> Make(TestPlayer player, string title, string text) =>
        await player.Client.Ask(new CreateDraft(await Draft(player, title, text)));

    /// <summary>
    /// The upload comes first because the draft has to name the file that it returns. It stays
    /// behind even when the draft is refused afterwards.
    /// </summary>
    static async Task<CreationDraft> Draft(TestPlayer player, string title, string text) =>
        new(title, "", "Map", [], [await player.Client.Ask(new UploadFile(Encoding.UTF8.GetBytes(text)))]);

    /// <summary>Null when the player can't.</summary>
    static async Task<string?> Read(TestPlayer player, Creation creation) =>
        await player.Client.Send(new DownloadFile(creation.Content.Files[0]), TestContext.Current.CancellationToken)
            is { IsSuccess: true } file
            ? Encoding.UTF8.GetString(file.Value)
            : null;
}

public sealed class CreationsOnSqlite() : CreationTests(Sqlite);

public sealed class CreationsOnPostgres() : CreationTests(Postgres);
