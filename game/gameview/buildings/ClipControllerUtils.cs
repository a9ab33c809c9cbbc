namespace Mercavia;

/// <summary>Colours of clips of buildings, which have fewer of them than there are players.</summary>
public static class ClipControllerUtils
{
    /// <summary>-1 for nobody's.</summary>
    public static int GetBuildingColor(PlayerColor color) =>
        color switch
        {
            PlayerColor.Blue => 4,
            PlayerColor.Blue2 or PlayerColor.Green => 3,
            PlayerColor.Red => 1,
            PlayerColor.Red2 or PlayerColor.Yellow => 2,
            _ => -1,
        };
}
