namespace Mercavia;

/// <summary>The layers in which the game is drawn, from the back to the front.</summary>
public static class DrawingLayers
{
    public const string Background = "Background",
        Default = Engine.Drawing.DefaultLayer,
        GameField = "GameField",
        Characters = "Characters",
        Signs = "Signs",
        UI = "UI";

    public static readonly string[] All = [Background, Default, GameField, Characters, Signs, UI];
}
