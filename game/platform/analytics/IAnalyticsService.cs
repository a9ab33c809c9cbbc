namespace Mercavia;

/// <summary>A service that gathers what players do. The game has none; see <see cref="EventsFile"/>.</summary>
public interface IAnalyticsService
{
    void SendCustomEvent(string name, IReadOnlyDictionary<string, object>? parameters = null);
}
