using System.Reflection;

namespace Mercavia.Engine;

/// <summary>All named templates of the program, found by their attribute.</summary>
public sealed class Templates(World world)
{
    readonly Dictionary<string, Template> _templates = new();
    readonly Dictionary<Template, SceneObject> _prototypes = new();

    int _code = CodeChanges.Count;

    /// <summary>The running program got new code (see <see cref="CodeChanges"/>): what was built before looks as it did.</summary>
    public event Action? Changed;

    public IEnumerable<string> Names => _templates.Keys;

    /// <summary>Takes in every method of an assembly that carries <see cref="TemplateAttribute"/>.</summary>
    public void AddFrom(Assembly assembly)
    {
        const BindingFlags Static = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (var method in assembly.GetTypes().SelectMany(type => type.GetMethods(Static)))
            if (method.GetCustomAttribute<TemplateAttribute>() is { } attribute)
                Add(new Template(attribute.Name, method.CreateDelegate<Action<SceneObject>>(), attribute.OnBoard));
    }

    public void Add(Template template)
    {
        if (!_templates.TryAdd(template.Name, template))
            throw new InvalidOperationException($"Two templates are named \"{template.Name}\".");
    }

    /// <summary>The template of that name, or null.</summary>
    public Template? Get(string name) => _templates.GetValueOrDefault(name);

    /// <summary>An instance that never wakes, for reading what the template sets.</summary>
    public SceneObject Prototype(Template template)
    {
        if (!_prototypes.TryGetValue(template, out var prototype))
            _prototypes[template] = prototype = template.Build(world, null, template.Name);
        prototype.Persistent = true;
        return prototype;
    }

    /// <summary>Lets new code show: prototypes and kept pictures are made again.</summary>
    internal void FollowCode()
    {
        if (_code == CodeChanges.Count)
            return;
        _code = CodeChanges.Count;
        foreach (var prototype in _prototypes.Values)
            prototype.Destroy();
        _prototypes.Clear();
        world.Drawing.Forget();
        Changed.Raise(world);
    }
}
