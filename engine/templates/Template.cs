namespace Mercavia.Engine;

/// <summary>
/// How to build an object with all its parts. Each instance is built afresh; it wakes when it is complete, inside
/// <see cref="Instantiate(World, SceneObject?)"/>. Code can hand a template on as a value, also one made on the spot for a list's row.
/// </summary>
public sealed class Template(string name, Action<SceneObject> build, bool onBoard = false)
{
    public string Name { get; } = name;

    /// <summary>Builds an instance named "name(Clone)", below a parent or at the top.</summary>
    public SceneObject Instantiate(World world, SceneObject? parent = null)
    {
        var root = Build(world, parent, Name + "(Clone)");
        root.Wake();
        return root;
    }

    public SceneObject Instantiate(SceneObject parent) => Instantiate(parent.World, parent);

    /// <summary>Builds an instance and gives its component, which stands on the root or below it.</summary>
    public T Instantiate<T>(SceneObject parent)
        where T : class =>
        Instantiate(parent).GetInChildren<T>(alsoHidden: true)
        ?? throw new InvalidOperationException($"Template \"{Name}\" has no {typeof(T).Name}.");

    internal SceneObject Build(World world, SceneObject? parent, string instance)
    {
        var root = SceneObject.Sleeping(world, instance, parent, rect: !onBoard);
        try
        {
            build(root);
        }
        catch
        {
            root.Destroy();
            throw;
        }
        return root;
    }
}
