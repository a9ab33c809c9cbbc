namespace Mercavia.Engine;

enum Waveform
{
    Sine,
    Triangle,
    Saw,
    Noise,

    /// <summary>A string that is plucked and swings out.</summary>
    Pluck,
}

/// <summary>One of the tones that an instrument is made of. Recipes set these by their names; times are in seconds.</summary>
sealed class Layer
{
    public Waveform Wave { get; init; }

    public float Gain { get; private set; } = 1;

    /// <summary>Frequency against that of the note.</summary>
    public float Ratio { get; private set; } = 1;

    /// <summary>A frequency of its own, whatever the note.</summary>
    public float Hz { get; private set; }

    /// <summary>Hundredths of a semitone.</summary>
    public float Detune { get; private set; }

    public float Attack { get; private set; } = .001f;

    /// <summary>Until it has sunk by 60 decibels, at 440 Hz; 0 holds as long as the note.</summary>
    public float Decay { get; private set; }

    /// <summary>How much shorter higher notes ring: 0 not at all, 1 half as long an octave up.</summary>
    public float Fall { get; private set; }

    /// <summary>Until it has sunk by 60 decibels after the note's end; 0 lets it ring.</summary>
    public float Release { get; private set; }

    /// <summary>Semitones above the note at which it starts; below 0 it rises.</summary>
    public float Slide { get; private set; }

    /// <summary>Time in which the slide is mostly over.</summary>
    public float Over { get; private set; } = .05f;

    /// <summary>Hundredths of a semitone that the pitch swings, <see cref="Rate"/> times a second.</summary>
    public float Vibrato { get; private set; }

    /// <summary>How far the loudness swings, 0 to 1, <see cref="Rate"/> times a second.</summary>
    public float Tremolo { get; private set; }

    public float Rate { get; private set; } = 5;

    /// <summary>Keeps what lies below this frequency.</summary>
    public float Low { get; private set; }

    /// <summary>Keeps what lies above this frequency.</summary>
    public float High { get; private set; }

    /// <summary>Keeps what lies about this frequency.</summary>
    public float Band { get; private set; }

    /// <summary>How sharply the filter stresses its frequency.</summary>
    public float Q { get; private set; } = .7f;

    /// <summary>The frequency that the filter moves to in the time of <see cref="Over"/>.</summary>
    public float Sweep { get; private set; }

    /// <summary>How bright a string is plucked, 0 to 1.</summary>
    public float Bright { get; private set; } = .5f;

    public void Set(string name, float value)
    {
        var property = typeof(Layer).GetProperty(char.ToUpperInvariant(name[0]) + name[1..]);
        if (property?.PropertyType != typeof(float))
            throw new FormatException($"A tone has no \"{name}\".");
        property.SetValue(this, value);
    }

    public float FrequencyOf(Note note) => Hz > 0 ? Hz : note.Hz * Ratio * MathF.Pow(2, Detune / 1200);

    public float DecayOf(float hz) => Decay * MathF.Pow(440 / hz, Fall);

    /// <summary>Seconds until nobody hears it any more among other sounds.</summary>
    public float LifeOf(Note note)
    {
        float ringing = Decay > 0 ? Attack + DecayOf(FrequencyOf(note)) * .8f : float.PositiveInfinity;
        float held = Decay > 0 && Release <= 0 ? float.PositiveInfinity : note.Length + Math.Max(Release, .02f) * .8f;
        return Math.Min(ringing, held);
    }
}

/// <summary>One note of one instrument.</summary>
/// <param name="At">Seconds from the sound's start.</param>
/// <param name="Strength">How hard it is struck, 0 to 1.</param>
/// <param name="Pan">From -1, left, to 1, right.</param>
sealed record Note(IReadOnlyList<Layer> Instrument, float At, float Length, float Hz, float Strength, float Volume, float Pan);
