using System.Diagnostics.CodeAnalysis;

namespace Mercavia.Engine;

/// <summary>
/// Everything that comes out of the content folder, by path without extension and by type: the same path gives the same object, a
/// missing one gives null and a log line, and no path leads out of the folder. A bare name is found in whatever folder it lies.
/// Templates and their components are found here too.
/// </summary>
public sealed class Assets
{
    readonly World _world;
    readonly string _root;
    readonly Dictionary<Type, Loader> _loaders;
    readonly Dictionary<(Type, string), object> _loaded = new();
    readonly Dictionary<(Type, string), Func<object>> _makers = new();
    readonly AssetJson _json;
    readonly Lazy<Dictionary<string, string>> _files;
    Task _unpacking = Task.CompletedTask;

    sealed record Loader(string[] Extensions, Func<AssetFile, object> Read);

    internal Assets(World world, string root)
    {
        _world = world;
        _root = Path.GetFullPath(root);
        _loaders = new();
        _json = new AssetJson(this);
        _files = new Lazy<Dictionary<string, string>>(FindFiles);
        AddLoader([".txt", ".json", ".csv", ".tsv"], file => file.Text());
        AddLoader([".bin"], file => file.Bytes());
    }

    Assets(Assets main, string root)
    {
        _world = main._world;
        _root = Path.GetFullPath(root);
        _loaders = main._loaders;
        _json = main._json;
        _files = new Lazy<Dictionary<string, string>>(FindFiles);
    }

    /// <summary>Another folder whose files are read in the same ways. The assets that they refer to come from here.</summary>
    public Assets At(string folder) => new(this, folder);

    /// <summary>Reads and writes configuration assets.</summary>
    public AssetJson Json => _json;

    /// <summary>Tells how files become objects of a type. The first extension that exists wins.</summary>
    public void AddLoader<T>(string[] extensions, Func<AssetFile, T> read)
        where T : class => _loaders[typeof(T)] = new Loader(extensions, read);

    /// <summary>Gives a path to something that code makes when it is first loaded, such as a drawn picture.</summary>
    public void Add<T>(string path, Func<T> make)
        where T : class => _makers[(typeof(T), path)] = make;

    /// <summary>
    /// A picture from outside: PNG, JPEG or WebP; null when it is none. A small file can hold one that fills the memory and takes seconds, so they are
    /// unpacked one after the other, while the game goes on.
    /// </summary>
    /// <param name="longest">Pixels of its longer side to which it is scaled down.</param>
    public Task<Sprite?> Unpack(string name, byte[] picture, int longest)
    {
        var unpacking = _unpacking.ContinueWith(_ => Sprite.Decode(name, picture, longest), TaskScheduler.Default);
        _unpacking = unpacking;
        return unpacking;
    }

    public T? Load<T>(string path)
        where T : class => (T?)Load(typeof(T), path);

    /// <summary>Like <see cref="Load{T}"/>, without a log line when there is nothing of that name.</summary>
    public bool TryLoad<T>(string path, [NotNullWhen(true)] out T? asset)
        where T : class => (asset = (T?)Find(typeof(T), path)) != null;

    /// <summary>It stands ready: loading it takes no time.</summary>
    public bool IsLoaded<T>(string path)
        where T : class => _loaded.ContainsKey((typeof(T), path));

    public object? Load(Type type, string path)
    {
        var asset = Find(type, path);
        if (asset == null)
            _world.Log.Warning($"There is no {type.Name} \"{path}\".");
        return asset;
    }

    /// <summary>All assets of a type in a folder and the folders below, in the order of their names.</summary>
    public IReadOnlyList<T> LoadAll<T>(string folder)
        where T : class
    {
        if (!IsPath(folder) || !Directory.Exists(Path.Combine(_root, folder)))
            return [];
        var extensions = LoaderOf(typeof(T)).Extensions;
        return Directory
            .EnumerateFiles(Path.Combine(_root, folder), "*", SearchOption.AllDirectories)
            .Where(file => extensions.Contains(Path.GetExtension(file)))
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(_root, file), null).Replace('\\', '/'))
            .Distinct()
            .Order(StringComparer.Ordinal)
            .Select(Load<T>)
            .OfType<T>()
            .ToArray();
    }

    /// <summary>Paths also come from other players and the backend: plain names below the root only.</summary>
    public static bool IsPath(string? path) =>
        !string.IsNullOrEmpty(path)
        && path.IndexOfAny(['\\', ':', '\0']) < 0
        && path.Split('/').All(part => part.Length > 0 && part != "." && part != "..");

    object? Find(Type type, string path)
    {
        if (_loaded.TryGetValue((type, path), out var known))
            return known;
        if (!IsPath(path))
            return null;
        var asset =
            type == typeof(Template) ? _world.Templates.Get(path)
            : typeof(Component).IsAssignableFrom(type) || type.IsInterface ? OnTemplate(type, path)
            : Read(type, path);
        if (asset != null)
            _loaded[(type, path)] = asset;
        return asset;
    }

    /// <summary>A component of a template, for reading its settings; it never wakes.</summary>
    object? OnTemplate(Type type, string path) =>
        _world.Templates.Get(path) is { } template
            ? _world.Templates.Prototype(template).GetAllInChildren<Component>(alsoHidden: true).FirstOrDefault(type.IsInstanceOfType)
            : null;

    object? Read(Type type, string path)
    {
        if (_makers.TryGetValue((type, path), out var make))
            return make();
        var loader = LoaderOf(type);
        foreach (string extension in loader.Extensions)
        {
            string? file = Path.Combine(_root, path + extension);
            if (!File.Exists(file) && (path.Contains('/') || !_files.Value.TryGetValue(path + extension, out file)))
                continue;
            try
            {
                return loader.Read(new AssetFile(this, path, file));
            }
            catch (Exception e)
            {
                _world.Log.Error($"\"{path}{extension}\" can't be read as {type.Name}: {e.Message}");
                return null;
            }
        }
        return null;
    }

    /// <summary>All files by their bare names; of two that have the same, the first by path.</summary>
    Dictionary<string, string> FindFiles()
    {
        var files = new Dictionary<string, string>();
        if (Directory.Exists(_root))
            foreach (string file in Directory.EnumerateFiles(_root, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
                files.TryAdd(Path.GetFileName(file), file);
        return files;
    }

    Loader LoaderOf(Type type) =>
        _loaders.TryGetValue(type, out var loader) ? loader
        : typeof(Asset).IsAssignableFrom(type) ? new Loader([".json"], file => _json.Read(type, file.Text(), file.Path))
        : throw new NotSupportedException($"Nothing tells how to load {type.Name}.");

    /// <summary>The path that an object was loaded from; empty for one made in code.</summary>
    public string PathOf(object asset) => _loaded.FirstOrDefault(pair => ReferenceEquals(pair.Value, asset)).Key.Item2 ?? "";

    internal bool CanLoad(Type type) => _loaders.ContainsKey(type) || type == typeof(Template) || typeof(Asset).IsAssignableFrom(type);
}
