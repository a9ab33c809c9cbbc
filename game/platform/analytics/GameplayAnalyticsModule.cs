/*
 * Reports the start of a match with the settings it is played under. AnalyticsWatch subscribes
 * OnGameStarted to the startup manager's event; the method picks five values out of the room and
 * wraps them in a StartedGameEvent.
 */
namespace Mercavia;

/// <summary>Which matches are played.</summary>
public interface IGameplayAnalyticsModule
{
    void OnGameStarted(RoomSettings room);
}

public sealed class GameplayAnalyticsModule(IAnalyticsModule sender) : IGameplayAnalyticsModule
{
    public void OnGameStarted(RoomSettings room)
    {
        var mode = room.GameModeSettings;
        sender.SendEvent(
            new StartedGameEvent(
                room.RoomPlayersSettings.PlayerCount,
                mode.GadgetsMode != GadgetsMode.NoGadgets,
                mode.TimeMode,
                mode.BetValue,
                mode.MapSettings.TableName
            )
        );
    }
}

public sealed record StartedGameEvent(int Players, bool HasBoosters, GameTimeMode Time, int Bet, string Map) : IAnalyticsEventData
{
    const string EventId = "ScreenLevel:Online:Start";

    /// <summary>
    /// Time goes out as the enum member itself, not as lower-case text like in
    /// GadgetPurchasedEvent, so the service decides how it is written.
    /// </summary>
    public IReadOnlyDictionary<string, object> GetDataCollection() =>
        new Dictionary<string, object>
        {
            ["NumberOfPlayers"] = Players,
            ["Boosters"] = HasBoosters,
            ["Time"] = Time,
            ["BetValue"] = Bet,
            ["MapName"] = Map,
        };

    public string GetEventName() => EventId;
}
