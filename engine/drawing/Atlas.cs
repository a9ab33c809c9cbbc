namespace Mercavia.Engine;

/// <summary>Sprites that belong together, in a fixed order: the frames of an animation, the faces of a die.</summary>
public sealed class Atlas(IReadOnlyList<Sprite> sprites)
{
    public IReadOnlyList<Sprite> Sprites { get; } = sprites;
}
