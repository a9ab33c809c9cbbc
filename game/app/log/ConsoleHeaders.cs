/*
 * Runs each feature name through Highlight once, when the class is initialised, so that log calls
 * share the finished strings instead of building them again.
 */
namespace Mercavia;

/// <summary>How the log lines of a feature begin.</summary>
public static class ConsoleHeaders
{
    public static readonly string Achievements = "Achievements".Highlight("white", true);
    public static readonly string CloudScript = "CloudScript".Highlight("yellow", true);
    public static readonly string Commands = "Commands".Highlight("lime", true);
    public static readonly string Decisions = "Decisions".Highlight("lime", true);
}
