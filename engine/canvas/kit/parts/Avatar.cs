namespace Mercavia.Engine;

/// <summary>A player's figure in his colour.</summary>
public sealed class Avatar : Surface
{
    Glaze _glaze = Glaze.Sea;
    Sprite? _figure;
    SceneObject? _bot;

    public Glaze Glaze
    {
        get => _glaze;
        set
        {
            _glaze = value;
            Rebuild();
        }
    }

    public Picture Figure
    {
        set
        {
            _figure = value.Load(World);
            Rebuild();
        }
    }

    /// <summary>Hidden, the figure leaves its tile behind.</summary>
    public bool ShowsFigure
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Rebuild();
        }
    } = true;

    /// <summary>A figure of one of many: it may come some frames later.</summary>
    public Picture LateFigure
    {
        set => value.Bring(this, sprite =>
            {
                _figure = sprite;
                Rebuild();
            });
    }

    /// <summary>Whether a sign at the upper corner tells that no person plays here.</summary>
    public bool IsBot
    {
        set
        {
            if (value && _bot == null)
            {
                var sign = Kit.Surface(Object, new PlateLook(SkiaSharp.SKColors.White, Radius.Tag)).At(1, 0, 8, -8, 32, 32);
                Kit.Surface(sign.Object, new PlateLook(Ink.Soft, 8)).Fill(3, 3, 3, 3);
                Kit.Icon(sign.Object, Symbol.RobotFill, 20, SkiaSharp.SKColors.White).At(.5f, .5f);
                _bot = sign.Object;
            }
            _bot?.Active = value;
        }
    }

    void Rebuild() => Look = new AvatarLook(_glaze, ShowsFigure ? _figure : null);
}
