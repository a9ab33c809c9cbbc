using Mercavia.Engine;

namespace Mercavia;

/// <summary>The script of the lesson: what happens in it, one after another. A wrong step is an error when it's loaded.</summary>
public sealed class TutorialConfig : Asset
{
    public const string AssetPath = "Configs/TutorialConfig";

    /// <summary>In their order.</summary>
    readonly TutorialStepData[] _steps = [];

    public IReadOnlyList<TutorialStepData> Steps => _steps;

    /// <summary>Where a lesson goes on that was interrupted at a step; at its beginning when the script has no such place any more.</summary>
    public int IndexOf(int checkpoint) => Math.Max(0, Array.FindIndex(_steps, step => step.IsCheckpoint && step.Id == checkpoint));

    protected override void OnLoaded()
    {
        var ids = new HashSet<int>();
        foreach (var step in _steps)
            if ((step.FindFault() ?? (ids.Add(step.Id) ? null : "its number is taken")) is { } fault)
                throw new TutorialScriptException(step.Id, fault);
    }
}
