using Mercavia.Engine;

namespace Mercavia.Tests.App;

/// <summary>A user's data folder that several runs of the game can share.</summary>
public sealed class DataFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("mercavia-test-").FullName;

    // A game that outlives its test writes its preferences once more.
    public DataFolder() => AppDomain.CurrentDomain.ProcessExit += (_, _) => Dispose();

    public string this[string name]
    {
        get => File.ReadAllText(System.IO.Path.Combine(Path, name));
        set => File.WriteAllText(System.IO.Path.Combine(Path, name), value);
    }

    public TestGame Run(DateTimeOffset? start = null) => new(new WorldOptions { DataFolder = Path, StartTime = start });

    public void Dispose()
    {
        if (Directory.Exists(Path))
            Directory.Delete(Path, recursive: true);
    }
}
