namespace Mercavia.Engine;

/// <summary>
/// What the kit shows: a coloured picture as <c>Emoji.Panda</c>, a sign as <c>Symbol.HouseFill</c>, any sprite, or a picture of the
/// content that data names by its path.
/// </summary>
public readonly struct Picture
{
    readonly Sprite? _sprite;
    readonly Func<Sprite?>? _load;

    Picture(string? path, Sprite? sprite, Func<Sprite?>? load = null) => (Path, _sprite, _load) = (path, sprite, load);

    public static implicit operator Picture(Sprite? sprite) => new(null, sprite);

    public static Picture At(string path) => new(path, null);

    /// <summary>A picture that somebody else finds, once it is needed.</summary>
    public static Picture At(string path, Func<Sprite?> load) => new(path, null, load);

    /// <summary>A picture as data names it: a coloured one, as "panda", a sign, as "house-fill", or any by its path.</summary>
    public static Picture Named(string? name) =>
        string.IsNullOrEmpty(name) ? default
        : name.Contains('/') ? At(name)
        : name.EndsWith("-fill", StringComparison.Ordinal) || name.EndsWith("-bold", StringComparison.Ordinal) ? At("pictures/ph/" + name)
        : At("pictures/fluent-emoji/" + name);

    /// <summary>Its place in the content, unless it is a sprite.</summary>
    public string? Path { get; }

    public bool IsNone => _sprite == null && Path == null;

    public Sprite? Load(World world) =>
        _load != null ? _load()
        : Path == null ? _sprite
        : world.Assets.Load<Sprite>(Path);

    /// <summary>
    /// Shows it as soon as it stands ready, at once or some frames later, so that a page full of pictures opens without a halt. Only the last
    /// one that an owner asked for comes.
    /// </summary>
    public void Bring(Component owner, Action<Sprite?> show) => LatePictures.Of(owner.World).Bring(owner, this, show);
}
