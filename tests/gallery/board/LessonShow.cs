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

    /// <param name="pad">Whose gamepad the player has in his hands; null for none.</param>
    /// <param name="hasFingers">He taps.</param>
    /// <returns>Names of the stops.</returns>
    public static IEnumerable<string> Play(World world, GamepadMake? pad = null, bool hasFingers = false)
    {
        using var backend = new BackendService();
        var rooms = new InMemoryRooms(world.Time, draw: world.Random.Next);
        Entry.Setup(world, new Launch(new BackendClient(new InProcessConnection(backend)), rooms) { KeepsWindow = true, Greets = false });
        var pupil = new Pupil(world);
        while (pupil.Game.LobbyUIManager?.IsWindowOpened(LogicAtomWindowLobby.WndMainMenu) != true)
            world.Step(Frame);
        var padded = pad is { } make ? new PadPlayer(world, make: make) : null;
        padded?.Press("south");
        if (hasFingers)
            pupil.Tap(default);
        world.Do(pupil.Game.TutorialManager.Start);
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
            if (padded != null)
                padded.Press("south");
            else if (hasFingers)
                pupil.Tap(target);
            else
                pupil.Click(target);
            since = time;
        }

        string Name() => $"{step:000}-{++count}";
    }
}
