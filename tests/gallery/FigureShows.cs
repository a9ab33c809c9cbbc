/*
 * Builds two gallery scenes: six figures that each loop a clip of their own, and a chart in which
 * dots draw the easing curves. Figures makes a foot and a skeleton for each clip. Curves finds the
 * names by reflection and fetches each function through Eases.Named, so a new curve appears by
 * itself as long as Named knows it.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

static class FigureShows
{
    [Showcase("figures", At = [.09, .3, .6, .85, 1.2, 1.5])]
    static void Figures(SceneObject root)
    {
        string[] clips = ["idle", "action", "hop", "glad", "victory", "mourn"],
            art = ["panda", "frog", "penguin", "bear", "unicorn", "rabbit-face"];
        // Clip, art and colour belong together by index, so a new clip needs an entry in all
        // three.
        var colors = new[] { Glaze.Sea, Glaze.Leaf, Glaze.Coral, Glaze.Sun, Glaze.Iris, Glaze.Night };
        for (int i = 0; i < clips.Length; i++)
        {
            var glaze = colors[i];
            var foot = Sprite.Drawn(
                "foot",
                130,
                60,
                canvas =>
                {
                    // Painted from the bottom up: each oval lies higher and is smaller, from 62
                    // wide at y 36 to 46 at y 20, which builds a stepped stand.
                    foreach (var (y, color) in new[] { (36f, glaze.Edge), (30f, SKColors.White), (26f, glaze.Base), (20f, glaze.Light) })
                    {
                        using var paint = new SKPaint { Color = color, IsAntialias = true };
                        canvas.DrawOval(65, y, 62 - (36 - y), 20 - (36 - y) / 3, paint);
                    }
                },
                new Vector2(.5f, .4f)
            );
            // Taking 2.5 off centres the six, from -725 to 725.
            var place = root.AddRect(clips[i]).Rect.At(.5f, .5f, (i - 2.5f) * 290, 160, 10, 10);
            var pawn = place.Object.Add<Skeleton>();
            pawn.Figure = Figurine.Make(root.World.Assets.Load<Sprite>("pictures/fluent-emoji/" + art[i])!.Sized(190), foot, 14);
            pawn.Play(clips[i], loop: true);
        }
    }

    /// <summary>Every curve of motion, drawn by things that follow it.</summary>
    [Showcase("eases", At = [1.02])]
    static void Curves(SceneObject root)
    {
        var names = typeof(Eases).GetMethods().Where(m => m.IsStatic && m.ReturnType == typeof(float)).Select(m => m.Name).ToArray();
        for (int i = 0; i < names.Length; i++)
        {
            var ease = Eases.Named(names[i])!;
            // Nine to a row: number 10 is in column 1 of row 1, at (265, 290).
            var box = root.AddRect(names[i]).Rect.Place(60 + i % 9 * 205, 40 + i / 9 * 250, 170, 200);
            var label = box.Object.AddRect("name").Add<Text>();
            label.Rect.Place(0, 168, 170, 34);
            (label.Content, label.Size, label.Color) = (names[i], 20, SKColors.White);
            var dot = Sprite.Drawn("dot", 6, 6, canvas => canvas.Clear(Glaze.Sun.Base));
            // 41 dots, 4 apart, so both ends of the curve are drawn.
            for (int step = 0; step <= 40; step++)
            {
                var place = box.Object.AddRect("dot").Rect.At(0, 0, step * 4, 140, 0, 0);
                place.Object.Add<SpriteRenderer>().Sprite = dot;
                // Each dot is stopped on its way at its own moment, so that together they draw the curve.
                var climb = place.SlideTo(place.AnchoredPosition + new Vector2(0, 110), 1).By(ease);
                // Dot 20 stops after .5 seconds and dot 40 after 1, so the curve is whole only
                // once a second has passed.
                root.World.Tweens.Sequence().Call(step / 40f, () => climb.Kill());
            }
        }
    }
}
