using Mercavia.Engine;

namespace Mercavia;

/// <summary>Where the effects of dice lie. Null, with a line in the log, for one that there isn't.</summary>
public static class DiceEffectProvider
{
    const string Folder = "SteamItems/Dice/Effects/";

    public static string? GetEndEffectPath(DiceEndEffects effect)
    {
        if (Enum.IsDefined(effect))
            return $"{Folder}{NameOf(effect.ToString())}_end";
        World.Current?.Log.Error($"Dice effects provider does not contains end effect \"{effect}\"");
        return null;
    }

    public static string? GetTailEffectPath(DiceTailEffects effect)
    {
        if (Enum.IsDefined(effect) && effect != DiceTailEffects.Dice3)
            return $"{Folder}{(effect == DiceTailEffects.Stars ? "star" : NameOf(effect.ToString()))}_tail";
        World.Current?.Log.Error($"Dice effects provider does not contains tail effect \"{effect}\"");
        return null;
    }

    /// <summary>The templates are called like the effects, but for the first letter.</summary>
    static string NameOf(string effect) => effect == nameof(DiceEndEffects.NONE) ? "" : char.ToLowerInvariant(effect[0]) + effect[1..];
}
