using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Benchmarks;

/// <summary>The window with all dice, in the whole game: opening it for the first time and again, and rolling from one end to the other.</summary>
sealed class CollectionBenchmark : IBenchmark
{
    const int Frames = 600;

    public object Run(string[] args)
    {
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
        var first = Open();
        stage.World.Do(() => guest.Game.LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndChooseDice));
        stage.Frame();
        var again = Open();
        stage.World.Do(() =>
        {
            var scroll = stage.World.Scenes.Top.Select(root => root.GetInChildren<CollectionGrid>()).OfType<CollectionGrid>().First();
            var content = scroll.Object.GetInChildren<DynamicScrollRect>()!.Content!;
            content.SlideTo(new(0, content.Height - 780), Frames / 60f).By(Eases.Linear);
        });
        var roll = new FrameTimes();
        for (int i = 0; i < Frames; i++)
            roll.Measure(stage.Frame);
        return new
        {
            opening = first,
            openingAgain = again,
            rolling = roll.Sum(),
        };

        object Open()
        {
            var times = new FrameTimes();
            stage.World.Do(() => times.Measure(() => guest.Game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndChooseDice)));
            for (int i = 0; i < 60; i++)
                times.Measure(stage.Frame);
            return times.Sum();
        }
    }
}
