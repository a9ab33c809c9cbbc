/*
 * Renders a `SoundRecipe` into a stereo `Wave`. `Render` sizes two buffers by the recipe's length,
 * `Play` adds each layer of each note to them, the reverb goes over the sum, and `Finish` sets the
 * level and trims the end. Level comes last because only then is the true peak known. One random
 * source runs through all the layers, so their order also decides how noises and plucked strings
 * come out.
 */
namespace Mercavia.Engine;

/// <summary>Turns recipes into samples.</summary>
static class Synthesizer
{
    /// <summary>Samples between two looks at what changes slowly: slides, swings, filters.</summary>
    const int Block = 32;

    /// <summary>What rings on below this only costs room.</summary>
    const float Inaudible = .0004f;

    public static Wave Render(SoundRecipe recipe)
    {
        int rate = recipe.Rate,
            frames = (int)MathF.Ceiling(recipe.Length * rate);
        float[] left = new float[frames],
            right = new float[frames];
        // The seed depends on the form alone: the same recipe gives the same samples each time,
        // while its forms differ in their noise.
        var chance = new Random(7 + recipe.Form);
        foreach (var note in recipe.Notes)
        foreach (var layer in note.Instrument)
            Play(note, layer, left, right, rate, chance);
        if (recipe.Reverb > 0)
            Reverb.Add(left, right, rate, recipe.Reverb, recipe.RoomTime);
        return Finish(left, right, rate, recipe.Level);
    }

    static void Play(Note note, Layer layer, float[] left, float[] right, int rate, Random chance)
    {
        float hz = layer.FrequencyOf(note);
        // Tones near half the sample rate would fold back as false ones; at 32000 the limit is
        // 14400 Hz. Noise has no pitch to fold.
        if (hz > rate * .45f && layer.Wave != Waveform.Noise)
            return;
        int start = (int)(note.At * rate),
            count = Math.Min((int)(layer.LifeOf(note) * rate), left.Length - start);
        // Harder strokes are brighter: they wake the overtones more than the ground tone.
        float gain = layer.Gain * note.Volume * (layer.Ratio > 1 ? MathF.Pow(note.Strength, 1.6f) : note.Strength);
        // Keeps the power equal wherever the tone stands: in the middle both sides get .707, whose
        // squares add up to 1.
        float toLeft = MathF.Cos((note.Pan + 1) * MathF.PI / 4) * gain,
            toRight = MathF.Sin((note.Pan + 1) * MathF.PI / 4) * gain;
        // `sinking` works from the first sample, `ending` on top of it once the note is over. A
        // layer that decays but has no release rings on unhindered; one with neither is damped
        // within .02 s.
        float sinking = Sinking(layer.DecayOf(hz), rate),
            ending = Sinking(
                layer.Release > 0 ? layer.Release
                    : layer.Decay > 0 ? 0
                    : .02f,
                rate
            );
        // The last fifth leads down to nothing, so that no note ends with a click.
        float fading = 5f / count;
        int attack = (int)(layer.Attack * rate),
            end = (int)(note.Length * rate);
        var plucked = layer.Wave == Waveform.Pluck ? new PluckedString(hz, layer, rate, chance) : null;
        var filter = new Filter();
        // A quarter turn in, the triangle passes through 0, so it starts as softly as the sine
        // does.
        float phase = layer.Wave == Waveform.Sine ? 0 : .25f,
            level = 1;
        for (int i = 0; i < count; i += Block)
        {
            // `way` falls from 1 to about .05 in the time of `Over`, and drives both the slide and
            // the filter's sweep.
            float time = i / (float)rate,
                way = MathF.Exp(-3 * time / layer.Over),
                swing = MathF.Sin(2 * MathF.PI * layer.Rate * time);
            // Turns of the wave per sample: 440 Hz at 32000 give .01375. A slide of 12 starts at
            // twice that.
            float step = hz * MathF.Pow(2, (layer.Slide * way + layer.Vibrato / 100 * swing) / 12) / rate;
            float loudness = 1 - layer.Tremolo * (.5f + .5f * swing);
            filter.Set(layer, way, rate);
            for (int j = i, stop = Math.Min(i + Block, count); j < stop; j++)
            {
                float sample = layer.Wave switch
                {
                    Waveform.Sine => MathF.Sin(2 * MathF.PI * phase),
                    Waveform.Triangle => 4 * MathF.Abs(phase - .5f) - 1,
                    Waveform.Saw => 2 * phase - 1 - Corner(phase, step),
                    Waveform.Noise => chance.NextSingle() * 2 - 1,
                    _ => plucked!.Next(),
                };
                phase += step;
                phase -= MathF.Floor(phase);
                // Half a cosine from 0 up to 1. With an attack of 0 samples the division is never
                // reached.
                float rise = j < attack ? (1 - MathF.Cos(MathF.PI * j / attack)) / 2 : 1;
                sample = filter.Next(sample) * level * rise * loudness * Math.Min(1, (count - j) * fading);
                left[start + j] += sample * toLeft;
                right[start + j] += sample * toRight;
                level *= sinking;
                if (j >= end)
                    level *= ending;
            }
        }
    }

    /// <summary>The factor from sample to sample that takes 60 decibels in a time; 1 for no time.</summary>
    static float Sinking(float seconds, int rate) => seconds > 0 ? MathF.Exp(-6.908f / (seconds * rate)) : 1;

    /// <summary>Rounds the saw's edge so that it doesn't fold back into tones of its own.</summary>
    static float Corner(float phase, float step)
    {
        // Within one step on either side of the jump the saw is bent towards 0: at phase 0 this
        // gives -1, which lifts the saw's -1 to 0.
        if (phase < step)
            return (phase / step - 1) * (1 - phase / step);
        if (phase > 1 - step)
            return ((phase - 1) / step + 1) * ((phase - 1) / step + 1);
        return 0;
    }

    /// <summary>Takes out what can't be heard, brings the sound to its level and lets it end in silence.</summary>
    static Wave Finish(float[] left, float[] right, int rate, float level)
    {
        // A high-pass at about 20 Hz, which removes any constant offset. The peak starts just
        // above 0 so that silence doesn't divide by zero.
        float keep = 1 - 2 * MathF.PI * 20 / rate,
            peak = 1e-6f;
        // Both sides share one peak, which keeps the balance between them.
        foreach (float[] side in new[] { left, right })
        {
            float before = 0,
                result = 0;
            for (int i = 0; i < side.Length; i++)
            {
                result = keep * (result + side[i] - before);
                before = side[i];
                side[i] = result;
                peak = Math.Max(peak, Math.Abs(result));
            }
        }
        // A level of -3 puts the loudest sample at about .71 of full scale.
        float scale = MathF.Pow(10, level / 20) / peak;
        int fade = Math.Min(rate / 50, left.Length),
            length = left.Length;
        while (length > fade && Math.Max(Math.Abs(left[length - 1]), Math.Abs(right[length - 1])) * scale < Inaudible)
            length--;
        // Gives back up to 20 ms of the quiet tail, so that the fade falls there where it can and
        // not on what is heard.
        length = Math.Min(length + fade, left.Length);
        float[] both = new float[length * 2];
        for (int i = 0; i < length; i++)
        {
            // The last frame gets exactly 0.
            float gain = scale * Math.Min(1, (length - 1 - i) / (float)fade);
            both[i * 2] = left[i] * gain;
            both[i * 2 + 1] = right[i] * gain;
        }
        return Wave.From(both, rate, 2);
    }
}
