/*
 * Looks for leaks by opening and closing the menu windows many times and comparing what the world
 * still holds before and after. Visit works the windows, Live lets the game settle, and Count
 * walks by reflection over all that can be reached from the world, tallying scene objects and
 * delegates.
 */
using System.Reflection;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Tests.App;

public sealed class WindowLeakTests : IDisposable
{
    /// <summary>
    /// Also the threshold: something left behind once per round grows by at least 8.
    /// </summary>
    const int Rounds = 8;

    readonly BackendService _backend = new();
    readonly GameRun _run;

    public WindowLeakTests() => _run = new GameRun(new InProcessConnection(_backend));

    public void Dispose()
    {
        _run.Dispose();
        _backend.Dispose();
    }

    [Fact]
    public void A_window_that_has_closed_leaves_neither_parts_nor_listeners_behind()
    {
        _run.Until(() => _run.IsReady);
        LogicAtomWindowLobby[] windows = [.. _run.MenuWindows];
        Assert.NotEmpty(windows);
        // What they load once stays.
        Visit(windows, 2);
        var before = Count();
        Visit(windows, Rounds);
        // Growth below one per round is tolerated, as caches may still fill: from 10 to 17 passes,
        // from 10 to 18 fails. A kind not seen before counts from zero.
        Assert.Equal([], Count().Where(kind => kind.Value - before.GetValueOrDefault(kind.Key) >= Rounds));
    }

    void Visit(LogicAtomWindowLobby[] windows, int rounds)
    {
        for (int i = 0; i < rounds; i++)
            foreach (var window in windows)
            {
                _run.World.Do(() => _run.Services.LobbyUIManager.ShowWindow(window));
                Live(.5);
                _run.World.Do(() => _run.Services.LobbyUIManager.CloseWindow(window));
                Live(.5);
            }
        // Leaves time for closing animations and late answers, which would otherwise be counted as
        // left behind.
        Live(5);
    }

    /// <summary>And until nobody waits for an answer.</summary>
    void Live(double seconds)
    {
        double end = _run.World.Clock.RealTime + seconds;
        _run.Until(() => _run.World.Clock.RealTime >= end && !_run.IsWaiting);
        _run.World.Step(.1);
    }

    /// <summary>Counts scene objects, and listeners by their method, in all that the world still holds.</summary>
    Dictionary<string, int> Count()
    {
        var counts = new Dictionary<string, int>();
        var fields = new Dictionary<Type, FieldInfo[]>();
        // Compares by reference, so that two equal objects are both counted and a cycle is walked
        // only once.
        var seen = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var left = new Stack<object>([_run.World]);
        while (left.TryPop(out object? thing))
        {
            var type = thing.GetType();
            // Not followed: values without references, and objects of the runtime or of native
            // code, which lead out of the game's own data.
            if (
                type.IsPrimitive
                || thing is string or MemberInfo or Pointer or Thread or Task
                || type.Namespace is "SkiaSharp" or "System.Threading"
            )
                continue;
            // Values come boxed anew at each reading, so remembering them would be of no use.
            if (!type.IsValueType && !seen.Add(thing))
                continue;
            if (thing is SceneObject or Delegate)
            {
                // Named by method and not by instance, so that the same listener added in each
                // round adds up under one key.
                string kind = thing is Delegate listener ? $"{listener.Method.DeclaringType}.{listener.Method.Name}" : nameof(SceneObject);
                counts[kind] = counts.GetValueOrDefault(kind) + 1;
            }
            if (!fields.TryGetValue(type, out var all))
                fields[type] = all = [.. FieldsOf(type)];
            // Arrays are followed by their elements, everything else by its fields, which for a
            // delegate include its target.
            foreach (object? part in thing is Array array ? array.Cast<object?>() : all.Select(field => field.GetValue(thing)))
                if (part != null)
                    left.Push(part);
        }
        return counts;
    }

    /// <summary>
    /// Reflection does not return the private fields of base types, so each level is asked for its
    /// own and the chain is followed up to the root. Static fields are left out.
    /// </summary>
    static IEnumerable<FieldInfo> FieldsOf(Type? type) =>
        type == null
            ? []
            : type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(field => !field.FieldType.IsPrimitive && !field.FieldType.IsPointer && !field.FieldType.IsByRefLike)
                .Concat(FieldsOf(type.BaseType));
}
