namespace Mercavia;

/// <summary>The lesson can't go as it's written.</summary>
public sealed class TutorialScriptException(int step, string fault) : Exception($"Step {step} of the lesson: {fault}");
