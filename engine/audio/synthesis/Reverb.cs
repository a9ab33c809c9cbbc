/*
 * Adds the echo of a room to both channels in place. Their mean runs through six fading loops side
 * by side, then through three smearing stages one after another, and a share of the result is
 * added to the dry sound.
 */
namespace Mercavia.Engine;

/// <summary>A tiled room: echoes that run round in loops of uneven length, then smeared until no single one stands out.</summary>
static class Reverb
{
    /// <summary>Seconds; no two have a common measure.</summary>
    static readonly float[] Loops = [.0297f, .0371f, .0411f, .0437f, .0503f, .0571f],
        Smears = [.0051f, .0017f, .0126f];

    const float Smearing = .6f,
        Damping = .35f,
        Wider = .0007f;

    public static void Add(float[] left, float[] right, int rate, float share, float seconds)
    {
        // Taken before either side changes; otherwise the right would echo the left's echo too.
        var send = new float[left.Length];
        for (int i = 0; i < send.Length; i++)
            send[i] = (left[i] + right[i]) / 2;
        Add(left, send, rate, share, seconds, 0);
        // Slightly longer loops on the right, 972 samples instead of 950 for the first at 32000,
        // make the two sides differ.
        Add(right, send, rate, share, seconds, Wider);
    }

    static void Add(float[] side, float[] send, int rate, float share, float seconds, float wider)
    {
        var wet = new float[side.Length];
        foreach (float length in Loops)
        {
            var loop = new float[(int)((length + wider) * rate)];
            // The loss of one round, so that 60 decibels are gone after `seconds`: about .81 for
            // .0297 s in a room of 1 s.
            float keep = MathF.Pow(10, -3 * length / seconds),
                dull = 0;
            for (int i = 0, at = 0; i < wet.Length; i++, at = at + 1 < loop.Length ? at + 1 : 0)
            {
                wet[i] += loop[at];
                // Smooths each round a little, so high tones die away sooner than low ones.
                dull += (loop[at] - dull) * (1 - Damping);
                loop[at] = send[i] + dull * keep;
            }
        }
        foreach (float length in Smears)
        {
            var loop = new float[(int)((length + wider) * rate)];
            for (int i = 0, at = 0; i < wet.Length; i++, at = at + 1 < loop.Length ? at + 1 : 0)
            {
                float late = loop[at];
                loop[at] = wet[i] + late * Smearing;
                wet[i] = late - loop[at] * Smearing;
            }
        }
        for (int i = 0; i < side.Length; i++)
            side[i] += wet[i] * share / 2;
    }
}
