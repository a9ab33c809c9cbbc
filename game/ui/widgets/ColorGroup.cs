using Mercavia.Engine;

namespace Mercavia;

/// <summary>What shows only in one seat's colour: a pawn or a building has one for each.</summary>
public interface IColorGroup
{
    PlayerColor Color { get; }

    void Show(bool isVisible);
}

public sealed class ColorGroup(PlayerColor color, SceneObject? instance) : IColorGroup
{
    public PlayerColor Color => color;

    public void Show(bool isVisible) => instance.SetGoActive(isVisible);
}

/// <summary>Marks an object of a template as a colour's own.</summary>
public sealed class ColorGroupComponent : Component, IColorGroup
{
    public PlayerColor Color { get; set; }

    public void Show(bool isVisible) => Object.Active = isVisible;
}
