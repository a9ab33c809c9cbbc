using System.Reflection;

namespace Mercavia.Engine;

/// <summary>The world's tree of objects, the scenes that fill it, and the rounds in which its components are called.</summary>
public sealed class Scenes
{
    [Flags]
    enum Calls
    {
        None = 0,
        Update = 1,
        LateUpdate = 2,
        FixedUpdate = 4,
    }

    readonly World _world;
    readonly Dictionary<string, Action<World>> _builders = new();
    readonly Dictionary<Type, Calls> _calls = new();
    readonly Round _updates = new(),
        _lateUpdates = new(),
        _fixedUpdates = new();
    readonly Queue<Component> _starting = new();
    string? _next;

    internal Scenes(World world) => _world = world;

    internal List<SceneObject> Roots { get; } = new();

    /// <summary>Objects at the top of the tree, in order.</summary>
    public IReadOnlyList<SceneObject> Top => Roots;

    /// <summary>Names a scene and tells how to fill the world with it.</summary>
    public void Add(string name, Action<World> build) => _builders[name] = build;

    /// <summary>Replaces the current scene when the next frame begins. Persistent objects stay.</summary>
    public void Load(string name)
    {
        if (!_builders.ContainsKey(name))
            throw new ArgumentException($"There is no scene \"{name}\".");
        _next = name;
    }

    /// <summary>The first object of that name anywhere in the tree, hidden ones too.</summary>
    public SceneObject? Find(string name)
    {
        foreach (var root in Roots)
            if (root.Find(name) is { } found)
                return found;
        return null;
    }

    /// <summary>The first component of that class or interface among what shows.</summary>
    public T? Find<T>()
        where T : class => Roots.ToArray().SelectMany(root => root.GetAllInChildren<T>()).FirstOrDefault();

    internal void LoadNext()
    {
        if (_next is not { } name)
            return;
        _next = null;
        Clear(root => !root.Persistent);
        _world.Guard(name, n => _builders[n](_world));
    }

    internal void Clear(Predicate<SceneObject> which)
    {
        foreach (var root in Roots.ToArray())
            if (which(root))
                root.Destroy();
    }

    internal void Enter(Component component)
    {
        if (!component.Started)
            _starting.Enqueue(component);
        var calls = CallsOf(component.GetType());
        if (calls.HasFlag(Calls.Update))
            _updates.Add(component);
        if (calls.HasFlag(Calls.LateUpdate))
            _lateUpdates.Add(component);
        if (calls.HasFlag(Calls.FixedUpdate))
            _fixedUpdates.Add(component);
    }

    internal void Leave(Component component)
    {
        var calls = CallsOf(component.GetType());
        if (calls.HasFlag(Calls.Update))
            _updates.Remove(component);
        if (calls.HasFlag(Calls.LateUpdate))
            _lateUpdates.Remove(component);
        if (calls.HasFlag(Calls.FixedUpdate))
            _fixedUpdates.Remove(component);
    }

    internal void Start()
    {
        while (_starting.TryDequeue(out var component))
            if (component is { ActiveAndEnabled: true, Started: false })
            {
                component.Started = true;
                _world.Guard(component, static c => c.CallStart());
            }
    }

    internal void FixedUpdate() => _fixedUpdates.Run(_world, static c => c.CallFixedUpdate());

    internal void Update() => _updates.Run(_world, static c => c.CallUpdate());

    internal void LateUpdate() => _lateUpdates.Run(_world, static c => c.CallLateUpdate());

    Calls CallsOf(Type type)
    {
        if (_calls.TryGetValue(type, out var calls))
            return calls;
        bool Overrides(string name) =>
            type.GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, Type.EmptyTypes)!.DeclaringType
            != typeof(Component);
        if (Overrides("OnUpdate"))
            calls |= Calls.Update;
        if (Overrides("OnLateUpdate"))
            calls |= Calls.LateUpdate;
        if (Overrides("OnFixedUpdate"))
            calls |= Calls.FixedUpdate;
        return _calls[type] = calls;
    }

    /// <summary>The components that want one kind of call. They may come and go while the round runs.</summary>
    sealed class Round
    {
        readonly List<Component?> _members = new();
        readonly Dictionary<Component, int> _places = new();
        int _holes;

        public void Add(Component component)
        {
            _places[component] = _members.Count;
            _members.Add(component);
        }

        public void Remove(Component component)
        {
            if (!_places.Remove(component, out int place))
                return;
            _members[place] = null;
            _holes++;
        }

        public void Run(World world, Action<Component> call)
        {
            int count = _members.Count;
            for (int i = 0; i < count; i++)
                // One that came in during this frame has not been started yet.
                if (_members[i] is { Started: true } component)
                    world.Guard(component, call);
            if (_holes <= 32 || _holes * 2 < _members.Count)
                return;
            _members.RemoveAll(member => member == null);
            for (int i = 0; i < _members.Count; i++)
                _places[_members[i]!] = i;
            _holes = 0;
        }
    }
}
