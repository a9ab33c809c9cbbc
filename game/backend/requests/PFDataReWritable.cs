/*
 * Keeps one list of strings as JSON text under one key of the player's data. Reads and confirmed
 * writes replace that text, and GetData parses it anew at each call, so changing a returned list
 * doesn't change what is kept. Requests report through the two events, so a caller subscribes
 * first.
 */
using Newtonsoft.Json;

namespace Mercavia;

/// <summary>Keeps the list as a JSON array, and a copy of it here when reads may be spared.</summary>
sealed class PFDataReWritable(IContext context, string key, bool useCache) : Entity(context), IPlayerDataReaderWriter
{
    string? _json;

    public event Action? PlayerDataReceived;
    public event Action<bool>? DataWriteResult;

    public List<string>? GetData()
    {
        try
        {
            return _json == null ? null : JsonConvert.DeserializeObject<List<string>>(_json);
        }
        catch (JsonException e)
        {
            Log.Error($"The player's data under {key} can't be read: {e.Message}");
            return null;
        }
    }

    public void RequestData()
    {
        if (_json != null && useCache)
        {
            Log.Info("Using cashed value");
            PlayerDataReceived?.Invoke();
            return;
        }
        GameService.RequestUserData(null, DataAccessLevel.Write, [key], (_, data) =>
        {
            // An answer without the key leaves the earlier text. If there was none, GetData still
            // gives null after the event.
            _json = data.GetValueOrDefault(key, _json!);
            PlayerDataReceived?.Invoke();
        });
    }

    public void WriteData(IEnumerable<string> list)
    {
        string json = JsonConvert.SerializeObject(list);
        GameService.UpdatePlayerData(new Dictionary<string, string?> { [key] = json }, success =>
        {
            if (success)
                _json = json;
            DataWriteResult?.Invoke(success);
        });
    }
}
