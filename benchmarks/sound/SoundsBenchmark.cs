using System.Diagnostics;
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Benchmarks;

/// <summary>
/// Compares the effects with one another, for whoever can't hear them or doesn't trust his ears: the loudest first. Loudness is that of the
/// fifth of a second that sounds loudest to the ear, in decibels; "middle" is the frequency about which the sound lies.
/// </summary>
sealed class SoundsBenchmark : IBenchmark
{
    const int Window = 8192;

    sealed record Effect(string Name, float Length, double Loudness, double Peak, double Middle, double RenderMs);

    public object Run(string[] args)
    {
        using var world = new World();
        long start = Stopwatch.GetTimestamp();
        var clips = world.Assets.LoadAll<AudioClip>("sounds");
        double read = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        // The first one would pay for the compiler.
        world.Assets.Load<AudioClip>("sounds/game_win")!.Render();
        Effect[] effects =
        [
            .. clips.Where(clip => clip.Length < 15).Select(clip => Measure(world, clip)).OrderByDescending(effect => effect.Loudness),
        ];
        Console.WriteLine($"{"", -26}{"seconds", 8}{"loudness", 10}{"peak", 8}{"middle", 8}{"render ms", 11}");
        foreach (var (name, length, loudness, peak, middle, render) in effects)
            Console.WriteLine($"{name, -26}{length, 8:0.00}{loudness, 10:0.0}{peak, 8:0.0}{middle, 8:0}{render, 11:0}");
        return new
        {
            effects = effects.Length,
            loudestDb = Math.Round(effects[0].Loudness, 1),
            quietestDb = Math.Round(effects[^1].Loudness, 1),
            readMs = Math.Round(read),
            renderMs = Math.Round(effects.Sum(effect => effect.RenderMs)),
        };
    }

    static Effect Measure(World world, AudioClip clip)
    {
        long start = Stopwatch.GetTimestamp();
        clip.Render();
        double render = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        var source = new SceneObject(world, "speaker").Add<AudioSource>();
        source.Clip = clip;
        source.Play();
        // With silence round it: no window cuts off how it begins.
        float[] frames = new float[((int)(clip.Length * Audio.Rate) + 2 * Window) * 2];
        world.Audio.Mix(frames.AsSpan(Window * 2));
        source.Object.Destroy();
        double loudest = 0,
            weighted = 0,
            all = 0;
        for (int at = 0; at + Window <= frames.Length / 2; at += Window / 4)
        {
            double power = 0;
            foreach (var (bin, level) in Spectrum(frames, at).Index().Skip(1))
            {
                double hz = (double)bin * Audio.Rate / Window,
                    heard = level * Ear(hz);
                power += heard;
                weighted += heard * Math.Log(hz);
                all += heard;
            }
            loudest = Math.Max(loudest, power);
        }
        return new Effect(
            clip.Name,
            clip.Length,
            10 * Math.Log10(loudest),
            20 * Math.Log10(frames.Max(Math.Abs)),
            Math.Exp(weighted / all),
            render
        );
    }

    /// <summary>How much the ear makes of a frequency's power: the A curve.</summary>
    static double Ear(double hz)
    {
        double f = hz * hz,
            a = 148693636 * f * f / ((f + 424.36) * Math.Sqrt((f + 11599.29) * (f + 544496.41)) * (f + 148693636));
        return a * a * 1.585;
    }

    /// <summary>The power of each frequency within a window, of both sides together.</summary>
    static double[] Spectrum(float[] frames, int from)
    {
        var values = new Complex[Window];
        for (int i = 0; i < Window; i++)
        {
            int reversed = 0;
            for (int bit = 1, left = i; bit < Window; bit <<= 1, left >>= 1)
                reversed = (reversed << 1) | (left & 1);
            double hann = .5 - .5 * Math.Cos(2 * Math.PI * i / Window);
            values[reversed] = (frames[(from + i) * 2] + frames[(from + i) * 2 + 1]) / 2 * hann;
        }
        for (int size = 2; size <= Window; size <<= 1)
        {
            var turn = Complex.FromPolarCoordinates(1, -2 * Math.PI / size);
            for (int start = 0; start < Window; start += size)
            {
                var way = Complex.One;
                for (int i = start; i < start + size / 2; i++, way *= turn)
                {
                    var odd = values[i + size / 2] * way;
                    (values[i], values[i + size / 2]) = (values[i] + odd, values[i] - odd);
                }
            }
        }
        // The window lets three eighths of the power through.
        return [.. values.Take(Window / 2).Select(value => 2 * value.Magnitude * value.Magnitude / ((double)Window * Window * .375))];
    }
}
