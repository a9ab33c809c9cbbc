/*
 * Holds one board in memory and a copy of it in the player's data on the server. UpdateMapData
 * replaces both after a match has started on such a board, and Load fetches the copy again after
 * each login. Both work through answers that come later, so UserMapData can still be null or the
 * older board for a while after a call.
 */
using System.Text.Json;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// The board of the player's latest match on one that somebody has made, whoever that was. It's kept whole: he can play on it again when its
/// maker has deleted it.
/// </summary>
public sealed class LastPlayedMapProvider : Entity
{
    const string LastUsedMapKey = "LastUsedMap[0]";

    DateTime? _usedDate;

    public LastPlayedMapProvider(IContext context)
        : base(context) => GameService.ExecuteAfterEachLogin(Load);

    /// <summary>Null when there is none.</summary>
    public UserMapData? UserMapData { get; private set; }

    /// <summary>In UTC.</summary>
    public DateTime UsedDate => _usedDate ?? World.Time.GetUtcNow().UtcDateTime;

    public void UpdateMapData(UserMapData map) =>
        GameService.GetServerTime(time =>
        {
            // The board gets another Id below; on a copy, that leaves the caller's board with its
            // own.
            map = map.CreateCopy();
            map.Id = MapDefinitionUtil.LastPlayedMapId;
            (UserMapData, _usedDate) = (map, time);
            var record = new LastPlayedMapData(time.ToUniversalTime(), UserGeneratedContentMap.SerializeJson(World, map));
            Context
                .Get<BackendClient>()!
                .Invoke(
                    World,
                    new UpdateUserData(new Dictionary<string, string?> { [LastUsedMapKey] = BackendJson.Write(record) }, Public: true),
                    _ => Log.Info("Last played map is successfully updated")
                );
        });

    void Load()
    {
        // Remembered for the answer: if somebody else has logged in by then, it belongs to the
        // wrong player and is dropped.
        string player = UserInfo.MasterId;
        (UserMapData, _usedDate) = (null, null);
        // The old board is cleared before the request, so the player before doesn't leave his
        // behind when there is no entry.
        GameService.RequestUserData(null, DataAccessLevel.Write, [LastUsedMapKey], (_, data) =>
        {
            if (player == UserInfo.MasterId && data.TryGetValue(LastUsedMapKey, out string? json))
                Read(json);
        });
    }

    /// <summary>
    /// A fault comes in two ways: as an exception from the JSON, or through the out parameter. In
    /// either case it's logged, and without a board UserMapData stays null, as Load left it.
    /// </summary>
    void Read(string json)
    {
        string? fault;
        try
        {
            var record = BackendJson.Read<LastPlayedMapData>(json);
            _usedDate = record.UsedDate.ToUniversalTime();
            UserMapData = UserGeneratedContentMap.DeserializeJson(World, record.MapData, MapDefinitionUtil.LastPlayedMapId, out fault);
        }
        catch (JsonException e)
        {
            fault = e.Message;
        }
        // The player may have chosen it.
        if (UserMapData != null)
            SelectedMapProvider.RequestUpdatedData();
        if (fault != null)
            Log.Error($"LastUsedMapProvider failed to deserialize json: {fault}");
    }

    sealed record LastPlayedMapData(DateTime UsedDate, string? MapData = null);
}
