namespace Mercavia;

/// <summary>Leads team colours back to those that every match knows.</summary>
public static class HelperUtils
{
    /// <summary>The second blue and red become the first; the others stay.</summary>
    public static PlayerColor GetColor(PlayerColor color) =>
        color switch
        {
            PlayerColor.Blue2 => PlayerColor.Blue,
            PlayerColor.Red2 => PlayerColor.Red,
            _ => color,
        };
}
