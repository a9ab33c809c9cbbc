using System.Numerics;

namespace Mercavia.Engine;

/// <summary>
/// A piece that stands on a foot, made of two pictures: it breathes ("idle"), looks about ("action"), hops on a tile further ("hop"),
/// leans into a hop that somebody else moves it through and gives on landing ("step"), is glad ("glad"), rejoices ("victory") and mourns ("mourn"). Bones are "piece", "foot" and "body".
/// </summary>
public static class Figurine
{
    /// <param name="body">Placed by its lower middle.</param>
    /// <param name="foot">Placed by the middle of its ground.</param>
    /// <param name="top">How far above the ground the body stands.</param>
    public static Figure Make(Sprite body, Sprite? foot, float top)
    {
        float height = body.Size.Y;
        return new Figure { Mix = .12f }
            .Bone("piece", null, 0, 0)
            .Bone("foot", "piece", 0, 0, foot)
            .Bone("body", "piece", 0, top, body.Pivoted(.5f, 0))
            .Add(Idle())
            .Add(Action(height))
            .Add(Jump("hop", height * .45f, .18f))
            .Add(Step())
            .Add(Jump("glad", height * .3f, .34f))
            .Add(Victory(height))
            .Add(Mourn(height));
    }

    static AnimationClip Idle() =>
        new AnimationClip("idle")
            .Keys(
                "body/Scale",
                new(0, Vector2.One),
                new(1.5f, new Vector2(.985f, 1.03f), Eases.InOutSine),
                new(3, Vector2.One, Eases.InOutSine)
            )
            .Keys("body/Angle", new(0, 0), new(.8f, 1.2f, Eases.InOutSine), new(2.3f, -1.2f, Eases.InOutSine), new(3, 0, Eases.InOutSine))
            .Looping();

    static AnimationClip Action(float height) =>
        new AnimationClip("action")
            .Keys(
                "body/Angle",
                new(0, 0),
                new(.25f, 12, Eases.OutSine),
                new(.6f, 12),
                new(.85f, -12, Eases.InOutSine),
                new(1.2f, -12),
                new(1.4f, 0, Eases.OutBack)
            )
            .Keys("body/Scale.X", new(0, 1), new(.6f, 1), new(.72f, .9f, Eases.InOutSine), new(.85f, 1, Eases.InOutSine))
            .Keys("piece/Place.Y", new(1.2f, 0), new(1.35f, height * .12f, Eases.OutQuad), new(1.5f, 0, Eases.InQuad))
            .Lasting(1.8f);

    static AnimationClip Step() =>
        new AnimationClip("step")
            .Keys("body/Angle", new(0, -4), new(.07f, -13, Eases.OutQuad), new(.19f, 3, Eases.InQuad), new(.32f, 0, Eases.OutBack))
            .Keys(
                "body/Scale",
                new(0, new Vector2(1.08f, .9f)),
                new(.06f, new Vector2(.92f, 1.12f), Eases.OutQuad),
                new(.15f, Vector2.One),
                new(.2f, new Vector2(1.16f, .8f)),
                new(.36f, Vector2.One, Eases.OutBack)
            );

    /// <summary>Stretches on the way up, gives on landing, and tells "landed".</summary>
    static AnimationClip Jump(string name, float height, float seconds) =>
        new AnimationClip(name)
            .Keys("piece/Place.Y", new(0, 0), new(seconds / 2, height, Eases.OutQuad), new(seconds, 0, Eases.InQuad))
            .Keys(
                "body/Scale",
                new(0, new Vector2(1.1f, .88f)),
                new(seconds * .3f, new Vector2(.93f, 1.1f), Eases.OutQuad),
                new(seconds * .8f, Vector2.One),
                new(seconds, new Vector2(1.14f, .84f)),
                new(seconds + .16f, Vector2.One, Eases.OutBack)
            )
            .Call(seconds, "landed");

    static AnimationClip Victory(float height)
    {
        const float Beat = .42f;
        var clip = new AnimationClip("victory");
        var places = new List<Keyframe>();
        var shapes = new List<Keyframe>();
        var angles = new List<Keyframe> { new(0, 0) };
        for (int i = 0; i < 4; i++)
        {
            bool last = i == 3;
            float from = i * Beat;
            // The last jump is the highest.
            places.AddRange([
                new(from, 0),
                new(from + Beat / 2, height * (last ? .75f : .4f), Eases.OutQuad),
                new(from + Beat * .98f, 0, Eases.InQuad),
            ]);
            shapes.Add(new(from, new Vector2(1.14f, .84f)));
            shapes.Add(new(from + Beat * .3f, new Vector2(.92f, 1.12f), Eases.OutQuad));
            angles.AddRange([new(from + Beat / 2, i % 2 == 1 ? -14 : 14, Eases.OutSine), new(from + Beat, 0, Eases.InSine)]);
            shapes.Add(new(from + Beat * .9f, Vector2.One, Eases.InOutSine));
            clip.Call(from + Beat * .98f, "landed");
        }
        return clip.Keys("piece/Place.Y", places.ToArray())
            .Keys("body/Scale", [.. shapes, new(4 * Beat + .2f, Vector2.One, Eases.OutBack)])
            .Keys("body/Angle", angles.ToArray())
            .Lasting(4 * Beat + .4f);
    }

    /// <summary>The head sinks, is shaken twice, and stays low.</summary>
    static AnimationClip Mourn(float height) =>
        new AnimationClip("mourn")
            .Keys(
                "body/Scale",
                new(0, Vector2.One),
                new(.6f, new Vector2(1.05f, .86f), Eases.InOutSine),
                new(1.8f, new Vector2(1.05f, .84f), Eases.InOutSine)
            )
            .Keys(
                "body/Angle",
                new(0, 0),
                new(.6f, -9, Eases.InOutSine),
                new(.9f, -3, Eases.InOutSine),
                new(1.2f, -12, Eases.InOutSine),
                new(1.5f, -5, Eases.InOutSine),
                new(1.8f, -10, Eases.InOutSine)
            )
            .Keys("body/Place.X", new(0, 0), new(.6f, height * .05f, Eases.InOutSine))
            .Lasting(2.4f);
}
