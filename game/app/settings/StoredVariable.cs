using Mercavia.Engine;
using Newtonsoft.Json;

namespace Mercavia;

/// <summary>A setting under one key of the preferences. The key is read when the object is made, and each write goes to disk at once.</summary>
public abstract class StoredVariable<T> : IVariable<T>
{
    readonly Action<T> _store;
    T _value;

    protected StoredVariable(T value, Action<T> store)
    {
        _value = value;
        _store = store;
    }

    public T Value
    {
        get => _value;
        set
        {
            _value = value;
            _store(value);
            DataSaver.Save();
        }
    }
}

public class IntVariable(string key, int defaultValue)
    : StoredVariable<int>(DataSaver.GetInt(key, defaultValue), value => DataSaver.SetInt(key, value));

public sealed class FloatVariable(string key, float defaultValue)
    : StoredVariable<float>(DataSaver.GetFloat(key, defaultValue), value => DataSaver.SetFloat(key, value));

public sealed class StringVariable(string key, string defaultValue)
    : StoredVariable<string>(DataSaver.GetString(key, defaultValue), value => DataSaver.SetString(key, value));

/// <summary>Stored as 1 or 0; any other number reads as false.</summary>
public sealed class BoolVariable(string key, bool defaultValue)
    : StoredVariable<bool>(DataSaver.GetInt(key, defaultValue ? 1 : 0) == 1, value => DataSaver.SetInt(key, value ? 1 : 0));

/// <summary>Stored as its number.</summary>
public class EnumVariable<T>(string key, T defaultValue)
    : StoredVariable<T>((T)Enum.ToObject(typeof(T), DataSaver.GetInt(key, Convert.ToInt32(defaultValue))), value =>
        DataSaver.SetInt(key, Convert.ToInt32(value))
    )
    where T : struct, Enum;

public sealed class DecibellVariable(string key, Decibell defaultValue = default)
    : StoredVariable<Decibell>(new Decibell(DataSaver.GetFloat(key, defaultValue.Value)), value => DataSaver.SetFloat(key, value.Value));

/// <summary>Anything else, as JSON. A text that can't be read counts as none.</summary>
public sealed class Variable<T>(string key)
    : StoredVariable<T?>(Read(DataSaver.GetString(key)), value => DataSaver.SetString(key, JsonConvert.SerializeObject(value)))
{
    static readonly JsonSerializerSettings Settings = new() { DateTimeZoneHandling = DateTimeZoneHandling.Utc };

    static T? Read(string json)
    {
        if (json.Length == 0)
            return default;
        try
        {
            return JsonConvert.DeserializeObject<T>(json, Settings);
        }
        catch (JsonException)
        {
            World.Current?.Log.Error("Received invalid Json: " + json);
            return default;
        }
    }
}
