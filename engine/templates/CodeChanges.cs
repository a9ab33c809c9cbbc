using System.Reflection.Metadata;
using Mercavia.Engine;

[assembly: MetadataUpdateHandler(typeof(CodeChanges))]

namespace Mercavia.Engine;

/// <summary>
/// Counts how often "dotnet watch" has put changed code into the running process. Worlds compare the count once a frame.
/// </summary>
static class CodeChanges
{
    static int _count;

    public static int Count => Volatile.Read(ref _count);

    /// <summary>Called by the runtime, on a thread of its own.</summary>
    internal static void UpdateApplication(Type[]? changed) => Interlocked.Increment(ref _count);
}
