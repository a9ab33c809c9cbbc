using Mercavia.Engine;

namespace Mercavia;

/// <summary>The line round whatever gamepad or keys have chosen, in one colour everywhere. Switched on and off with the focus.</summary>
public sealed class MercaviaOutline : Outline
{
    /// <summary>Keeps its own colour.</summary>
    public bool OverrideGlobalSettings { get; set; }

    protected override void OnCreate()
    {
        if (
            !OverrideGlobalSettings
            && World.Assets.Load<GlobalSelectionOutlineSettings>("Configs/GlobalSelectionOutlineSettings") is { } settings
        )
            Color = settings.OutlineColor;
    }
}
