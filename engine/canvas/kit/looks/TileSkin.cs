namespace Mercavia.Engine;

/// <summary>
/// Dresses a control as a glazed tile: the face brightens under a pointer and sinks when pressed, with everything that lies on it.
/// Radius and edge follow from its height unless they are set.
/// </summary>
public sealed class TileSkin : Component
{
    /// <summary>How far a face rises towards a pointer.</summary>
    const float Lift = 2;

    Surface _body = null!,
        _pressedBody = null!,
        _face = null!,
        _lit = null!,
        _pressed = null!;
    StateMotion? _motion;
    Surface? _rim;
    Glaze? _worn;
    Action<Glaze>? _dressed;

    public Glaze Glaze
    {
        get;
        set => Set(ref field, value);
    } = Glaze.Shell;

    /// <summary>Worn while the control is selected; without one the tile gets a golden rim.</summary>
    public Glaze? Selected
    {
        get;
        set => Set(ref field, value);
    }

    public float? Radius
    {
        get;
        set => Set(ref field, value);
    }

    public float? Edge
    {
        get;
        set => Set(ref field, value);
    }

    public bool Gloss
    {
        get;
        set => Set(ref field, value);
    } = true;

    public bool Shadow
    {
        get;
        set => Set(ref field, value);
    } = true;

    /// <summary>Wears slate although it answers, for what the player can't have yet but may ask about.</summary>
    public bool Dull
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>How much of the ornament shows, from 0 to a quarter.</summary>
    public float Ornament
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Carries what lies on the tile, and moves with it.</summary>
    public SceneObject Face { get; private set; } = null!;

    /// <summary>The glaze that shows: another one while the control is chosen or disabled.</summary>
    internal Glaze Worn => _worn ?? Glaze;

    /// <summary>Tells the glaze that shows, at once and whenever glaze or size change: for whatever must be read on the tile.</summary>
    public void Dress(Action<Glaze> follow)
    {
        _dressed += follow;
        follow(Worn);
    }

    float EdgeNow =>
        Edge
        ?? (
            Rect.Height > 84 ? Engine.Edge.Large
            : Rect.Height > 70 ? Engine.Edge.Button
            : 5
        );

    float RadiusNow => Math.Min(Radius ?? Math.Min(Engine.Radius.Button, Rect.Height * .32f), Rect.Height / 2);

    /// <summary>Puts the skin on an object.</summary>
    /// <param name="focus">Whether the focus ring runs round this tile; a knob leaves that to its track.</param>
    public static TileSkin On(SceneObject o, Glaze glaze, bool focus = true)
    {
        var skin = o.Add<TileSkin>();
        skin._pressedBody = o.Add<Surface>();
        skin._body = o.Add<Surface>();
        if (focus)
            o.Add<FocusMark>();
        skin.Face = o.AddRect("Face");
        skin._face = skin.Face.Add<Surface>();
        skin._lit = skin.Face.Add<Surface>();
        skin._pressed = skin.Face.Add<Surface>();
        skin._face.TakesHits = skin._lit.TakesHits = skin._pressed.TakesHits = false;
        skin.Glaze = glaze;
        skin.Rebuild();
        return skin;
    }

    protected override void OnEnable()
    {
        _motion = StateMotion.Of(this);
        _motion.Moved += Follow;
        Rect.SizeChanged += Rebuild;
        _worn = null;
        Rebuild();
    }

    protected override void OnDisable()
    {
        _motion!.Moved -= Follow;
        Rect.SizeChanged -= Rebuild;
    }

    Glaze GlazeNow =>
        // What is chosen is to be seen, also where nobody can change it.
        StateNow.HasFlag(ControlState.Selected) && Selected is { } selected
            ? selected
        : Dull || StateNow.HasFlag(ControlState.Disabled) ? Glaze.Slate
        : Glaze;

    ControlState StateNow => _motion?.State ?? ControlState.Rest;

    void Rebuild()
    {
        if (Face == null)
            return;
        var glaze = GlazeNow;
        bool live = glaze != Glaze.Slate || (Dull && !StateNow.HasFlag(ControlState.Disabled)),
            fade = _worn != null && _worn != glaze;
        float edge = EdgeNow,
            radius = RadiusNow;
        _worn = glaze;
        void Wear(Surface surface, Look look)
        {
            if (fade)
                surface.ChangeTo(look);
            else
                surface.Look = look;
        }
        Wear(_pressedBody, new TileBodyLook(glaze, radius, edge, true, Shadow && live));
        Wear(_body, new TileBodyLook(glaze, radius, edge, false, Shadow && live));
        Wear(_face, new TileFaceLook(glaze, radius, false, Gloss && live, Ornament));
        _lit.Look = new TileFaceLook(
            glaze with
            {
                Light = glaze.Light.Lit(.3f),
                Base = glaze.Base.Mix(glaze.Light, .38f),
            },
            radius,
            false,
            Gloss,
            Ornament
        );
        _pressed.Look = new TileFaceLook(glaze, radius, true, false, Ornament);
        if (Get<FocusMark>() is { } mark)
            mark.Radius = radius;
        _rim?.Look = new RimLook(radius);
        _dressed?.Invoke(glaze);
        Place();
    }

    void Follow()
    {
        if (GlazeNow != _worn)
            Rebuild();
        else
            Place();
    }

    void Place()
    {
        float press = _motion?.Press ?? 0,
            hover = _motion?.Hover ?? 0,
            edge = EdgeNow;
        float sunk = press * (edge - 2) - hover * (1 - press) * Lift;
        Face.Rect.Fill(0, sunk, 0, edge - sunk);
        // The pressed parts lie below and above the others, so that no fading shows the ground.
        (_pressedBody.Opacity, _body.Opacity) = (press > 0 ? 1 : 0, 1 - press);
        (_lit.Opacity, _pressed.Opacity) = (hover * (1 - press), press);
        float chosen = Selected == null ? _motion?.Selected ?? 0 : 0;
        if (_rim == null && chosen > 0)
        {
            _rim = Object.Add<Surface>();
            (_rim.Look, _rim.TakesHits) = (new RimLook(RadiusNow), false);
        }
        _rim?.Opacity = chosen;
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Rebuild();
    }
}
