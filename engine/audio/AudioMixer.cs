namespace Mercavia.Engine;

/// <summary>Groups of sounds with levels in decibels, and the names by which those can be set.</summary>
public sealed class AudioMixer : Asset
{
    readonly List<AudioGroup> _groups = new();

    /// <summary>The first group of that name, or null.</summary>
    public AudioGroup? Find(string group) => _groups.Find(g => g.Name == group);

    /// <summary>Sets a level by its parameter's name; false when there is none of that name.</summary>
    public bool Set(string parameter, float level)
    {
        if (_groups.Find(g => g.Parameter == parameter) is not { } group)
            return false;
        group.Level = level;
        return true;
    }

    /// <summary>The level behind a parameter; null when there is none of that name.</summary>
    public float? Get(string parameter) => _groups.Find(g => g.Parameter == parameter)?.Level;

    protected internal override void OnLoaded()
    {
        foreach (var group in _groups)
            group.Above =
                group.Within.Length == 0
                    ? null
                    : Find(group.Within) ?? throw new InvalidDataException($"There is no audio group \"{group.Within}\".");
    }
}
