namespace Mercavia.Engine;

/// <summary>Sprites that belong together, in a fixed order: the frames of an animation, the faces of a die.</summary>
public sealed class Atlas(string name, IReadOnlyList<Sprite> sprites)
{
    public string Name { get; } = name;

    public IReadOnlyList<Sprite> Sprites { get; } = sprites;

    /// <summary>The sprite of that name, or null.</summary>
    public Sprite? this[string sprite] => Sprites.FirstOrDefault(s => s.Name == sprite);
}
