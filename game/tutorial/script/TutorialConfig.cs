using Mercavia.Engine;

namespace Mercavia;

/// <summary>The script of the lesson: what happens in it, one after another. A wrong step is an error when it's loaded.</summary>
public sealed class TutorialConfig : Asset
{
    public const string AssetPath = "Configs/TutorialConfig";

    /// <summary>In their order.</summary>
    readonly TutorialStepData[] _steps = [];

    /// <summary>Texts that name buttons read otherwise with a gamepad.</summary>
    readonly InputLocaleConfig _inputs = new();

    public IReadOnlyList<TutorialStepData> Steps => _steps;

    /// <summary>What is said for a text, to those who have these things in their hands.</summary>
    /// <param name="sums">That it names. What is said of a gamepad names buttons instead.</param>
    public RxLocale? GetText(string key, bool hasGamepad, object[] sums) =>
        hasGamepad && _inputs.TryGetGamepadLocaleKey(key, out var other, out var buttons)
            ? Localization.GetRxLocale(other, buttons ?? [])
            : Localization.GetRxLocale(key, sums);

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
