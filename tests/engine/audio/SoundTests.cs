/*
 * Checks that recipes in text files become sound: in tune, in time, kept on disk and varied where
 * asked. Make writes the recipe to test.sound and builds a world over the folder, and Hear renders
 * a clip, mixes it for its whole length and returns the left channel. Given a data folder, the
 * world keeps finished sound in "sounds" there, which later worlds reuse. The last test looks at
 * the game's own content instead.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Engine;

public sealed class SoundTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>What a clip sounds like on the left, at the rate of the speaker.</summary>
    static float[] Hear(World world, AudioClip clip)
    {
        // Finishes the sound first, so that the mixing below doesn't begin before it is ready.
        clip.Render();
        var source = new SceneObject(world, "speaker").Add<AudioSource>();
        source.Clip = clip;
        source.Play();
        var frames = new float[(int)(clip.Length * Audio.Rate) * 2];
        world.Audio.Mix(frames);
        // Takes the source out of the world, or it could be mixed into what is heard next.
        source.Object.Destroy();
        return frames.Where((_, i) => i % 2 == 0).ToArray();
    }

    /// <summary>
    /// Overwrites the recipe of an earlier call, so a world must load its clip before the next
    /// recipe is written.
    /// </summary>
    World Make(string recipe, string? data = null)
    {
        File.WriteAllText(Path.Combine(_folder, "test.sound"), recipe);
        return new World(new WorldOptions { ContentFolder = _folder, DataFolder = data });
    }

    [Theory]
    [InlineData("sine", "A4", 440)]
    [InlineData("triangle", "Bb3", 233.08)]
    [InlineData("saw", "C5", 523.25)]
    [InlineData("pluck decay 3", "F#3", 185)]
    [InlineData("pluck decay 3 bright 1", "A5", 880)]
    public void Instruments_are_in_tune(string tone, string pitch, double hz)
    {
        using var world = Make($"instrument test\n{tone}\n0 test {pitch} 1");
        // Leaves out the first tenth of a second, where the start of the note would disturb the
        // comparison.
        var heard = Hear(world, world.Assets.Load<AudioClip>("test")!).AsSpan(4800, 24000).ToArray();
        // The shift at which the sound looks most like itself is a whole number of swings.
        int swings = (int)(hz / 10);
        // Tries shifts of about a tenth of a second, up to 1 percent to either side. For 440 that
        // is 44 swings, long enough that rounding to whole samples hardly matters.
        var shifts = Enumerable.Range(0, 200).Select(i => swings * Audio.Rate / hz * (1 + (i - 100) * .0001)).ToArray();
        // Multiplies 12000 samples with those one shift later; the sum is largest when the swings
        // lie on each other. The shift stays far below the other 12000 samples, so the index can't
        // run over.
        double Likeness(double shift) => heard.Take(12000).Select((sample, i) => sample * (double)heard[i + (int)Math.Round(shift)]).Sum();
        double best = shifts.MaxBy(Likeness);
        // Allows .3 percent, a small part of the 6 percent between neighbouring notes.
        Assert.InRange(swings * Audio.Rate / best / hz, .997, 1.003);
    }

    [Fact]
    public void A_recipe_is_played_in_time_and_kept_for_the_next_start()
    {
        const string Recipe = """
            instrument click      # short and plain
            sine decay .05
            tempo 120
            level -6
            low = A4 . A4+E5
            part click 1 0 1
            | low A5 -
            6 click A4 1
            """;
        using var world = Make(Recipe, data: _folder);
        var clip = world.Assets.Load<AudioClip>("test")!;
        var heard = Hear(world, clip);
        var loud = heard.Chunk(4800).Index().Where(tenth => tenth.Item.Max() > .05f).Select(tenth => tenth.Index);
        // At tempo 120 a beat lasts .5 seconds, or five tenths. The pattern sounds on beats 0 and
        // 2, A5 follows on beat 3 and the single note on beat 6. The short decay lets a note die
        // within its own tenth.
        Assert.Equal([0, 10, 15, 30], loud);
        // -6 decibels is about half of full height.
        Assert.Equal(.5f, heard.Max(Math.Abs), 1);
        // Beginning and ending at 0 keeps the clip from clicking.
        Assert.Equal((0, 0), (heard[0], heard[^1]));
        string kept = Assert.Single(Directory.GetFiles(Path.Combine(_folder, "sounds")));
        using var later = new World(new WorldOptions { ContentFolder = _folder, DataFolder = _folder });
        // The kept sound must be the same to the last sample.
        Assert.Equal(heard, Hear(later, later.Assets.Load<AudioClip>("test")!));
        using var changed = Make(Recipe + "\n7 click A4 1", data: _folder);
        changed.Assets.Load<AudioClip>("test")!.Render();
        // A changed recipe gets a file of another name, and the outdated one is gone, as there is
        // still only one.
        Assert.NotEqual(kept, Assert.Single(Directory.GetFiles(Path.Combine(_folder, "sounds"))));
    }

    [Fact]
    public void What_can_t_be_kept_is_heard_all_the_same()
    {
        using var world = Make("instrument test\nsine\n0 test A4", data: _folder);
        // A file where the folder should be makes keeping impossible, which must not cost the
        // sound itself.
        File.WriteAllText(Path.Combine(_folder, "sounds"), "no folder");
        Assert.True(Hear(world, world.Assets.Load<AudioClip>("test")!).Max() > .5f);
    }

    /// <summary>
    /// Lines count from 1. A recipe without a single note is a fault as well, but has no line to
    /// name.
    /// </summary>
    [Theory]
    [InlineData("instrument test\nsine\n0 test H4", "line 3")]
    [InlineData("instrument test\nsine wobble 3\n0 test A4", "line 2")]
    [InlineData("0 nobody A4", "line 1")]
    [InlineData("level -3", "no note")]
    public void A_broken_recipe_is_logged_by_its_line(string recipe, string told)
    {
        using var world = Make(recipe);
        var log = new List<string>();
        world.Log.Written += line => log.Add(line.Message);
        Assert.Null(world.Assets.Load<AudioClip>("test"));
        Assert.Contains(told, log[0]);
    }

    [Fact]
    public void What_is_heard_often_never_sounds_the_same_twice_running()
    {
        // Asks for three forms of the same sound.
        using var world = Make("instrument test\nsine decay .2\nforms 3 .5\n0 test A4\n.1 test E5", data: _folder);
        var clip = world.Assets.Load<AudioClip>("test")!;
        var heard = Enumerable
            .Range(0, 6)
            .Select(_ =>
            {
                var sound = Hear(world, clip);
                // One form may ring a moment longer than another.
                world.Audio.Mix(new float[Audio.Rate / 5]);
                return sound;
            })
            .ToArray();
        Assert.All(heard.Zip(heard.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
        // The forms come round in a fixed order, so the fourth to sixth hearing repeat the first
        // three.
        Assert.Equal(heard[..3], heard[3..]);
    }

    [Fact]
    public void The_game_has_short_effects_and_long_music()
    {
        using var world = new World();
        var music = world.Assets.LoadAll<AudioClip>("sounds/music");
        // Another piece of music means another number here.
        Assert.Equal(3, music.Count);
        Assert.All(music, piece => Assert.InRange(piece.Length, 60, 120));
        // Loading "sounds" takes in the music below it, which is left out again because both calls
        // give the same shared clips.
        Assert.All(world.Assets.LoadAll<AudioClip>("sounds").Except(music), effect => Assert.InRange(effect.Length, .03f, 11));
    }
}
