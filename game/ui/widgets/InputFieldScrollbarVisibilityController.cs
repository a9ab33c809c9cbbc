using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets a long letter be read again in its field: while there is more than fits, wheel and scroll bar move it.</summary>
public sealed class InputFieldScrollbarVisibilityController : Component, IScroll
{
    Text _letter = null!;
    Scrollbar _bar = null!;

    /// <summary>What is out of sight, in units.</summary>
    float Hidden => Math.Max(0, _letter.Layout.Height - _letter.Rect.Height);

    protected override void OnCreate()
    {
        _letter = Get<InputField>()!.Label!;
        _bar = Kit.Scrollbar(Object);
        _bar.Changed.Keep(place => Move((place - 1) * Hidden));
        OnLateUpdate();
    }

    void Move(float up) => _letter.Shift = new Vector2(0, Math.Clamp(up, -Hidden, 0));

    void IScroll.OnScroll(PointerEvent e) => Move(_letter.Shift.Y + e.Wheel.Y * _letter.Layout.Lines[0].Height);

    protected override void OnLateUpdate()
    {
        _bar.Object.Active = Hidden > 0;
        if (Hidden == 0)
            return;
        _bar.Size = _letter.Rect.Height / _letter.Layout.Height;
        _bar.SetSilently(1 + _letter.Shift.Y / Hidden);
    }
}
