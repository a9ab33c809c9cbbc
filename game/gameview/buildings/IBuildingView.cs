using Mercavia.Engine;

namespace Mercavia;

/// <summary>The building of one cell. Every change is shown: what stands there comes down first.</summary>
public interface IBuildingView
{
    /// <summary>A change of level is through: the old one is gone and the new one stands, or nothing.</summary>
    event Action? Dissappeared;

    /// <summary>-1 while nothing stands there.</summary>
    int CurrentLevel { get; }

    /// <summary>Whose colours it wears.</summary>
    PlayerColor PlayerColor { set; }

    /// <summary>Its cell is without light.</summary>
    bool IsDarkened { set; }

    /// <param name="level">-1 takes it down. More than there are means the highest.</param>
    void SetLevel(int level);

    /// <summary>Puts another level on what stands there, without taking that down.</summary>
    void Stack(int level);

    void Release();

    void SetParent(SceneObject parent);
}
