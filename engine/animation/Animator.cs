using System.Globalization;
using System.Reflection;

namespace Mercavia.Engine;

/// <summary>
/// Plays clips on its object, one state at a time. The first state added is the one it begins with. Links lead on by themselves: when
/// a flag is set, or when a trigger is pulled. Disabled, it keeps the pose and goes on from there.
/// </summary>
public sealed class Animator : Component, IAnimated
{
    sealed record State(string Name, AnimationClip Clip, float Speed);

    sealed record Link(string? From, string To, string When, bool Value);

    readonly List<State> _states = new();
    readonly List<Link> _links = new();
    readonly Dictionary<State, ClipRun> _runs = new();
    readonly HashSet<string> _flags = new(),
        _triggers = new();
    State? _state;
    ClipRun? _run;
    long _since;

    /// <summary>How fast everything plays; 0 freezes.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>The state that plays.</summary>
    public string Current => (_state ?? _states.FirstOrDefault())?.Name ?? "";

    /// <summary>Whether the current clip has come to its end.</summary>
    public bool Ended => _run is { Ended: true };

    /// <summary>Adds a state, or gives an old one another clip.</summary>
    public Animator Add(string state, AnimationClip clip, float speed = 1)
    {
        var added = new State(state, clip, speed);
        int place = _states.FindIndex(s => s.Name == state);
        if (place < 0)
            _states.Add(added);
        else
        {
            bool current = _states[place] == _state;
            _states[place] = added;
            if (current)
                Play(state);
        }
        return this;
    }

    /// <summary>Leads from one state, or from any when it is null, to another as soon as a flag has a value or a trigger of that name is pulled.</summary>
    public Animator When(string flag, string? from, string to, bool value = true)
    {
        _links.Add(new Link(from, to, flag, value));
        return this;
    }

    public bool this[string flag]
    {
        get => _flags.Contains(flag);
        set
        {
            if (value)
                _flags.Add(flag);
            else
                _flags.Remove(flag);
        }
    }

    /// <summary>Lets the next link of that name be taken, once.</summary>
    public void Pull(string trigger) => _triggers.Add(trigger);

    /// <summary>Plays a state from its start, also when it plays already. An unknown one is logged.</summary>
    public void Play(string state)
    {
        if (_states.Find(s => s.Name == state) is { } found)
            Enter(found);
        else
            World.Log.Warning($"The animator of \"{Object.Name}\" has no state \"{state}\".");
    }

    /// <summary>Back to the first state, with no flags and triggers.</summary>
    public void Restart()
    {
        _flags.Clear();
        _triggers.Clear();
        if (_states.Count > 0)
            Enter(_states[0]);
    }

    protected override void OnEnable()
    {
        World.Animations.Add(this);
        if (_state == null && _states.Count > 0)
            Enter(_states[0]);
    }

    protected override void OnDisable() => World.Animations.Remove(this);

    void IAnimated.Advance(float seconds)
    {
        if (_state == null && _states.Count > 0)
            Enter(_states[0]);
        TakeLinks();
        if (_run == null)
            return;
        // A state that begins in this frame shows its first pose in it.
        _run.Advance(_since == World.Clock.Frame ? 0 : seconds * Speed * _state!.Speed);
        _run.Show();
        _run.MakeCalls();
    }

    void TakeLinks()
    {
        // As many as there are states at most: links in a circle must not hold the frame.
        for (int i = 0; i < _states.Count; i++)
        {
            var link = _links.Find(l => (l.From == null ? l.To != _state!.Name : l.From == _state!.Name) && IsOpen(l));
            if (link == null)
                return;
            _triggers.Remove(link.When);
            Play(link.To);
        }
    }

    bool IsOpen(Link link) => _triggers.Contains(link.When) || _flags.Contains(link.When) == link.Value;

    void Enter(State state)
    {
        if (_run != null)
            _run.Stopped = true;
        _state = state;
        if (!_runs.TryGetValue(state, out _run))
            _runs[state] = _run = new ClipRun(state.Clip, Bind(state.Clip), Call);
        _run.Time = 0;
        _since = World.Clock.Frame;
    }

    List<Channel> Bind(AnimationClip clip)
    {
        var channels = new List<Channel>();
        foreach (var (field, keys) in clip.Fields)
        {
            var (part, name) = Part(field);
            if (part != null && Channel.Bind(part.Components.Prepend<object>(part.Transform), name, keys, World.Assets) is { } channel)
                channels.Add(channel);
            else
                World.Log.Warning($"Clip \"{clip.Name}\" finds no \"{field}\" on \"{Object.Name}\".");
        }
        return channels;
    }

    /// <summary>"Roof/Flag/Wave" is "Wave" on the object two steps down.</summary>
    (SceneObject?, string) Part(string path)
    {
        string[] names = path.Split('/');
        var part = Object;
        for (int i = 0; i < names.Length - 1; i++)
            part = part?.Child(names[i]);
        return (part, names[^1]);
    }

    void Call(TimedCall call)
    {
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var (part, name) = Part(call.Name);
        int count = call.Argument == null ? 0 : 1;
        foreach (var component in part?.Components ?? [])
            for (var type = component.GetType(); type != typeof(Component) && type != null; type = type.BaseType)
                if (type.GetMethods(Own).FirstOrDefault(m => m.Name == name && m.GetParameters().Length == count) is { } method)
                {
                    object?[] arguments = count == 0 ? [] : [Argument(call.Argument!, method.GetParameters()[0].ParameterType)];
                    World.Guard(arguments, a => method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, a, null));
                    return;
                }
        World.Log.Warning($"Clip \"{_state!.Clip.Name}\" calls \"{call.Name}\", which \"{Object.Name}\" doesn't have.");
    }

    static object Argument(object value, Type type) =>
        type.IsInstanceOfType(value) ? value
        : type.IsEnum ? Enum.Parse(type, value.ToString()!, ignoreCase: true)
        : Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
}
