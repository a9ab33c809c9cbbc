using System.Reflection;
using System.Runtime;
using System.Runtime.CompilerServices;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Binds the program's code before it is called. Even what was compiled ahead is looked up and bound at its first call, one method after another,
/// and a match begins with thousands of first calls in one frame.
/// </summary>
static class CodeWarmUp
{
    const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance;

    /// <summary>Methods compiled here at which it's clear that nothing was compiled ahead; going on would keep a processor busy for long.</summary>
    const int MostCompiled = 1000;

    public static void Run(CancellationToken cancel)
    {
        long before = JitInfo.GetCompiledMethodCount(currentThread: true);
        foreach (var type in new[] { typeof(World), typeof(Entry) }.SelectMany(room => room.Assembly.GetTypes()))
        {
            // The runtime writes the methods of delegates itself.
            if (type.ContainsGenericParameters || type.IsInterface || type.IsSubclassOf(typeof(Delegate)))
                continue;
            foreach (var method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))
                // Those of another system's libraries can't be bound here.
                if (!method.IsAbstract && !method.ContainsGenericParameters && !method.Attributes.HasFlag(MethodAttributes.PinvokeImpl))
                    RuntimeHelpers.PrepareMethod(method.MethodHandle);
            if (cancel.IsCancellationRequested || JitInfo.GetCompiledMethodCount(currentThread: true) - before > MostCompiled)
                return;
        }
    }
}
