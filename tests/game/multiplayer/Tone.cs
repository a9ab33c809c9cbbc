/*
 * Measures the strength of one frequency by correlating the samples with its sine and cosine, so
 * that phase doesn't matter; silence and an empty list give 0 and thus false.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Multiplayer;

static class Tone
{
    /// <summary>Whether a tone can be made out in what is heard.</summary>
    public static bool IsIn(IReadOnlyList<float> samples, int frequency)
    {
        double sine = 0,
            cosine = 0;
        for (int i = 0; i < samples.Count; i++)
        {
            double angle = 2 * Math.PI * frequency * i / Audio.Rate;
            (sine, cosine) = (sine + samples[i] * Math.Sin(angle), cosine + samples[i] * Math.Cos(angle));
        }
        return 2 * Math.Sqrt(sine * sine + cosine * cosine) / Math.Max(1, samples.Count) > .02;
    }
}
