using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Mercavia.Engine;

/// <summary>
/// How a sound is made, read from its text. The instruments that all share stand in "sounds/instruments". A line is one of these:
/// <code>
/// instrument NAME                          followed by its tones: sine ratio 4 gain .3 decay .2
/// TIME INSTRUMENT PITCH STRENGTH PAN       one note; strength and pan may be left out
/// scatter COUNT FROM TO INSTRUMENT LOWEST HIGHEST STRENGTH     notes here and there
/// NAME = G4 . B4+D5 - E5! G5?              a pattern: rest, chord, held on, louder, softer
/// part INSTRUMENT VOLUME PAN STEP          followed by its bars, with patterns by name: | NAME NAME*2 G4 |
/// tempo 84, level -3, reverb .3 1.5, rate 48000
/// forms 4 .5                               played four ways in turn, which lie up to half a half tone off; without it they are in tune
/// hush 8                                   music steps back by so many decibels while it's heard
/// </code>
/// Times are in beats, a second each where no tempo is given.
/// </summary>
sealed class SoundRecipe
{
    readonly Dictionary<string, List<Layer>> _instruments = new();
    readonly Dictionary<string, string[]> _patterns = new();
    readonly List<Note> _notes = new();
    readonly Random _chance;
    List<Layer>? _instrument;
    (List<Layer> Instrument, float Volume, float Pan, float Step, float At)? _part;
    float _beat = 1;

    SoundRecipe(int form) => (Form, _chance) = (form, new Random(1 + form));

    public IReadOnlyList<Note> Notes => _notes;

    /// <summary>Samples in a second. Hardly anybody hears what more would bring, and all sounds stay in memory.</summary>
    public int Rate { get; private set; } = 32000;

    /// <summary>The loudest moment, in decibels.</summary>
    public float Level { get; private set; } = -3;

    /// <summary>How much of the room is heard, 0 to 1.</summary>
    public float Reverb { get; private set; }

    /// <summary>Seconds that the room rings.</summary>
    public float RoomTime { get; private set; } = 1;

    /// <summary>Which of its forms this is, from 0.</summary>
    public int Form { get; }

    public int Forms { get; private set; } = 1;

    /// <summary>Half tones that its forms lie off, at most.</summary>
    public float Looseness { get; private set; }

    /// <summary>Decibels by which music steps back while it's heard.</summary>
    public float Hush { get; private set; }

    public float Length =>
        _notes.Max(note => note.At + note.Instrument.Max(layer => layer.LifeOf(note))) + (Reverb > 0 ? RoomTime * .6f : 0);

    /// <summary>A clip that is worked out when it is needed, and kept in a folder for the next time.</summary>
    public static AudioClip Load(AssetFile file, string? folder, Log log)
    {
        string text = file.Text(),
            instruments = file.Assets.TryLoad<string>("sounds/instruments", out var shared) ? shared : "";
        var recipe = Parse(text, instruments);
        string name = file.Path[(file.Path.LastIndexOf('/') + 1)..];
        AudioClip Make(Func<int, Wave> render) => new(name, recipe.Length, recipe.Forms, render) { Hush = recipe.Hush };
        // The other forms can wait until then.
        SoundRecipe FormOf(int form) => form == 0 ? recipe : Parse(text, instruments, form);
        if (folder == null)
            return Make(form => Synthesizer.Render(FormOf(form)));
        // Another recipe or another build may sound different.
        byte[] hash = SHA256.HashData(Encoding.UTF8.GetBytes($"{typeof(Synthesizer).Module.ModuleVersionId}\n{instruments}\n{text}"));
        return Make(form =>
            Kept(
                () => FormOf(form),
                Path.Combine(folder, "sounds"),
                form == 0 ? name : $"{name}-{form}",
                Convert.ToHexStringLower(hash.AsSpan(0, 8)),
                log
            )
        );
    }

    static Wave Kept(Func<SoundRecipe> recipe, string folder, string name, string hash, Log log)
    {
        string kept = Path.Combine(folder, $"{name}.{hash}.wav");
        if (File.Exists(kept) && Wave.Read(kept) is { } known)
            return known;
        var wave = Synthesizer.Render(recipe());
        try
        {
            Directory.CreateDirectory(folder);
            foreach (string old in Directory.GetFiles(folder, name + ".*.wav"))
                File.Delete(old);
            wave.Save(kept);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // On a full disk it's worked out anew at each start.
            log.Warning($"The sound \"{name}\" can't be kept: {e.Message}");
        }
        return wave;
    }

    public static SoundRecipe Parse(string text, string instruments = "", int form = 0)
    {
        var recipe = new SoundRecipe(form);
        foreach (string source in new[] { instruments, text })
        {
            string[] lines = source.Split('\n');
            bool isNeeded = true;
            for (int i = 0; i < lines.Length; i++)
                try
                {
                    string[] words = Words(lines[i]).TakeWhile(word => word[0] != '#').ToArray();
                    // Nobody plays on all that there are, and every sound is read when the game starts.
                    if (words is ["instrument", var name, ..])
                        isNeeded = text.Contains(name);
                    if (isNeeded)
                        recipe.Read(words);
                }
                catch (Exception e) when (e is FormatException or IndexOutOfRangeException or KeyNotFoundException)
                {
                    throw new InvalidDataException($"line {i + 1}: {e.Message}");
                }
        }
        if (recipe._notes.Count == 0)
            throw new InvalidDataException("there is no note in it.");
        if (recipe.Forms > 1)
            recipe.PlayOtherwise();
        return recipe;
    }

    /// <summary>Nobody strikes twice in quite the same way. Chords stay in tune with themselves.</summary>
    void PlayOtherwise()
    {
        const float Moment = .012f,
            Touch = .3f;
        float pitch = MathF.Pow(2, Looseness * (2f * Form / (Forms - 1) - 1) / 12);
        for (int i = 0; i < _notes.Count; i++)
            _notes[i] = _notes[i] with
            {
                At = _notes[i].At + (i == 0 ? 0 : _chance.NextSingle() * Moment),
                Hz = _notes[i].Hz * pitch,
                Strength = _notes[i].Strength * (1 - _chance.NextSingle() * Touch),
            };
    }

    static string[] Words(string line) => line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);

    void Read(string[] words)
    {
        if (words.Length == 0)
            return;
        if (words.Length > 1 && words[1] == "=")
        {
            _patterns[words[0]] = words.Skip(2).SelectMany(Expand).ToArray();
            return;
        }
        switch (words[0])
        {
            case "tempo":
                _beat = 60 / Number(words[1]);
                break;
            case "rate":
                Rate = (int)Number(words[1]);
                break;
            case "forms":
                (Forms, Looseness) = ((int)Number(words[1]), words.Length > 2 ? Number(words[2]) : 0);
                break;
            case "hush":
                Hush = Number(words[1]);
                break;
            case "level":
                Level = Number(words[1]);
                break;
            case "reverb":
                (Reverb, RoomTime) = (Number(words[1]), Number(words[2]));
                break;
            case "instrument":
                _instruments[words[1]] = _instrument = new();
                break;
            case "part":
                _part = (_instruments[words[1]], Number(words[2]), Number(words[3]), Number(words[4]) * _beat, 0);
                break;
            case "scatter":
                Scatter(
                    (int)Number(words[1]),
                    Number(words[2]),
                    Number(words[3]),
                    _instruments[words[4]],
                    Pitch(words[5]),
                    Pitch(words[6]),
                    Number(words[7])
                );
                break;
            case "|":
                Play(words.Where(word => word != "|").SelectMany(Expand).ToArray());
                break;
            case var word when Enum.TryParse<Waveform>(word, ignoreCase: true, out var wave) && !char.IsDigit(word[0]) && word[0] != '.':
                var layer = new Layer { Wave = wave };
                for (int i = 1; i < words.Length; i += 2)
                    layer.Set(words[i], Number(words[i + 1]));
                (_instrument ?? throw new FormatException("This tone belongs to no instrument.")).Add(layer);
                break;
            default:
                float strength = words.Length > 3 ? Number(words[3]) : .7f,
                    pan = words.Length > 4 ? Number(words[4]) : 0;
                _notes.Add(new Note(_instruments[words[1]], Number(words[0]) * _beat, _beat, Pitch(words[2]), strength, 1, pan));
                break;
        }
    }

    /// <summary>A pattern's name gives its steps, "name*3" three times over; anything else is a step.</summary>
    IEnumerable<string> Expand(string word)
    {
        string[] parts = word.Split('*');
        var steps = _patterns.TryGetValue(parts[0], out var pattern) ? pattern : [parts[0]];
        return parts.Length == 1 ? steps : Enumerable.Repeat(steps, int.Parse(parts[1], CultureInfo.InvariantCulture)).SelectMany(s => s);
    }

    void Play(string[] steps)
    {
        if (_part is not { } part)
            throw new FormatException("These bars belong to no part.");
        for (int i = 0; i < steps.Length; i++)
        {
            if (steps[i] is "." or "-")
                continue;
            int length = 1;
            while (i + length < steps.Length && steps[i + length] == "-")
                length++;
            float strength = steps[i][^1] switch
            {
                '!' => .95f,
                '?' => .45f,
                _ => .7f,
            };
            foreach (string pitch in steps[i].TrimEnd('!', '?').Split('+'))
            {
                // Nobody plays quite like a machine.
                float at = part.At + i * part.Step + _chance.NextSingle() * .012f,
                    touch = strength * (.9f + _chance.NextSingle() * .2f);
                _notes.Add(new Note(part.Instrument, at, length * part.Step, Pitch(pitch), touch, part.Volume, part.Pan));
            }
        }
        _part = part with { At = part.At + steps.Length * part.Step };
    }

    void Scatter(int count, float from, float to, List<Layer> instrument, float lowest, float highest, float strength)
    {
        for (int i = 0; i < count; i++)
        {
            // Spread evenly, then shaken: pure chance leaves holes and heaps.
            float at = from + (to - from) * (i + _chance.NextSingle()) / count;
            float hz = lowest * MathF.Pow(highest / lowest, _chance.NextSingle());
            _notes.Add(
                new Note(
                    instrument,
                    at * _beat,
                    _beat,
                    hz,
                    strength * (.5f + _chance.NextSingle() * .5f),
                    1,
                    _chance.NextSingle() * 1.2f - .6f
                )
            );
        }
    }

    /// <summary>"A4" is 440 Hz; "F#3" and "Bb5" are as musicians write them.</summary>
    static float Pitch(string name)
    {
        int semitone = "C D EF G A B".IndexOf(name[0], StringComparison.Ordinal);
        int accidental =
            name.Length < 2 ? 0
            : name[1] == '#' ? 1
            : name[1] == 'b' ? -1
            : 0;
        if (semitone < 0 || name[0] == ' ')
            throw new FormatException($"\"{name}\" is no pitch.");
        int octave = int.Parse(name.AsSpan(accidental == 0 ? 1 : 2), CultureInfo.InvariantCulture);
        return 440 * MathF.Pow(2, (octave - 4) + (semitone + accidental - 9) / 12f);
    }
}
