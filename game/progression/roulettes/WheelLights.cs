using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Lamps on a wheel's rim: one after another begins to blink until it's known what comes, and then sparks fly from all of them.</summary>
sealed class WheelLights : Component
{
    const int Lamps = 12,
        SparksOfLamp = 2;

    /// <summary>Seconds from one lamp to the next, that each takes to light up or go out, and that sparks fly.</summary>
    const float Pause = .3f,
        BlinkTime = .5f,
        SparkTime = .7f;

    const float LampSize = 120,
        SparkSize = 34,
        SparkWay = 150;

    (Surface Light, Vector2 Out)[] _lamps = [];

    /// <param name="rim">Distance of the lamps from the middle.</param>
    public static WheelLights Add(SceneObject wheel, float rim)
    {
        var lights = wheel.AddRect("Lights").Add<WheelLights>().Fill();
        lights._lamps =
        [
            .. Enumerable
                .Range(0, Lamps)
                .Select(i =>
                {
                    var (sin, cos) = MathF.SinCos(i * MathF.Tau / Lamps);
                    var lamp = Kit.Surface(lights.Object, new GlowLook(SKColors.White.Mix(Glaze.Sun.Light, .4f)))
                        .At(.5f, .5f, sin * rim, -cos * rim, LampSize, LampSize);
                    (lamp.TakesHits, lamp.Opacity) = (false, 0);
                    return (lamp, new Vector2(sin, cos));
                }),
        ];
        return lights;
    }

    public void Blink()
    {
        foreach (var (i, (light, _)) in _lamps.Index())
            light.FadeTo(1, BlinkTime).After(i * Pause).Endless(backAndForth: true).Alone();
    }

    /// <param name="sparkle">Not where the wheel was only told to rest.</param>
    public void GoOut(bool sparkle)
    {
        foreach (var (light, way) in _lamps)
        {
            if (sparkle)
            {
                light.Opacity = 1;
                for (int i = 0; i < SparksOfLamp; i++)
                    Throw(light, way);
            }
            light.FadeTo(0, BlinkTime).Alone();
        }
    }

    void Throw(Surface lamp, Vector2 way)
    {
        var spark = Kit.Surface(Object, new SparkLook(World.Random.Next(2) == 0 ? SKColors.White : Glaze.Sun.Light));
        spark.TakesHits = false;
        spark.Rect.At(.5f, .5f, 0, 0, SparkSize, SparkSize, new(.5f)).AnchoredPosition = lamp.Rect.AnchoredPosition;
        var side = new Vector2(way.Y, -way.X) * (World.Random.NextSingle() - .5f);
        spark
            .Rect.SlideTo(lamp.Rect.AnchoredPosition + (way + side) * SparkWay * (.4f + .6f * World.Random.NextSingle()), SparkTime)
            .By(Eases.OutCubic);
        spark.Rect.TurnTo(180, SparkTime);
        spark.FadeTo(0, SparkTime).By(Eases.In).Then(spark.Object.Destroy);
    }

    sealed record SparkLook(SKColor Color) : Look
    {
        public override void Draw(SKCanvas canvas, SKRect area) => canvas.Spark(area.MidX, area.MidY, area.Width / 2, Color);
    }
}
