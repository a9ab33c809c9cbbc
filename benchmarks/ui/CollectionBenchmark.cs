/*
 * Times the frames of a window's first opening, its second opening and a roll through its content,
 * in a game whose backend runs in the same process. Run first brings a guest to the menu, then has
 * OwnAll hand out the pieces through the backend, and goes on when the client has fetched them.
 * After that Open runs twice with a close between, and the roll uses the window that the second
 * one left open.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Benchmarks;

/// <summary>
/// The window with all pawns, in the whole game: opening it for the first time and again, and rolling from one end to the other. The player
/// has every piece of the game, and another one of each that he hasn't unpacked.
/// </summary>
sealed class CollectionBenchmark : IBenchmark
{
    const int Frames = 600;
    const LogicAtomWindowLobby Window = LogicAtomWindowLobby.WndChooseCharacter;

    [CloudFunction("benchmark.ownAll")]
    static int OwnAll(BackendCall call, string _)
    {
        // Every piece goes out twice: granted once as an item, and listed once under
        // ActivatedItems. So 40 pieces return 80, the number that the caller reports as owned.
        string[] all = [.. Catalogue.Items.Select(item => item.ItemId).Where(SparePieces.IsPiece)];
        call.Grant(all.ToDictionary(id => id, _ => 1), "found");
        call.Data.Write(call.PlayerId, UserDataStore.ReadOnly, "ActivatedItems", BackendJson.Write(all));
        return 2 * all.Length;
    }

    public object Run(string[] args)
    {
        // Makes benchmark.ownAll known by its name before the script call below asks for it.
        CloudFunctions.Register(typeof(CollectionBenchmark));
        using var backend = new BackendService();
        using var stage = new Stage(1920, 1080);
        stage.World.Log.HasInfo = false;
        Entry.Setup(
            stage.World,
            new Launch(new BackendClient(new InProcessConnection(backend)), new InMemoryRooms(stage.World.Time)) { Greets = false }
        );
        var guest = new Guest(stage.World);
        while (!guest.IsInMenu)
            stage.Frame();
        // Zero means that the pieces haven't arrived. It changes when the updated data is there,
        // not when the function answers, so the window can't open on an old inventory. The loop
        // below draws frames until then.
        int owned = 0;
        stage.World.Do(() =>
            guest.Game.GameService.ExecuteCloudScript(
                new CloudScript<string, int>("benchmark.ownAll")
                    .WithPayload("")
                    .OnSuccess(pieces =>
                        guest
                            .Game.ItemPlatformAggregator.UsingPlatforms(InventoryHelper.AllPlatforms)
                            .RequestUpdatedData(() => owned = pieces)
                    )
            )
        );
        while (owned == 0)
            stage.Frame();
        var first = Open();
        stage.World.Do(() => guest.Game.LobbyUIManager.CloseWindow(Window));
        stage.Frame();
        var again = Open();
        stage.World.Do(() =>
        {
            var scroll = stage.World.Scenes.Top.Select(root => root.GetInChildren<CollectionGrid>()).OfType<CollectionGrid>().First();
            var content = scroll.Object.GetInChildren<DynamicScrollRect>()!.Content!;
            // Stops where the last 780 units of the content are in view: a content 3000 high
            // slides to 2220. 600 / 60 gives ten seconds, the length of the measured frames at 60
            // a second.
            content.SlideTo(new(0, content.Height - 780), Frames / 60f).By(Eases.Linear);
        });
        var roll = new FrameTimes();
        for (int i = 0; i < Frames; i++)
            roll.Measure(stage.Frame);
        return new
        {
            owned,
            opening = first,
            openingAgain = again,
            rolling = roll.Sum(),
        };

        object Open()
        {
            var times = new FrameTimes();
            // The call that shows the window is a sample of its own, followed by 60 frames in
            // which the rest of the work may fall.
            stage.World.Do(() => times.Measure(() => guest.Game.LobbyUIManager.ShowWindow(Window)));
            for (int i = 0; i < 60; i++)
                times.Measure(stage.Frame);
            return times.Sum();
        }
    }
}
