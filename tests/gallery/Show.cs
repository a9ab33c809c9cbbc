using System.Reflection;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>A scene of the gallery: one thing in all its states, or one effect as it runs.</summary>
sealed record Show(string Name, double[] At, Action<SceneObject> Build)
{
    /// <summary>Every marked method, by name.</summary>
    public static IReadOnlyList<Show> All { get; } =
        new[] { typeof(Show).Assembly, typeof(World).Assembly, Assembly.Load("Mercavia") }
            .SelectMany(assembly => assembly.GetTypes())
            .SelectMany(type =>
                type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            )
            .Select(method => (method, attribute: method.GetCustomAttribute<ShowcaseAttribute>()))
            .Where(found => found.attribute != null)
            .Select(found => new Show(found.attribute!.Name, found.attribute.At, found.method.CreateDelegate<Action<SceneObject>>()))
            .OrderBy(show => show.Name, StringComparer.Ordinal)
            .ToArray();

    /// <summary>Name of the canvas on which scenes stand that need no game.</summary>
    public const string Ground = "Gallery";

    /// <summary>Something in a scene wasn't as it should be.</summary>
    public static bool HasFailed { get; private set; }

    /// <summary>Always the same chance, so that pictures can be compared.</summary>
    public static World CreateWorld(int width, int height, string language)
    {
        var world = new World(
            new WorldOptions
            {
                Width = width,
                Height = height,
                Seed = 1,
            }
        );
        world.Do(() =>
        {
            if (Localization.IsLanguageSupported(language))
                Localization.SetLanguage(language);
        });
        // Also one that the game doesn't speak.
        world.Fonts.Language = language;
        world.Log.HasInfo = false;
        world.Log.Written += line =>
        {
            // A missing text or picture is one too.
            HasFailed = true;
            Console.Error.WriteLine($"{line.Kind}: {(line.Kind == LogKind.Exception ? line.Stack : line.Message)}");
        };
        return world;
    }

    /// <summary>Fills a world with the scene.</summary>
    public void Open(World world) =>
        world.Do(() =>
        {
            var canvas = new Template(Ground, static root => root.Add<Canvas>()).Instantiate(world);
            Build(canvas);
        });

    /// <summary>Takes the scene's pictures without a window.</summary>
    /// <param name="hands">What somebody does with it first, once it stands; each step gives a picture.</param>
    public IEnumerable<string> Save(string folder, int width, int height, string language, Hands? hands)
    {
        using var world = CreateWorld(width, height, language);
        Open(world);
        foreach (int i in Play(world))
            if (hands == null)
                yield return Snapshot.Save(world, Path.Combine(folder, At.Length == 1 ? $"{Name}.png" : $"{Name}-{i + 1}.png"));
        if (hands == null)
            yield break;
        foreach (var (i, step) in hands.Use(world).Index())
            yield return Snapshot.Save(world, Path.Combine(folder, $"{Name}-{hands.Name}-{i:00}{step}.png"));
    }

    /// <summary>Lets an open scene run, and stops at each of its moments.</summary>
    public IEnumerable<int> Play(World world)
    {
        const double Frame = 1 / 60.0;
        double time = 0;
        for (int i = 0; i < At.Length; i++)
        {
            for (; time < At[i] - Frame / 2; time += Frame)
                world.Step(Frame);
            yield return i;
        }
    }
}
