using Mercavia.Gallery;

namespace Mercavia.Tests.Windows;

public sealed class WindowWalkTests
{
    public static TheoryData<string> Scenes => [.. Show.All.Select(static show => show.Name)];

    [Theory]
    [MemberData(nameof(Scenes))]
    public void Pads_reach_whatever_a_pointer_could_click(string name)
    {
        var show = Show.All.First(show => show.Name == name);
        using var world = Show.CreateWorld(1280, 720, "en-US");
        show.Open(world);
        // Until everything stands still.
        for (double time = 0; time < show.At[^1]; time += .1)
            world.Step(.1);
        var missed = new PadWalk(world, seed: 1).Visit();
        Assert.True(missed.Count == 0, string.Join("\n", missed));
    }
}
