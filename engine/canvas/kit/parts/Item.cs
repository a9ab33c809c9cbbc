namespace Mercavia.Engine;

/// <summary>A thing to own, on a tile in the glaze of its grade. Dots name the grade without a colour.</summary>
public sealed class Item : TileButton
{
    Surface _thing = null!;
    SceneObject? _owned;
    Text? _count;
    Sprite? _sprite;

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

    /// <summary>One to five; 0 shows none.</summary>
    public int Dots
    {
        get;
        set
        {
            field = value;
            Rebuild();
        }
    }

    /// <summary>How many there are, as "×12"; empty shows nothing.</summary>
    public string Count
    {
        get => _count?.Content ?? "";
        set
        {
            if (_count == null)
            {
                if (value.Length == 0)
                    return;
                var plate = Kit.Surface(Face, new PlateLook(Ink.Dark.Faint(.75f), 14));
                _count = Kit.Text(plate.Object, TextStyle.Tiny with { Size = 20 }).Aligned(Alignment.Center).Fill();
            }
            _count.Content = value;
            var tag = _count.Object.Parent!;
            tag.Active = value.Length > 0;
            tag.Rect.At(1, 0, -6, 6, World.Fonts.Measure(value, 20, Weight.Extra) + 18, 28);
        }
    }

    /// <summary>Marks it with a tick as the player's own.</summary>
    public bool Owned
    {
        get => _owned?.Active == true;
        set
        {
            if (_owned == null && !value)
                return;
            _owned ??= Kit.Tick(Face, Glaze.Leaf).Place(7, 7, 30, 30).Object;
            _owned.Active = value;
        }
    }

    internal void Build(Picture picture, int dots)
    {
        _thing = Kit.Surface(Face, new ItemLook(null, 0)).Fill();
        _thing.TakesHits = false;
        Skin.Dress(worn => _thing.Opacity = worn == Glaze.Slate ? Kit.OffOpacity : 1);
        Dots = dots;
        Picture = picture;
    }

    void Rebuild() => _thing.Look = new ItemLook(_sprite, Dots);
}
