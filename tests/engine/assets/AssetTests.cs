/*
 * Checks loading assets from JSON files, keeping preferences across worlds, and refusing to open
 * what is no address. Each test has a temporary folder, in which Write puts content and Make lets
 * a world keep its data under "data". Making a second world over the same folder stands for the
 * next start of the program, so what the first left on disk is all that the second can know.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Engine;

public sealed class AssetTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("mercavia").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// The order counts: a file below names City by its number, 1.
    /// </summary>
    enum Kind
    {
        None,
        City,
    }

    /// <summary>
    /// Filled from the file by the names of its private fields; those the file leaves out keep the
    /// values given here.
    /// </summary>
    sealed class Prices : Asset
    {
        int _start = 5;
        List<int> _steps = [1, 2];
        Dictionary<Kind, string> _names = new();
        Prices? _other = null;

        [NonSerialized]
        public int Uses = 0;

        public Kind Kind { get; set; }
        public int Start => _start;
        public IReadOnlyList<int> Steps => _steps;
        public IReadOnlyDictionary<Kind, string> Names => _names;
        public Prices? Other => _other;
    }

    /// <param name="locked">Another program holds the preferences while the world begins.</param>
    World Make(bool locked = false)
    {
        // Let go as soon as the world is made, so only the first reading fails and a later Save
        // can write. The file must exist already, or opening it throws.
        using var other = locked
            ? File.Open(Path.Combine(_folder, "data", "preferences.json"), FileMode.Open, FileAccess.ReadWrite, FileShare.None)
            : null;
        return new(new WorldOptions { ContentFolder = _folder, DataFolder = Path.Combine(_folder, "data") });
    }

    void Write(string name, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(_folder, name))!);
        File.WriteAllText(Path.Combine(_folder, name), text);
    }

    [Fact]
    public void A_configuration_asset_keeps_its_fields_and_is_shared()
    {
        Write(
            "Configs/a.json",
            """{ "_steps": [7], "Kind": "City", "_names": { "m_keys": [1], "m_values": ["Porto"] }, "_other": "Configs/b" }"""
        );
        Write("Configs/b.json", """{ "_start": 9, "_names": { "City": "Lima" } }""");
        using var world = Make();
        var a = world.Assets.Load<Prices>("Configs/a")!;
        Assert.Same(a, world.Assets.Load<Prices>("Configs/a"));
        // Start is 5 because the file does not mention it.
        Assert.Equal((5, Kind.City, "Porto"), (a.Start, a.Kind, a.Names[Kind.City]));
        // The list in the file replaces the default one and is not added to it.
        Assert.Equal([7], a.Steps);
        Assert.Equal((9, "Lima"), (a.Other!.Start, a.Other.Names[Kind.City]));
        // A reference and a direct load must lead to the same object.
        Assert.Same(a.Other, world.Assets.Load<Prices>("Configs/b"));
        // The bare name is enough to find it in its folder.
        Assert.Equal(9, world.Assets.Load<Prices>("b")!.Start);
        Assert.Equal(2, world.Assets.LoadAll<Prices>("Configs").Count);

        // Written and read again, the copy must have equal values and refer to the same other
        // asset.
        var copy = world.Assets.Json.Read<Prices>(world.Assets.Json.Write(a));
        Assert.Equal((a.Start, a.Kind, "Porto", a.Other), (copy.Start, copy.Kind, copy.Names[Kind.City], copy.Other));
    }

    [Theory]
    [InlineData("../secret")]
    [InlineData("/etc/hostname")]
    [InlineData("a/../../secret")]
    [InlineData("a\\..\\secret")]
    [InlineData("missing")]
    [InlineData("broken")]
    public void What_is_missing_broken_or_outside_gives_nothing_and_a_log_line(string path)
    {
        // Only "broken" meets this file; the other paths lead out of the folder or to nothing.
        Write("broken.json", "{");
        using var world = Make();
        var log = new List<LogLine>();
        world.Log.Written += log.Add;
        Assert.Null(world.Assets.Load<Prices>(path));
        Assert.NotEmpty(log);
    }

    [Fact]
    public void Preferences_outlive_a_kill_and_a_broken_file()
    {
        using (var world = Make())
        {
            world.Preferences.Set("volume", .1f);
            // Looks like a date, but has to come back as the very same text.
            world.Preferences.Set("name", "2026-12-23T00:00:00Z");
            world.Preferences.Set("count", -3);
            world.Preferences.Save();
            // Set after Save, and disposing of the world does not save it, so the next world must
            // not know it.
            world.Preferences.Set("lost", 1);
        }
        using (var world = Make())
        {
            var preferences = world.Preferences;
            Assert.Equal(
                (.1f, "2026-12-23T00:00:00Z", -3, false),
                (preferences.GetFloat("volume"), preferences.GetString("name"), preferences.GetInt("count"), preferences.Has("lost"))
            );
        }
        string file = Path.Combine(_folder, "data", "preferences.json");
        // Cuts the file off in the middle, as when a program dies while writing.
        File.WriteAllText(file, File.ReadAllText(file)[..20]);
        using (var world = Make())
        {
            Assert.False(world.Preferences.Has("count"));
            Assert.NotNull(world.Preferences.ReadFault);
            // The unreadable file is kept under another name, and the next Save starts a good one.
            Assert.True(File.Exists(file + ".broken"));
            world.Preferences.Set("count", 4);
            world.Preferences.Save();
        }
        using (var world = Make())
            Assert.Equal(4, world.Preferences.GetInt("count"));
    }

    [Fact]
    public void Locked_preferences_are_not_overwritten()
    {
        using (var world = Make())
        {
            world.Preferences.Set("old", 1);
            world.Preferences.Save();
        }
        using (var world = Make(locked: true))
        {
            Assert.NotNull(world.Preferences.ReadFault);
            world.Preferences.Set("new", 2);
            // This world could not read "old", so a Save of only what it knows would lose it; the
            // last world must find both.
            world.Preferences.Save();
        }
        using (var world = Make())
            Assert.Equal((1, 2), (world.Preferences.GetInt("old"), world.Preferences.GetInt("new")));
    }

    /// <summary>
    /// A file, a command line and an empty text must each be answered with false, not with an
    /// exception.
    /// </summary>
    [Theory]
    [InlineData("file:///etc/passwd")]
    [InlineData("mercavia-no-such-program --help")]
    [InlineData("")]
    public void Only_addresses_are_opened(string address) => Assert.False(Opener.Open(address));
}
