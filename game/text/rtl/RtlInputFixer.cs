using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets the field on its object be written from the side on which its words begin.</summary>
public sealed class RtlInputFixer : Component
{
    protected override void OnStart()
    {
        if (Get<InputField>() is not { } field)
        {
            World.Log.Error($"InputField is not found on {Object.Name} object");
            return;
        }
        if (field.Label is not { } label)
        {
            World.Log.Warning("Input field does not support arabic");
            return;
        }
        label.KeepsSide = true;
        var flipper = new TextAlignmentFlipper(label);
        flipper.FlipAlignment(Localization.IsCurrentLanguageRtl);
        field.Changed.Add(words => flipper.FlipAlignment(words.IsArabic()));
    }
}
