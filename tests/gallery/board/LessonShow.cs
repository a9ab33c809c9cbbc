using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.Input;
using Mercavia.Tests.Tutorial;

namespace Mercavia.Gallery;

/// <summary>The lesson as a player goes through it, with a stop for each thing to see: one of each thing that he is to press, and of each step that he only watches.</summary>
static class LessonShow
{
    const double Frame = 1 / 30.0;

    /// <summary>Seconds until a picture of something new, when nothing moves any more.</summary>
    const double Rest = 1.1;

    /// <summary>Seconds between pictures while he only watches.</summary>
    const double Glimpse = 1.5;

    /// <param name="hasPad">The player has a gamepad in his hands.</param>
    /// <returns>Names of the stops.</returns>
    public static IEnumerable<string> Play(World world, bool hasPad)
    {
        using var backend = new BackendService();
        var rooms = new InMemoryRooms(world.Time, draw: world.Random.Next);
        Entry.Setup(world, new Launch(new BackendClient(new InProcessConnection(backend)), rooms) { KeepsWindow = true, Greets = false });
        var pupil = new Pupil(world);
        while (pupil.Game.LobbyUIManager?.IsWindowOpened(LogicAtomWindowLobby.WndMainMenu) != true)
            world.Step(Frame);
        var pad = hasPad ? new PadPlayer(world) : null;
        pad?.Press("south");
        world.Do(pupil.Game.TutorialManager.Start);
        var script = world.Assets.Load<TutorialConfig>(TutorialConfig.AssetPath)!;
        var (step, count, since, begun) = (pupil.Step, 0, 0.0, 0.0);
        for (double time = 0; pupil.Game.TutorialManager.IsTutorialInProgress; time += Frame)
        {
            world.Step(Frame);
            if (pupil.Step != step)
                (step, count, since, begun) = (pupil.Step, 0, time, time);
            if (step == null)
                continue;
            if (pupil.Target is not { } target)
            {
                since = time;
                if (time > begun + Rest / 2 + count * Glimpse)
                    yield return Name();
                continue;
            }
            if (time < since + Rest)
                continue;
            yield return Name();
            // Cells blink in turn.
            for (int i = 1; i < script.Steps.First(each => each.Id == step).Groups.Length; i++)
            {
                for (double end = time + 2.4; time < end; time += Frame)
                    world.Step(Frame);
                yield return Name();
            }
            if (pad == null)
                pupil.Click(target);
            else
                pad.Press("south");
            since = time;
        }

        string Name() => $"{step:000}-{++count}";
    }
}
