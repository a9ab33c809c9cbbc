namespace Mercavia;

/// <summary>What happens when a background is shown. Stored as numbers.</summary>
public enum BackgroundEndEffect
{
    NONE = 0,
    Legendary = 1,
    Legendary1 = 2,
}

/// <summary>What a background leaves behind. Stored as numbers; there is nothing yet.</summary>
public enum BackgroundTailEffect
{
    NONE = 0,
}

/// <summary>Where the effects of backgrounds lie.</summary>
public static class BackgroundEffectProvider
{
    const string Folder = "SteamItems/Background/Effects/";

    public static string GetEndEffectPath(BackgroundEndEffect effect) =>
        $"{Folder}{effect switch { BackgroundEndEffect.NONE => "", BackgroundEndEffect.Legendary => "legendary", BackgroundEndEffect.Legendary1 => "legendary1", _ => throw new KeyNotFoundException($"{effect}") }}_end";

    public static string GetTailEffectPath(BackgroundTailEffect effect) =>
        effect == BackgroundTailEffect.NONE ? Folder + "_tail" : throw new KeyNotFoundException($"{effect}");
}
