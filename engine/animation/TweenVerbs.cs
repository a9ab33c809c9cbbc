using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>The usual tweens, as verbs of what they move. All times are in seconds.</summary>
public static class TweenVerbs
{
    /// <summary>To a place in the world.</summary>
    public static Tween MoveTo(this Transform transform, Vector3 place, float seconds) =>
        Of(transform, static t => t.Position, static (t, value) => t.Position = value, place, seconds);

    /// <summary>To a place in the parent.</summary>
    public static Tween MoveLocalTo(this Transform transform, Vector3 place, float seconds) =>
        Of(transform, static t => t.LocalPosition, static (t, value) => t.LocalPosition = value, place, seconds);

    /// <summary>Along a smooth curve from where it stands through places in the world, at one speed.</summary>
    public static Tween MoveAlong(this Transform transform, IReadOnlyList<Vector3> places, float seconds) =>
        Of(transform, static t => t.Position, static (t, value) => t.Position = value, places[^1], seconds, new Curve(places).At);

    public static Tween ScaleTo(this Transform transform, Vector3 scale, float seconds) =>
        Of(transform, static t => t.LocalScale, static (t, value) => t.LocalScale = value, scale, seconds);

    public static Tween ScaleTo(this Transform transform, float scale, float seconds) =>
        transform.ScaleTo(new Vector3(scale, scale, 1), seconds);

    /// <summary>To an angle within the parent: through every angle on the way, several turns too, or the shortest way.</summary>
    public static Tween TurnTo(this Transform transform, float angle, float seconds, bool shortest = false) =>
        Of(
            transform,
            static t => t.LocalRotation,
            static (t, value) => t.LocalRotation = value,
            angle,
            seconds,
            shortest ? Shortest : null
        );

    /// <summary>To an anchored position.</summary>
    public static Tween SlideTo(this RectTransform rect, Vector2 position, float seconds) =>
        Of(rect, static r => r.AnchoredPosition, static (r, value) => r.AnchoredPosition = value, position, seconds);

    /// <summary>Moves both anchors, lower left and upper right as shares of the parent.</summary>
    public static Tween AnchorsTo(this RectTransform rect, Vector2 min, Vector2 max, float seconds) =>
        Of(
            rect,
            static r => new Vector4(r.AnchorMin, r.AnchorMax.X, r.AnchorMax.Y),
            static (r, value) => (r.AnchorMin, r.AnchorMax) = (new Vector2(value.X, value.Y), new Vector2(value.Z, value.W)),
            new Vector4(min, max.X, max.Y),
            seconds
        );

    /// <summary>To an opacity from 0 to 1.</summary>
    public static Tween FadeTo(this Graphic graphic, float opacity, float seconds) =>
        On(graphic, static g => g.Color.Alpha / 255f, static (g, value) => g.Color = Faded(g.Color, value), opacity, seconds);

    /// <summary>To an opacity from 0 to 1.</summary>
    public static Tween FadeTo(this SpriteRenderer sprite, float opacity, float seconds) =>
        On(sprite, static s => s.Color.Alpha / 255f, static (s, value) => s.Color = Faded(s.Color, value), opacity, seconds);

    /// <summary>To an opacity from 0 to 1.</summary>
    public static Tween FadeTo(this OpacityGroup group, float opacity, float seconds) =>
        On(group, static g => g.Opacity, static (g, value) => g.Opacity = value, opacity, seconds);

    /// <summary>To a height of the picture in units of the world.</summary>
    public static Tween ZoomTo(this Camera camera, float height, float seconds) =>
        On(camera, static c => c.Height, static (c, value) => c.Height = value, height, seconds);

    static Tween Of<TTarget, T>(
        TTarget transform,
        Func<TTarget, T> get,
        Action<TTarget, T> set,
        T end,
        float seconds,
        Func<T, T, float, T>? mix = null
    )
        where TTarget : Transform =>
        new ValueTween<TTarget, T>(transform.Object.World, transform.Object, transform, get, set, end, seconds, mix);

    static Tween On<TTarget, T>(TTarget component, Func<TTarget, T> get, Action<TTarget, T> set, T end, float seconds)
        where TTarget : Component => new ValueTween<TTarget, T>(component.World, component, component, get, set, end, seconds);

    static SKColor Faded(SKColor color, float opacity) => color.WithAlpha((byte)Math.Clamp(MathF.Round(opacity * 255), 0, 255));

    static float Shortest(float from, float to, float share)
    {
        float way = (to - from) % 360;
        return from
            + (
                way > 180 ? way - 360
                : way < -180 ? way + 360
                : way
            ) * share;
    }
}
