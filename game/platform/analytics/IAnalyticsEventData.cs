namespace Mercavia;

/// <summary>One thing that a player did. Whoever evaluates events knows their names and keys, so these never change.</summary>
public interface IAnalyticsEventData
{
    /// <summary>Texts, whole numbers, booleans and members of enumerations.</summary>
    IReadOnlyDictionary<string, object> GetDataCollection();

    string GetEventName();
}
