namespace Mercavia;

/// <summary>A pair of dice: how they look in the air and at rest, and what they leave behind.</summary>
public sealed class DiceDefinition(SerializedDieDefinition item, string skin) : SkinItemDefinitionActivation(item, skin, "Dice", "Dice")
{
    public DiceEndEffects DiceEndEffect => item.EndEffect;

    public DiceTailEffects DiceTailEffect => item.TailEffect;

    /// <summary>Hidden from collections until it is owned.</summary>
    public bool DoHideIfUnavailable => item.DoHideIfUnavailable;

    public string SoundClipName => item.SoundClipName;

    /// <summary>An atlas of the tumbling die.</summary>
    public string DiceAnimationSpritesheetPath => FolderPath + "/AnimationSpritesheet";

    /// <summary>An atlas of its six faces; the ace is the last.</summary>
    public string DiceValuesPath => FolderPath + "/Values";

    /// <summary>Template of what happens where it lands; null or empty for nothing.</summary>
    public string? EndEffect => DiceEndEffect == DiceEndEffects.NONE ? "" : DiceEffectProvider.GetEndEffectPath(DiceEndEffect);

    /// <summary>Template of its trail; null or empty for none.</summary>
    public string? TailEffect => DiceTailEffect == DiceTailEffects.NONE ? "" : DiceEffectProvider.GetTailEffectPath(DiceTailEffect);
}

/// <summary>A pair of dice in its collection's file.</summary>
public sealed class SerializedDieDefinition : SerializedSkinItemWithAvailableProperty
{
    readonly bool _doHideIfUnavailable = default;
    readonly string _soundClipName = "";
    readonly DiceEndEffects _endEffect = default;
    readonly DiceTailEffects _tailEffect = default;

    public bool DoHideIfUnavailable => _doHideIfUnavailable;

    public string SoundClipName => _soundClipName;

    public DiceEndEffects EndEffect => _endEffect;

    public DiceTailEffects TailEffect => _tailEffect;
}
