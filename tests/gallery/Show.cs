using System.Reflection;
using Mercavia.Engine;
using Mercavia.Tests.Input;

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
            var canvas = new Template("Gallery", static root => root.Add<Canvas>()).Instantiate(world);
            Build(canvas);
        });

    /// <summary>Takes the scene's pictures without a window.</summary>
    /// <param name="presses">What somebody does with a gamepad first, such as "down down south"; each gives a picture.</param>
    public IEnumerable<string> Save(string folder, int width, int height, string language, string? presses)
    {
        using var world = CreateWorld(width, height, language);
        Open(world);
        if (presses != null)
        {
            var player = new PadPlayer(world);
            int count = 0;
            foreach (string press in presses.Split(' ', StringSplitOptions.RemoveEmptyEntries).Prepend(".5"))
            {
                player.Press(press);
                yield return Snapshot.Save(world, Path.Combine(folder, $"{Name}-pad-{count++:00}{press}.png"));
            }
            yield break;
        }
        const double Frame = 1 / 60.0;
        double time = 0;
        for (int i = 0; i < At.Length; i++)
        {
            for (; time < At[i] - Frame / 2; time += Frame)
                world.Step(Frame);
            yield return Snapshot.Save(world, Path.Combine(folder, At.Length == 1 ? $"{Name}.png" : $"{Name}-{i + 1}.png"));
        }
    }
}
