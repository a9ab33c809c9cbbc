using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets the field on its object be written from the side on which its words begin.</summary>
public sealed class RtlInputFixer : Component
{
    InputField? _field;
    TextAlignmentFlipper? _flipper;
    string? _last;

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
        (_field, _flipper) = (field, new TextAlignmentFlipper(label));
        OnLateUpdate();
    }

    // What code writes into the field is told to nobody.
    protected override void OnLateUpdate()
    {
        if (_field == null || _last == _field.Content)
            return;
        _last = _field.Content;
        _flipper!.FlipAlignment(_last.Length == 0 ? Localization.IsCurrentLanguageRtl : _last.IsArabic());
    }
}
