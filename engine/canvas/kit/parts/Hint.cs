using System.Numerics;

namespace Mercavia.Engine;

/// <summary>
/// Explains its object in a bubble while a pointer rests on it, or the focus of a gamepad when there is more than words. It opens towards the
/// middle of the screen: what belongs to a thing at the edge lies between it and the edge.
/// </summary>
public sealed class Hint : Component, IPointerHover, IPointerLeave, IPointerDown, ISelected
{
    /// <summary>How far it rises above the canvas of its object: over open drop-down lists too.</summary>
    const int Lift = 6_000;

    const float Gap = 20;

    SceneObject? _bubble;
    bool _isPinned;

    /// <summary>Asked whenever the bubble opens, so that it may tell the present.</summary>
    public Func<string> Words { get; set; } = static () => "";

    /// <summary>Makes a bubble of one's own on the given ground, or none.</summary>
    public Func<SceneObject, Surface?>? Bubble { get; set; }

    /// <summary>A line under the object that tells its name: the bubble leaves that to be read.</summary>
    public Text? Foot { get; set; }

    public float HoverDelay => .5f;

    /// <summary>Shows it wherever the pointer goes, until something else is chosen or <see cref="Unpin"/> is called.</summary>
    public void Pin()
    {
        Show();
        _isPinned = true;
    }

    public void Unpin()
    {
        _isPinned = false;
        Hide();
    }

    public void OnPointerHover(PointerEvent e) => Show();

    public void OnSelect()
    {
        if (Bubble != null && !World.Selection.ByPointer)
            World.Tweens.Sequence(this).Call(HoverDelay, Show);
    }

    public void OnDeselect()
    {
        World.Tweens.Kill(this);
        Unpin();
    }

    void Show()
    {
        if (_bubble.Alive())
            return;
        var ground = Object;
        for (var o = Object; o != null; o = o.Parent)
            if (o.Get<Canvas>() != null)
                ground = o;
        var (min, max) = Area(ground.Rect);
        var screen = ground.Rect;
        float middle = (min.X + max.X) / 2;
        bool below = min.Y + max.Y > screen.Min.Y + screen.Max.Y;
        var probe =
            Bubble != null ? Bubble(ground)
            : Words() is { Length: > 0 } words ? Kit.Tooltip(ground, words, arrowUp: below)
            : null;
        if (probe == null)
            return;
        var size = probe.Rect.Size;
        float left = Math.Clamp(
            middle - size.X / 2,
            screen.Min.X + Space.Small,
            Math.Max(screen.Min.X + Space.Small, screen.Max.X - Space.Small - size.X)
        );
        probe.Look = new BubbleLook(Math.Clamp(middle - left, Radius.Field + 16, size.X - Radius.Field - 16), below);
        probe.Place(left - screen.Min.X, screen.Max.Y - (below ? min.Y - Gap : max.Y + Gap + size.Y));
        _bubble = probe.Object;
        var canvas = Object.GetInParents<Canvas>();
        (_bubble.Add<Canvas>().Layer, _bubble.Get<Canvas>()!.Order) = (canvas?.Layer ?? Drawing.DefaultLayer, (canvas?.Order ?? 0) + Lift);
        var fade = _bubble.Add<OpacityGroup>();
        fade.Opacity = 0;
        fade.FadeTo(1, Pace.Change);
    }

    /// <summary>The object's rectangle in points of another one.</summary>
    (Vector2 Min, Vector2 Max) Area(RectTransform ground)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var corner in Rect.WorldCorners.Concat(Foot?.Rect.WorldCorners ?? []))
            if (ground.TryToLocal(corner, out var p))
                (min, max) = (Vector2.Min(min, p), Vector2.Max(max, p));
        return (min, max);
    }

    void Hide()
    {
        _bubble?.Destroy();
        _bubble = null;
    }

    public void OnPointerLeave(PointerEvent e)
    {
        if (!_isPinned)
            Hide();
    }

    public void OnPointerDown(PointerEvent e) => Unpin();

    protected override void OnDisable() => Unpin();
}
