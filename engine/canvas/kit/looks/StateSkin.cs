namespace Mercavia.Engine;

/// <summary>Dresses a control that lies flat: one look a state, the old one fading into the new.</summary>
public sealed class StateSkin : Component
{
    Surface _surface = null!;
    StateMotion? _motion;
    Func<ControlState, Look?> _looks = null!;

    /// <summary>Puts the skin on an object.</summary>
    /// <param name="looks">Gives the look of a state; null shows nothing.</param>
    /// <param name="ring">Corners of the focus ring; 0 when the looks show the focus themselves.</param>
    public static StateSkin On(SceneObject o, Func<ControlState, Look?> looks, float ring = 0)
    {
        var skin = o.Add<StateSkin>();
        skin._looks = looks;
        skin._surface = o.Add<Surface>();
        skin._surface.Look = looks(ControlState.Rest);
        if (ring > 0)
            o.Add<FocusMark>().Radius = ring;
        // Added to an object that is awake already, it began without its looks.
        skin.Begin();
        return skin;
    }

    protected override void OnEnable() => Begin();

    protected override void OnDisable()
    {
        if (_motion != null)
            _motion.Moved -= Follow;
        _motion = null;
    }

    void Begin()
    {
        if (!ActiveAndEnabled || _surface == null || _motion != null)
            return;
        _motion = StateMotion.Of(this);
        _motion.Moved += Follow;
        _surface.Look = _looks(_motion.State);
    }

    void Follow() => _surface.ChangeTo(_looks(_motion!.State));
}
