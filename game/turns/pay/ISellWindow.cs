namespace Mercavia;

/// <summary>The window in which a player picks what he sells.</summary>
public interface ISellWindow : ITurnWindow
{
    /// <summary>A cell was tapped on the board.</summary>
    void Toggle(int cellId);
}
