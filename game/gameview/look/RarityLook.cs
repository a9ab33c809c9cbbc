using Mercavia.Engine;

namespace Mercavia;

/// <summary>How the grades of collectable things look, the most common first; a tile shows as many dots as its grade counts from 1.</summary>
public static class RarityLook
{
    public static IReadOnlyList<Glaze> Glazes { get; } =
    [
        Glaze.Parse("#C6D2DF", "#8D9DB3", "#5E6C82", "#FFFFFF"),
        Glaze.Parse("#90E3A0", "#3BB266", "#1F7742", "#FFFFFF"),
        Glaze.Parse("#85C5FF", "#2B84E6", "#1655A3", "#FFFFFF"),
        Glaze.Parse("#D0A2FF", "#8C46DF", "#5A2399", "#FFFFFF"),
        Glaze.Parse("#FFE08A", "#F99A12", "#B05A00", "#FFFFFF"),
    ];
}
