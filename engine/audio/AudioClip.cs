namespace Mercavia.Engine;

/// <summary>
/// A sound: its length is known at once, its samples when somebody has asked for them and they have been worked out in the background. It may
/// have several forms that take turns, so that what is heard often never sounds the same twice running.
/// </summary>
public sealed class AudioClip
{
    readonly Func<int, Wave>? _render;
    readonly Lock _lock = new();
    readonly Wave?[] _forms;
    int _next;

    /// <param name="render">Works out a form by its number.</param>
    internal AudioClip(string name, float length, int forms, Func<int, Wave> render)
    {
        Name = name;
        Length = length;
        _forms = new Wave?[forms];
        _render = render;
    }

    /// <summary>A clip of samples from -1 to 1, those of several channels in turn.</summary>
    public AudioClip(string name, ReadOnlySpan<float> samples, int rate, int channels = 1)
    {
        Name = name;
        var wave = Wave.From(samples, rate, channels);
        _forms = [wave];
        Length = wave.Length;
    }

    /// <summary>The last part of the path that it is loaded by.</summary>
    public string Name { get; }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    /// <summary>Decibels by which music should step back while it plays.</summary>
    public float Hush { get; init; }

    /// <summary>All samples are there already.</summary>
    internal bool IsReady => Array.TrueForAll(_forms, static form => form != null);

    /// <summary>The samples of a form if they are there already.</summary>
    internal Wave? Ready(int form) => Volatile.Read(ref _forms[form]);

    /// <summary>The number of the form whose turn it is.</summary>
    internal int TakeForm() => _next++ % _forms.Length;

    /// <summary>Works the samples out now, unless they are there. Takes its time; <see cref="Audio.Prepare"/> does it in the background.</summary>
    public void Render()
    {
        lock (_lock)
            for (int form = 0; form < _forms.Length; form++)
                if (_forms[form] == null)
                    Volatile.Write(ref _forms[form], _render!(form));
    }
}
