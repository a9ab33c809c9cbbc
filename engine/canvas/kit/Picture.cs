namespace Mercavia.Engine;

/// <summary>
/// Names a picture for the kit: a sprite, or the name of one in the packaged sets. Signs of one colour are "house-fill", coloured art
/// is "panda"; a path with a slash leads to any other picture of the content.
/// </summary>
public readonly struct Picture
{
    const string Signs = "pictures/ph/",
        Art = "pictures/fluent-emoji/";

    readonly string? _name;
    readonly Sprite? _sprite;

    Picture(string? name, Sprite? sprite) => (_name, _sprite) = (name, sprite);

    public static implicit operator Picture(string? name) => new(name, null);

    public static implicit operator Picture(Sprite? sprite) => new(null, sprite);

    public bool IsNone => _sprite == null && string.IsNullOrEmpty(_name);

    internal Sprite? Sign(World world) => Find(world, Signs);

    internal Sprite? Colored(World world) => Find(world, Art);

    Sprite? Find(World world, string set) =>
        IsNone ? null : _sprite ?? world.Assets.Load<Sprite>(_name!.Contains('/') ? _name : set + _name);
}
