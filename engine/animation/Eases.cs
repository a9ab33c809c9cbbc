using System.Reflection;

namespace Mercavia.Engine;

/// <summary>
/// The curves of motion, to hand to a tween or to call on their own. <see cref="Out"/>, <see cref="In"/> and <see cref="Back"/> are
/// the look's own: what arrives takes the first, what leaves the second, what pops up the third.
/// </summary>
public static class Eases
{
    static readonly Dictionary<string, Ease> ByName = typeof(Eases)
        .GetMethods(BindingFlags.Static | BindingFlags.Public)
        .Where(method => method.ReturnType == typeof(float) && method.GetParameters().Length == 1)
        .ToDictionary(method => method.Name, method => method.CreateDelegate<Ease>(), StringComparer.OrdinalIgnoreCase);

    /// <summary>What a tween takes that was told nothing else.</summary>
    public static readonly Ease Default = Out;

    /// <summary>The curve of that name in any case, as "outSine"; null for an unknown one.</summary>
    public static Ease? Named(string name) => ByName.GetValueOrDefault(name);

    public static float Linear(float t) => t;

    public static float Out(float t) => Bezier(t, .2f, .8f, .2f, 1);

    public static float In(float t) => Bezier(t, .5f, 0, .9f, .4f);

    public static float Back(float t) => Bezier(t, .34f, 1.45f, .64f, 1);

    public static float InSine(float t) => 1 - MathF.Cos(t * MathF.PI / 2);

    public static float OutSine(float t) => MathF.Sin(t * MathF.PI / 2);

    public static float InOutSine(float t) => (1 - MathF.Cos(t * MathF.PI)) / 2;

    public static float InQuad(float t) => t * t;

    public static float OutQuad(float t) => 1 - InQuad(1 - t);

    public static float InOutQuad(float t) => Both(InQuad, t);

    public static float InCubic(float t) => t * t * t;

    public static float OutCubic(float t) => 1 - InCubic(1 - t);

    public static float InOutCubic(float t) => Both(InCubic, t);

    public static float InQuint(float t) => t * t * t * t * t;

    public static float OutQuint(float t) => 1 - InQuint(1 - t);

    public static float InCirc(float t) => 1 - MathF.Sqrt(Math.Max(0, 1 - t * t));

    public static float OutCirc(float t) => 1 - InCirc(1 - t);

    public static float InBack(float t) => t * t * (2.70158f * t - 1.70158f);

    public static float OutBack(float t) => 1 - InBack(1 - t);

    public static float OutBounce(float t)
    {
        const float Steepness = 7.5625f,
            Part = 2.75f;
        (float top, float floor) = t switch
        {
            < 1 / Part => (0f, 0f),
            < 2 / Part => (1.5f, .75f),
            < 2.5f / Part => (2.25f, .9375f),
            _ => (2.625f, .984375f),
        };
        t -= top / Part;
        return Steepness * t * t + floor;
    }

    static float Both(Ease ease, float t) => t < .5f ? ease(2 * t) / 2 : 1 - ease(2 - 2 * t) / 2;

    /// <summary>A curve from (0, 0) to (1, 1) by its two handles, as style sheets write them.</summary>
    static float Bezier(float x, float x1, float y1, float x2, float y2)
    {
        if (x is <= 0 or >= 1)
            return Math.Clamp(x, 0, 1);
        // Finds the curve's parameter where it passes x. The curve rises all the way, so halving always gets there.
        float low = 0,
            high = 1,
            s = x;
        for (int i = 0; i < 20; i++)
        {
            float off = At(s, x1, x2) - x;
            if (Math.Abs(off) < 1e-5f)
                break;
            if (off > 0)
                high = s;
            else
                low = s;
            s = (low + high) / 2;
        }
        return At(s, y1, y2);

        static float At(float s, float a, float b) => ((1 - s) * (3 * a * (1 - s) + 3 * b * s) + s * s) * s;
    }
}
