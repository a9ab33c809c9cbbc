using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mercavia.Engine;

/// <summary>
/// Maps of actions with their bindings, read once a frame until it is disposed. Every set has bindings of its own, and what the player
/// put in their place goes to text and back.
/// </summary>
public sealed class ActionSet : IDisposable
{
    readonly List<ActionMap> _maps = new();

    public ActionSet(World world)
    {
        World = world;
        world.Actions.Add(this);
    }

    public World World { get; }

    /// <summary>The map of that name. Asking for one that isn't there is a mistake.</summary>
    public ActionMap this[string map] =>
        _maps.Find(m => m.Name == map) ?? throw new KeyNotFoundException($"There is no action map \"{map}\".");

    public ActionMap Add(string name)
    {
        var map = new ActionMap(this, name);
        _maps.Add(map);
        return map;
    }

    public void Enable() => _maps.ForEach(map => map.Enable());

    public void Disable() => _maps.ForEach(map => map.Disable());

    /// <summary>All bindings that the player changed, as text.</summary>
    public string SaveOverrides()
    {
        var bindings = new JArray();
        foreach (var (action, binding) in Bindings())
            if (binding.Override is { } path)
                bindings.Add(
                    new JObject
                    {
                        ["action"] = $"{action.Map.Name}/{action.Name}",
                        ["id"] = binding.Id,
                        ["path"] = path,
                        ["interactions"] = "",
                        ["processors"] = "",
                    }
                );
        return new JObject { ["bindings"] = bindings }.ToString(Formatting.None);
    }

    /// <summary>Replaces all changes by those of a text. What it can't use is logged.</summary>
    public void LoadOverrides(string text)
    {
        foreach (var (_, binding) in Bindings())
            binding.Override = null;
        if (text.Length == 0)
            return;
        try
        {
            foreach (var change in JObject.Parse(text)["bindings"] ?? new JArray())
            {
                string id = (string?)change["id"] ?? "",
                    path = (string?)change["path"] ?? "";
                if (
                    id.Length > 0
                    && World.Actions.Knows(path)
                    && Bindings().FirstOrDefault(pair => pair.Binding.Id == id).Binding is { } binding
                )
                    binding.Override = path;
                else
                    World.Log.Warning($"No binding \"{id}\" for \"{path}\".");
            }
        }
        catch (Exception e) when (e is JsonException or ArgumentException or InvalidOperationException)
        {
            World.Log.Warning($"The stored bindings can't be read: {e.Message}");
        }
    }

    /// <summary>Every binding with its action, parts after the binding that they belong to.</summary>
    public IEnumerable<(InputAction Action, ActionBinding Binding)> Bindings() =>
        from map in _maps
        from action in map.Actions
        from binding in action.Bindings
        from part in binding.Parts.Prepend(binding)
        select (action, part);

    internal void Update(Controls controls)
    {
        for (int i = 0; i < _maps.Count; i++)
            _maps[i].Update(controls);
    }

    public void Dispose()
    {
        Disable();
        World.Actions.Remove(this);
    }
}
