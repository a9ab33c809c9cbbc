namespace Mercavia.Engine;

/// <summary>Shows the focus ring round a control while keys or gamepads speak to it. The ring is made when it is first needed.</summary>
public sealed class FocusMark : Component
{
    StateMotion? _motion;
    Surface? _ring,
        _glow;

    /// <summary>Corners of the control, as they are drawn.</summary>
    public float Radius
    {
        get;
        set
        {
            field = value;
            if (_ring != null)
                (_ring.Look, _glow!.Look) = (new FocusLook(value, Glow: false), new FocusLook(value, Glow: true));
        }
    }

    protected override void OnEnable()
    {
        _motion = StateMotion.Of(this);
        _motion.Moved += Follow;
        Follow();
    }

    protected override void OnDisable() => _motion!.Moved -= Follow;

    void Follow()
    {
        float focus = _motion!.Focus;
        if (focus <= 0 && _ring == null)
            return;
        if (_ring == null)
        {
            _glow = Object.Add<Surface>();
            _ring = Object.Add<Surface>();
            _glow.TakesHits = _ring.TakesHits = false;
            Radius = Radius;
        }
        (_ring.Opacity, _glow!.Opacity) = (focus, focus * _motion.Breath);
    }
}
