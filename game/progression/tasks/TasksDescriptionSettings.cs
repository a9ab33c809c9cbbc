using Mercavia.Engine;

namespace Mercavia;

/// <summary>What is to be done, by task.</summary>
public sealed class TasksDescriptionSettings : Asset
{
    readonly Dictionary<string, string> _descriptions = new();

    /// <summary>Takes the number as its argument. Empty for a task that nobody has described.</summary>
    /// <param name="map">The board on which alone it can be done: there things may have names of their own.</param>
    public LocaleKey GetTaskDescription(string taskID, string? map = null) =>
        (_descriptions.GetValueOrDefault($"{taskID}.{map}") ?? _descriptions.GetValueOrDefault(taskID)) is { } key
            ? new LocaleKey(key)
            : default;
}
