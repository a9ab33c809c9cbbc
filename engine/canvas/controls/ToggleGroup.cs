namespace Mercavia.Engine;

/// <summary>Switches of which at most one is on. Unless <see cref="AllowsNone"/>, the one that is on can't be switched off.</summary>
public sealed class ToggleGroup : Component
{
    readonly List<Toggle> _toggles = new();

    public bool AllowsNone { get; set; }

    /// <summary>The switch that is on.</summary>
    public Toggle? Active => _toggles.Find(toggle => toggle.IsOn);

    internal void Add(Toggle toggle)
    {
        if (toggle.IsOn)
            SwitchOthersOff(toggle, silently: true);
        _toggles.Add(toggle);
    }

    internal void Remove(Toggle toggle) => _toggles.Remove(toggle);

    internal bool MayGoOff(Toggle toggle) => AllowsNone || _toggles.Exists(other => other != toggle && other.IsOn);

    internal void SwitchOthersOff(Toggle toggle, bool silently)
    {
        foreach (var other in _toggles.ToArray())
            if (other != toggle)
                other.Set(false, silently);
    }
}
