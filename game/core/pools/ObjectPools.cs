using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lends the one that came back last first.</summary>
public sealed class ObjectPools(World world, IResourceManager resources) : IObjectPools
{
    readonly SceneObject _parent = new(world, "Pools") { Persistent = true };
    readonly Dictionary<string, (Stack<SceneObject> Free, List<SceneObject> Lent)> _pools = new();

    public T? GetObject<T>(string path)
        where T : Component
    {
        if (!_pools.TryGetValue(path, out var pool))
            _pools[path] = pool = (new(), new());
        if (!pool.Free.TryPop(out var instance))
        {
            instance = resources.Load<Template>(path)?.Instantiate(world, _parent);
            if (instance == null)
                return null;
            instance.Active = false;
        }
        pool.Lent.Add(instance);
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
