namespace Mercavia.Engine;

/// <summary>
/// A named thing in a world: it has a place in the tree, a <see cref="Transform"/>, and the components that make it do something.
/// Hiding it hides all below. A destroyed object counts as absent: <see cref="Liveness.Alive(SceneObject)"/> answers for null and
/// destroyed alike, and nothing happens when a destroyed object is told to do something.
/// </summary>
public sealed class SceneObject
{
    readonly List<SceneObject> _children = new();
    readonly List<Component> _components = new();
    bool _active = true;
    bool _asleep;

    SceneObject(World world, string name, SceneObject? parent, Func<SceneObject, Transform> transform, bool asleep)
    {
        World = world;
        Name = name;
        Transform = transform(this);
        _asleep = asleep;
        Parent = parent;
        (parent?._children ?? world.Scenes.Roots).Add(this);
        ActiveInHierarchy = ShouldBeActive;
    }

    /// <summary>An object at the top of the world's tree.</summary>
    public SceneObject(World world, string name)
        : this(world, name, null, static o => new Transform(o), false) { }

    public World World { get; }

    public string Name { get; set; }

    public Transform Transform { get; }

    /// <summary>The transform of an object that lies on a canvas; null for others.</summary>
    public RectTransform? RectOrNull => Transform as RectTransform;

    /// <summary>The transform of an object that lies on a canvas. Asking another object is a mistake.</summary>
    public RectTransform Rect => Transform as RectTransform ?? throw new InvalidOperationException($"\"{Name}\" doesn't lie on a canvas.");

    public SceneObject? Parent { get; private set; }

    public IReadOnlyList<SceneObject> Children => _children;

    public IReadOnlyList<Component> Components => _components;

    public bool Destroyed { get; private set; }

    /// <summary>Stays when another scene is loaded. Only objects at the top can.</summary>
    public bool Persistent { get; set; }

    /// <summary>The object's own flag; whether it shows depends on its parents too.</summary>
    public bool Active
    {
        get => _active && !Destroyed;
        set
        {
            if (Destroyed || _active == value)
                return;
            _active = value;
            Refresh();
        }
    }

    public bool ActiveInHierarchy { get; private set; }

    bool ShouldBeActive => _active && !_asleep && !Destroyed && (Parent == null || Parent.ActiveInHierarchy);

    /// <summary>Where the object stands among its siblings; also the order in which they are drawn.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            if (Destroyed)
                return;
            var siblings = Siblings;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            World.Drawing.OrderChanged();
            Parent?.Transform.ChildrenChanged();
        }
    }

    List<SceneObject> Siblings => Parent?._children ?? World.Scenes.Roots;

    /// <summary>A new child with a place of its own, for things of the board.</summary>
    public SceneObject AddChild(string name) => new(World, name, this, static o => new Transform(o), false);

    /// <summary>A new child with a rectangle, for things on a canvas. It fills nothing yet: set its anchors or size.</summary>
    public SceneObject AddRect(string name)
    {
        var child = new SceneObject(World, name, this, static o => new RectTransform(o), false);
        Transform.ChildrenChanged();
        return child;
    }

    /// <summary>An object that neither wakes nor shows until <see cref="Wake"/>, so that all its parts can be put in place first.</summary>
    internal static SceneObject Sleeping(World world, string name, SceneObject? parent, bool rect) =>
        new(world, name, parent, rect ? static o => new RectTransform(o) : static o => new Transform(o), true);

    internal void Wake()
    {
        if (!_asleep)
            return;
        _asleep = false;
        Refresh();
        Parent?.Transform.ChildrenChanged();
    }

    /// <summary>Moves the object under another parent, or to the top, keeping its place in the world or its place in the parent.</summary>
    public void SetParent(SceneObject? parent, bool keepWorldPlace = true)
    {
        if (Destroyed || parent is { Destroyed: true } || parent == Parent)
            return;
        if (parent?.IsWithin(this) == true)
            throw new InvalidOperationException($"\"{Name}\" can't stand below itself.");
        var place = keepWorldPlace ? Transform.WorldPlace : default;
        var old = Parent;
        Siblings.Remove(this);
        Parent = parent;
        Siblings.Add(this);
        Transform.ParentChanged();
        if (keepWorldPlace)
            Transform.WorldPlace = place;
        old?.Transform.ChildrenChanged();
        parent?.Transform.ChildrenChanged();
        World.Drawing.OrderChanged();
        Refresh();
    }

    public T Add<T>()
        where T : Component, new() => (T)Add(new T());

    public Component Add(Component component)
    {
        if (Destroyed)
            throw new InvalidOperationException($"\"{Name}\" is destroyed.");
        component.Attach(this);
        _components.Add(component);
        component.Refresh();
        return component;
    }

    internal void Remove(Component component) => _components.Remove(component);

    /// <summary>The first component of a class or interface on this object.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (var component in _components)
            if (component is T found)
                return found;
        return null;
    }

    public T GetOrAdd<T>()
        where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component of a class or interface on this object or below it: depth first, itself first.</summary>
    public T? GetInChildren<T>(bool alsoHidden = false)
        where T : class => GetAllInChildren<T>(alsoHidden).FirstOrDefault();

    public IEnumerable<T> GetAllInChildren<T>(bool alsoHidden = false)
        where T : class
    {
        if (!alsoHidden && !ActiveInHierarchy)
            yield break;
        foreach (var component in _components.ToArray())
            if (component is T found)
                yield return found;
        foreach (var child in _children.ToArray())
        foreach (var found in child.GetAllInChildren<T>(alsoHidden))
            yield return found;
    }

    /// <summary>The nearest component of a class or interface on this object or above it.</summary>
    public T? GetInParents<T>()
        where T : class
    {
        for (var o = this; o != null; o = o.Parent)
            if (o.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>Whether it is that object or stands below it.</summary>
    public bool IsWithin(SceneObject above)
    {
        for (var o = this; o != null; o = o.Parent)
            if (o == above)
                return true;
        return false;
    }

    /// <summary>The direct child of that name.</summary>
    public SceneObject? Child(string name) => _children.Find(child => child.Name == name);

    /// <summary>The first object of that name here or below, hidden ones too.</summary>
    public SceneObject? Find(string name)
    {
        if (Name == name)
            return this;
        foreach (var child in _children)
            if (child.Find(name) is { } found)
                return found;
        return null;
    }

    public void Destroy()
    {
        if (Destroyed)
            return;
        // Hidden first, so that every component below hears of it while the tree still stands.
        _active = false;
        Refresh();
        DestroyTree();
        Siblings.Remove(this);
        Parent?.Transform.ChildrenChanged();
        World.Drawing.OrderChanged();
    }

    public void DestroyChildren()
    {
        foreach (var child in _children.ToArray())
            child.Destroy();
    }

    void DestroyTree()
    {
        Destroyed = true;
        ActiveInHierarchy = false;
        foreach (var child in _children.ToArray())
            child.DestroyTree();
        foreach (var component in _components.ToArray())
            component.Detach();
    }

    void Refresh()
    {
        bool active = ShouldBeActive;
        if (active == ActiveInHierarchy)
            return;
        ActiveInHierarchy = active;
        World.Drawing.OrderChanged();
        Transform.VisibilityChanged();
        foreach (var component in _components.ToArray())
            component.Refresh();
        // A component may have hidden the object again while it woke.
        if (ActiveInHierarchy == active)
            foreach (var child in _children.ToArray())
                child.Refresh();
    }

    public override string ToString() => Name;
}
