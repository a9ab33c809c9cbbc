/*
 * Checks how many particles are alive by stepping a world by hand, so that the counts follow from
 * rate, life and the seconds stepped.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Tests.Engine;

public sealed class ParticlesTests
{
    [Fact]
    public void Stopping_lets_the_live_ones_run_out()
    {
        using var world = new World(new WorldOptions { Seed = 3 });
        var sparks = new SceneObject(world, "sparks").Add<Particles>();
        sparks.Sprite = Sprite.Drawn("dot", 10, 10, canvas => canvas.DrawColor(SKColors.White));
        sparks.Rate = 50;
        sparks.Life = 1;
        void Live(double seconds)
        {
            for (int i = 0; i < seconds * 50; i++)
                world.Step(.02);
        }
        Live(3);
        // Fifty a second that live for one second make about 50 at a time; half a second after
        // Stop about 25 are left.
        Assert.InRange(sparks.Count, 48, 52);
        int objects = sparks.Object.Children.Count;
        sparks.Stop();
        Live(.5);
        Assert.InRange(sparks.Count, 20, 30);
        Live(.6);
        Assert.Equal(0, sparks.Count);
        sparks.Emit(SKColors.Red, 2);
        Assert.Equal(1, sparks.Count);
        // The new particle needs no new object, so the number of children stays the same.
        Assert.Equal(objects, sparks.Object.Children.Count);
        sparks.Object.Active = false;
        Assert.Equal(0, sparks.Count);
    }

    [Fact]
    public void After_a_long_sleep_there_are_no_more_than_before()
    {
        using var world = new World(new WorldOptions { Seed = 3 });
        var snow = new SceneObject(world, "snow").Add<Particles>();
        snow.Sprite = Sprite.Drawn("dot", 10, 10, canvas => canvas.DrawColor(SKColors.White));
        snow.Life = 2;
        world.Step(.02);
        // The hour passes in a single step and must not bring an hour's worth of particles.
        world.Step(3600);
        Assert.InRange(snow.Object.Children.Count, 1, 21);
    }
}
