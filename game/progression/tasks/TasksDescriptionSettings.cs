using Mercavia.Engine;

namespace Mercavia;

/// <summary>What is to be done, by task.</summary>
public sealed class TasksDescriptionSettings : Asset
{
    readonly Dictionary<string, string> _descriptions = new();

    /// <summary>Takes the number as its argument. Empty for a task that nobody has described.</summary>
    public LocaleKey GetTaskDescription(string taskID) => _descriptions.GetValueOrDefault(taskID) is { } key ? new LocaleKey(key) : default;
}
