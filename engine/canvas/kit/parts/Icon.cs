using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>A sign of one colour.</summary>
public sealed class Icon : Surface
{
    Sprite? _sprite;
    SKColor _ink = Ink.Text;
    TextRelief? _relief;

    /// <summary>What it shows.</summary>
    public Picture Picture
    {
        set
        {
            _sprite = value.Load(World);
            Rebuild();
        }
    }

    public SKColor Tone
    {
        get => _ink;
        set
        {
            _ink = value;
            Rebuild();
        }
    }

    /// <summary>The copy below it, where it stands on a glaze.</summary>
    public TextRelief? Relief
    {
        get => _relief;
        set
        {
            _relief = value;
            Rebuild();
        }
    }

    void Rebuild() => Look = _sprite == null ? null : new SignLook(_sprite, _ink, _relief);
}
