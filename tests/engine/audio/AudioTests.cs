/*
 * Checks what the mixer puts out and how long sources play. One source with a flat clip of .5
 * stands in the world, so the samples that Hear returns show directly which gain was applied.
 * Audio.Mix moves the sound on and World.Step carries changed levels and volumes to it; after a
 * change of these a test has to step before it listens.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Engine;

public sealed class AudioTests : IDisposable
{
    readonly World _world = new();
    readonly AudioMixer _mixer;
    readonly AudioSource _source;

    public AudioTests()
    {
        _mixer = _world.Assets.Load<AudioMixer>("sounds/MasterMixer")!;
        // The fixed level of all that isn't speech.
        _mixer.Find("Game")!.Level = 0;
        _source = new SceneObject(_world, "speaker").Add<AudioSource>();
        // A steady half for a second: what comes out is the gain.
        _source.Clip = Flat(.5f, 1);
    }

    public void Dispose() => _world.Dispose();

    static AudioClip Flat(float height, float seconds) => new("flat", Enumerable.Repeat(height, (int)(seconds * 8000)).ToArray(), 8000);

    /// <summary>The last sample after some seconds of mixing; gains have long settled by then.</summary>
    float Hear(double seconds = .05)
    {
        var frames = new float[(int)(seconds * Audio.Rate) * 2];
        _world.Audio.Mix(frames);
        // The two channels lie side by side, and a source in the middle must be equally loud in
        // both.
        Assert.Equal(frames[^2], frames[^1]);
        return frames[^1];
    }

    [Fact]
    public void A_source_plays_as_long_as_its_clip_lasts_heard_or_not()
    {
        _source.Muted = true;
        _source.Play();
        // Game time stands still, yet the clip must end: sound follows the real length of a step.
        _world.Clock.Scale = 0;
        _world.Step(.9);
        Assert.True(_source.Playing);
        _world.Step(.15);
        // After 1.05 seconds the clip of one second is over, though it was muted throughout.
        Assert.False(_source.Playing);
        _source.Loop = true;
        _source.Play();
        _world.Step(60);
        Assert.True(_source.Playing);
        _source.Object.Active = false;
        Assert.False(_source.Playing);
        // A source whose object is inactive ignores Play.
        _source.Play();
        Assert.False(_source.Playing);
    }

    [Fact]
    public void Levels_add_up_from_the_source_to_the_top()
    {
        _source.Group = _mixer.Find("SoundFx");
        _source.Volume = .5f;
        _mixer.Set("CommonVol", 0);
        _source.Play();
        // The clip's .5 times the volume of .5; both groups are at 0 decibels, which changes
        // nothing.
        Assert.Equal(.25f, Hear(), 3);
        _mixer.Set("sfxVol", -6.0206f);
        _mixer.Set("CommonVol", -6.0206f);
        _world.Step(.01);
        // -6.0206 decibels halve the sound, once in the group and once above it: .25 * .5 * .5.
        Assert.Equal(.0625f, Hear(), 3);
        _mixer.Set("musicVol", -80);
        _source.Muted = true;
        _world.Step(.01);
        Assert.Equal(0, Hear());
        _source.Muted = false;
        _source.Group = _mixer.Find("Music");
        _world.Step(.01);
        // Exactly 0: a level of -80 counts as silence and not as a very small factor.
        Assert.Equal(0, Hear());
        // Names are told apart by their capitals, and a failed Set leaves the value as it was.
        Assert.False(_mixer.Set("musicvol", 0));
        Assert.Equal(-80, _mixer.Get("musicVol"));
    }

    [Fact]
    public void Many_sounds_add_up_without_clipping_and_end_in_silence()
    {
        _source.Play();
        var other = _source.Object.Add<AudioSource>();
        other.Clip = Flat(.2f, .3f);
        other.Play();
        Assert.Equal(.7f, Hear(.1), 3);
        for (int i = 0; i < 20; i++)
        {
            var loud = _source.Object.Add<AudioSource>();
            loud.Clip = Flat(.9f, .2f);
            loud.Play();
        }
        // The sum would be over 18, but must stay at 1 or below while still being loud.
        Assert.InRange(Hear(.1), .9f, 1);
        // The loud ones and the second source have ended by now, and the first must be back at its
        // own height, not held down.
        Assert.Equal(.5f, Hear(.3), 3);
        _source.Stop();
        Assert.Equal(0, Hear());
    }

    [Fact]
    public void A_loop_begins_anew_and_volume_changes_without_a_jump()
    {
        _source.Clip = new AudioClip("ramp", Enumerable.Range(0, 480).Select(i => i / 480f).ToArray(), Audio.Rate);
        _source.Loop = true;
        _source.Play();
        var frames = new float[480 * 2 * 3];
        _world.Audio.Mix(frames);
        // The clip has 480 samples in two channels, so 960 values make a pass, and two passes must
        // match without a gap.
        Assert.Equal(frames[..960], frames[960..1920]);
        _source.Clip = Flat(.5f, 1);
        _source.Play();
        Hear();
        _source.Volume = 0;
        _world.Step(.01);
        _world.Audio.Mix(frames);
        // Skipping two values compares neighbours of the same channel. From .5 to 0 the sound must
        // glide, with no step above .01.
        Assert.All(frames.Skip(2).Zip(frames), pair => Assert.InRange(Math.Abs(pair.First - pair.Second), 0, .01f));
    }

    [Fact]
    public void A_stream_is_played_as_it_arrives()
    {
        var stream = new SampleStream(24000);
        _source.Stream = stream;
        _source.Play();
        // The stream goes before the clip, which is still set and would give .5.
        Assert.Equal(0, Hear());
        var voice = new float[2400];
        Array.Fill(voice, .3f);
        stream.Write(voice);
        Assert.Equal(.1f, stream.Waiting, 3);
        Assert.Equal(.3f, Hear(), 3);
        // The tenth of a second has run out; the source falls silent but goes on playing and waits
        // for more.
        Assert.Equal(0, Hear(.2));
        Assert.True(_source.Playing);
        for (int i = 0; i < 100; i++)
            stream.Write(voice);
        // Ten seconds were written, but about one is kept, so speech can't fall further and
        // further behind.
        Assert.InRange(stream.Waiting, .9f, 1);
        Assert.Equal(.3f, Hear(), 3);
    }
}
