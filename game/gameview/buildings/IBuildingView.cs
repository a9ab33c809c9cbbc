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

    void SetLevel(int level);

    void SetParent(SceneObject parent);

    void Release();
}
