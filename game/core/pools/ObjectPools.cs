/*
 * Keeps a stack of free instances and a list of lent ones for each template path; GetObject and
 * ReleaseObject move an instance between the two. Free instances are hidden and hang under the
 * persistent "Pools" object. A component must come back with the path it was lent under, because
 * the path picks the pool. InitialPools has to be filled before Initialize reads it.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lends the one that came back last first.</summary>
public sealed class ObjectPools(World world, IResourceManager resources) : IObjectPools
{
    readonly SceneObject _parent = new(world, "Pools") { Persistent = true };
    readonly Dictionary<string, (Stack<SceneObject> Free, List<SceneObject> Lent)> _pools = new();

    /// <summary>How many instances of a template <see cref="Initialize"/> makes.</summary>
    public Dictionary<string, int> InitialPools { get; } = [];

    /// <summary>Makes instances ahead, for whoever can't wait for them later.</summary>
    public void Initialize()
    {
        // A count of 0 loads nothing. A template that can't be made ends its own loop, and the
        // next path still gets its turn.
        foreach (var (path, count) in InitialPools)
            for (int i = 0; i < count && Make(path) is { } instance; i++)
                GetPool(path).Free.Push(instance);
    }

    (Stack<SceneObject> Free, List<SceneObject> Lent) GetPool(string path)
    {
        if (!_pools.TryGetValue(path, out var pool))
            _pools[path] = pool = (new(), new());
        return pool;
    }

    SceneObject? Make(string path)
    {
        var instance = resources.Load<Template>(path)?.Instantiate(world, _parent);
        instance?.Active = false;
        return instance;
    }

    public T? GetObject<T>(string path)
        where T : Component
    {
        var pool = GetPool(path);
        if (!pool.Free.TryPop(out var instance) && (instance = Make(path)) == null)
            return null;
        pool.Lent.Add(instance);
        // The last borrower may have left another scale behind.
        instance.Transform.LocalScale = Vector3.One;
        var component = instance.Get<T>();
        if (component == null)
            world.Log.Error($"No component {typeof(T).Name} on object {instance}");
        return component;
    }

    public void ReleaseObject<T>(T component, string path)
        where T : Component
    {
        if (!_pools.TryGetValue(path, out var pool))
        {
            world.Log.Error("No such path " + path);
            return;
        }
        var instance = component.Object;
        // Removing is also the check: a second return would otherwise push the instance twice and
        // lend it to two borrowers.
        if (!pool.Lent.Remove(instance))
        {
            world.Log.Error($"No such object {path} {instance}");
            return;
        }
        instance.Active = false;
        pool.Free.Push(instance);
        instance.SetParent(_parent, keepWorldPlace: false);
    }
}
