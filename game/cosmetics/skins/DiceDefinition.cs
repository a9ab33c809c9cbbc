using Mercavia.Engine;

namespace Mercavia;

/// <summary>A pair of dice: how they look in the air and at rest, and what they leave behind.</summary>
public sealed class DiceDefinition() : SkinItemDefinition("Dice", "Dice")
{
    /// <summary>Hidden from collections until it is owned.</summary>
    public bool DoHideIfUnavailable { get; private set; }

    public string SoundClipName { get; private set; } = "";

    public DiceEndEffects DiceEndEffect { get; private set; }

    public DiceTailEffects DiceTailEffect { get; private set; }

    /// <summary>An atlas of the tumbling die.</summary>
    public string DiceAnimationSpritesheetPath => FolderPath + "/AnimationSpritesheet";

    /// <summary>An atlas of its six faces; the ace is the last.</summary>
    public string DiceValuesPath => FolderPath + "/Values";

    /// <summary>Template of what happens where it lands; empty for nothing.</summary>
    public string EndEffect => PathOf(DiceEndEffect);

    /// <summary>Template of its trail; empty for none.</summary>
    public string TailEffect => PathOf(DiceTailEffect);

    public static string PathOf(DiceEndEffects effect) => PathOf(effect == DiceEndEffects.NONE ? "" : NameOf(effect), "end");

    public static string PathOf(DiceTailEffects effect) => PathOf(effect switch
    {
        DiceTailEffects.NONE => "",
        DiceTailEffects.Stars => "star",
        _ => NameOf(effect),
    }, "tail");

    static string PathOf(string name, string end) => name.Length == 0 ? "" : $"SteamItems/Dice/Effects/{name}_{end}";

    static string NameOf<T>(T effect)
        where T : struct, Enum
    {
        if (!Enum.IsDefined(effect))
        {
            World.Current?.Log.Error($"Dice effects provider does not contain \"{effect}\"");
            return "";
        }
        string name = effect.ToString();
        return char.ToLowerInvariant(name[0]) + name[1..];
    }
}
