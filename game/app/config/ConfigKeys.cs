namespace Mercavia;

/// <summary>Reads a table of backend keys from "Config/", with an overlay of the same name in the user's data folder.</summary>
public sealed class ConfigKeys<T>(IContext context) : Entity(context), IConfig<T>
    where T : ConfigBase, new()
{
    T? _config;

    public new T Config => _config ??= Load();

    T Load()
    {
        var config = new T();
        string name = typeof(T).Name.ToLowerInvariant();
        if (World.Assets.Load<string>("Config/" + name) is { } own)
            config.Fill(own);
        else
            Log.Error($"The keys of {typeof(T).Name} are missing");
        if (DataSaver.TryReadAllText(Path.Combine(DataSaver.PersistentDataPath, name + ".json"), out string? json))
            config.AppendConfig(json);
        return config;
    }
}
