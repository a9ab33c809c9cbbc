using System.Collections;

namespace Mercavia.Engine;

/// <summary>
/// Behaviour of a <see cref="SceneObject"/>. Its life: created (inside the call that adds it when the object is active, else when it
/// first becomes active), enabled, started (before its first update), updated frame by frame, disabled, destroyed.
/// Override only what you need: the world calls nothing else.
/// </summary>
public abstract class Component
{
    List<IDisposable>? _bound;
    List<Routine>? _routines;
    SceneObject? _object;
    bool _enabled = true;
    bool _created;

    /// <summary>The object it sits on; also after both are destroyed.</summary>
    public SceneObject Object => _object ?? throw new InvalidOperationException($"{GetType().Name} has not been added to an object yet.");

    public World World => Object.World;

    public Transform Transform => Object.Transform;

    public RectTransform Rect => Object.Rect;

    public bool Destroyed { get; private set; }

    /// <summary>The component's own switch.</summary>
    public bool Enabled
    {
        get => _enabled && !Destroyed;
        set
        {
            if (_enabled == value || Destroyed)
                return;
            _enabled = value;
            if (_object != null)
                Refresh();
        }
    }

    /// <summary>Switched on, on an object that shows.</summary>
    public bool ActiveAndEnabled { get; private set; }

    internal bool Started { get; set; }

    protected virtual void OnCreate() { }

    protected virtual void OnEnable() { }

    protected virtual void OnStart() { }

    protected virtual void OnUpdate() { }

    /// <summary>After all updates, routines and tweens of the frame.</summary>
    protected virtual void OnLateUpdate() { }

    /// <summary>Every <see cref="Clock.FixedStep"/> of game time.</summary>
    protected virtual void OnFixedUpdate() { }

    protected virtual void OnDisable() { }

    protected virtual void OnDestroy() { }

    public T? Get<T>()
        where T : class => Object.Get<T>();

    /// <summary>
    /// Runs an iterator that ends when the object is hidden or the component destroyed. On a hidden object none can start.
    /// </summary>
    public Routine StartRoutine(IEnumerator body)
    {
        if (Destroyed || !Object.ActiveInHierarchy)
            throw new InvalidOperationException($"No routine can start on \"{Object.Name}\" while it is hidden.");
        var routine = World.Routines.Start(body);
        // Its first step may have hidden or destroyed this very object.
        if (Destroyed || !Object.ActiveInHierarchy)
            routine.Stop();
        else if (!routine.Ended)
        {
            _routines ??= new();
            _routines.RemoveAll(r => r.Ended);
            _routines.Add(routine);
        }
        return routine;
    }

    public void StopRoutines()
    {
        var routines = _routines;
        _routines = null;
        routines?.ForEach(routine => routine.Stop());
    }

    /// <summary>Disposes something when the component is destroyed; at once when it already is.</summary>
    public void Bind(IDisposable disposable)
    {
        if (Destroyed)
        {
            disposable.Dispose();
            return;
        }
        (_bound ??= new()).Add(disposable);
    }

    public void Destroy()
    {
        if (Destroyed)
            return;
        Detach();
        Object.Remove(this);
    }

    internal void CallStart() => OnStart();

    internal void CallUpdate() => OnUpdate();

    internal void CallLateUpdate() => OnLateUpdate();

    internal void CallFixedUpdate() => OnFixedUpdate();

    internal void Attach(SceneObject o)
    {
        if (_object != null)
            throw new InvalidOperationException($"{GetType().Name} already sits on \"{_object.Name}\".");
        _object = o;
    }

    internal void Refresh()
    {
        if (Destroyed)
            return;
        // Waking doesn't ask for the component's own switch: a view finds its parts before anything shows.
        if (!_created && Object.ActiveInHierarchy)
        {
            _created = true;
            World.Guard(this, static c => c.OnCreate());
        }
        if (!Object.ActiveInHierarchy)
            StopRoutines();
        bool active = _enabled && _created && !Destroyed && Object.ActiveInHierarchy;
        if (active == ActiveAndEnabled)
            return;
        ActiveAndEnabled = active;
        if (active)
        {
            World.Scenes.Enter(this);
            World.Guard(this, static c => c.OnEnable());
        }
        else
        {
            World.Scenes.Leave(this);
            World.Guard(this, static c => c.OnDisable());
        }
    }

    internal void Detach()
    {
        if (Destroyed)
            return;
        if (ActiveAndEnabled)
        {
            ActiveAndEnabled = false;
            World.Scenes.Leave(this);
            World.Guard(this, static c => c.OnDisable());
        }
        Destroyed = true;
        StopRoutines();
        if (_created)
            World.Guard(this, static c => c.OnDestroy());
        var bound = _bound;
        _bound = null;
        bound?.ForEach(disposable => World.Guard(disposable, static d => d.Dispose()));
    }
}
