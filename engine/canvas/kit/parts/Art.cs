namespace Mercavia.Engine;

/// <summary>A coloured picture with a soft shadow of its own shape.</summary>
public sealed class Art : Surface
{
    Sprite? _sprite;
    Shadow? _shadow = Engine.Shadow.Art;

    public Picture Picture
    {
        set
        {
            _sprite = value.Load(World);
            Rebuild();
        }
    }

    /// <summary>The same for one of many: it may come some frames later.</summary>
    public Picture LatePicture
    {
        set => value.Bring(this, sprite =>
            {
                _sprite = sprite;
                Rebuild();
            });
    }

    /// <summary>Null for a picture that lies flat.</summary>
    public Shadow? Shadow
    {
        get => _shadow;
        set
        {
            _shadow = value;
            Rebuild();
        }
    }

    void Rebuild() => Look = _sprite == null ? null : new ArtLook(_sprite, _shadow);
}
