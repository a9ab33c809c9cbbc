/*
 * Paints the cinema's stage from back to front. Draw lays down the golden tile, then fills the
 * room inside it with the back wall, light, floor, side curtains and valance, and ends with the
 * room's outline and the lamps. Each helper covers part of what came before, so their order is
 * part of the picture. Many measures are fixed numbers that don't scale with the area.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A stage between curtains, in a golden frame with lamps.</summary>
sealed record StageLook : Look
{
    const float Frame = 18,
        Valance = 62,
        Floor = 226,
        Curtain = 92;

    static readonly Glaze Cloth = Glaze.Coral;

    public override float Reach => 40;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Tile(area, Glaze.Sun, Radius.Panel, Edge.Large, gloss: false);
        // The bottom also gives up the tile's edge. Lamps gets an area shortened by the same
        // amount, so the golden band between the two is 18 wide on all four sides.
        var room = new SKRect(area.Left + Frame, area.Top + Frame, area.Right - Frame, area.Bottom - Frame - Edge.Large);
        canvas.Inside(room, Radius.Field, () =>
        {
            canvas.Box(room, 0, Brush.Down(room.Top, room.Bottom, Lagoon.Night.Mix(Cloth.Edge, .55f), Cloth.Edge.Lit(.06f)));
            Folds(canvas, room, .16f);
            canvas.Glow(room.MidX, room.Top + 190, 560, Glaze.Sun.Light.Faint(.34f));
            Beams(canvas, room);
            // Comes after the beams and covers their lower ends, and before the curtains, which
            // hang in front of it.
            var floor = new SKRect(room.Left, room.Bottom - Floor, room.Right, room.Bottom);
            canvas.Box(floor, 0, Brush.Down(floor.Top, floor.Bottom, SKColor.Parse("#E9B978"), SKColor.Parse("#C98B4A")));
            // The boards lie 84 apart at the back and 128 at the front, so they fan out towards
            // the viewer. Twelve on each side reach 1008 from the middle at the back, well past
            // the walls of a room 1264 wide.
            using (var board = Brush.Stroke(SKColor.Parse("#A9692F").Faint(.4f), 2))
                for (int i = -12; i <= 12; i++)
                    canvas.DrawLine(floor.MidX + i * 84, floor.Top, floor.MidX + i * 128, floor.Bottom, board);
            canvas.Box(floor with { Bottom = floor.Top + 5 }, 0, SKColors.White.Faint(.35f));
            Side(canvas, room, room.Left, 1);
            Side(canvas, room, room.Right, -1);
            Scallops(canvas, room);
        });
        canvas.Line(room, Radius.Field, Glaze.Sun.Edge.Faint(.7f), 3);
        Lamps(canvas, area with { Bottom = area.Bottom - Edge.Large });
    }

    static void Folds(SKCanvas canvas, SKRect room, float depth)
    {
        // The last fold may run past the right wall: a room 1264 wide takes 29 folds of 44, which
        // is 12 too much.
        for (float x = room.Left; x < room.Right; x += 44)
            canvas.Box(
                new SKRect(x, room.Top, x + 44, room.Bottom),
                0,
                Brush.Across(x, x + 44, Ink.Dark.Faint(0), Ink.Dark.Faint(depth), Ink.Dark.Faint(0))
            );
    }

    static void Beams(SKCanvas canvas, SKRect room)
    {
        foreach (float share in new[] { -1, 0, 1 })
        {
            // The outer beams lean outwards, from 300 off the middle at the top to 392 at the
            // foot. The store view sets its chests 392 apart around the same middle, so each has
            // its own beam; change both together.
            float foot = room.MidX + share * 392,
                head = room.MidX + share * 300;
            using var light = Brush.Down(room.Top, room.Bottom - 40, SKColors.White.Faint(.34f), SKColors.White.Faint(.04f));
            using var beam = Brush.Fill(light);
            canvas.Shape(beam, path =>
                path.AddPoly(
                    [
                        new(head - 34, room.Top),
                        new(head + 34, room.Top),
                        new(foot + 176, room.Bottom - 60),
                        new(foot - 176, room.Bottom - 60),
                    ],
                    true
                )
            );
        }
    }

    /// <param name="way">1 for the left curtain, -1 for the right one.</param>
    static void Side(SKCanvas canvas, SKRect room, float x, int way)
    {
        const int Count = 4;
        // Goes from the innermost fold back to the wall. Each fold is 92 / 4 + 4 = 27 wide but
        // starts 23 after its neighbour, so its last 4 lie over the next one and no gap shows.
        for (int i = Count - 1; i >= 0; i--)
        {
            float near = x + way * i * Curtain / Count,
                far = near + way * (Curtain / Count + 4);
            // On the right curtain far lies to the left of near, so the ends are sorted, and the
            // colours run from left to right on both sides.
            using var light = Brush.Across(
                Math.Min(near, far),
                Math.Max(near, far),
                Cloth.Edge,
                Cloth.Light.Mix(Cloth.Base, .5f),
                Cloth.Base,
                Cloth.Edge
            );
            using var fold = Brush.Fill(light);
            // Inner folds hang lower: the one at the wall ends 26 above the room's bottom, the
            // innermost 14.
            float hem = room.Bottom - 26 + i * 4;
            canvas.Shape(fold, path =>
            {
                path.MoveTo(near, room.Top);
                path.LineTo(far + way * 26, room.Top);
                path.QuadTo(far + way * 10, room.Top + 190, far, hem);
                path.LineTo(near, hem);
                path.Close();
            });
        }
    }

    static void Scallops(SKCanvas canvas, SKRect room)
    {
        const int Count = 9;
        float width = room.Width / Count;
        for (int i = 0; i < Count; i++)
        {
            float left = room.Left + i * width;
            // Called three times for each swag: a shade 9 lower, then the golden shape, then the
            // cloth 7 higher, which leaves a golden hem showing below it.
            void Swag(float down, SKPaint paint) => canvas.Shape(paint, path =>
                {
                    // The 2 extra on each side make neighbours overlap, so no seam shows between
                    // them.
                    path.MoveTo(left - 2, room.Top);
                    path.LineTo(left + width + 2, room.Top);
                    path.LineTo(left + width + 2, room.Top + 24 + down);
                    // The curve's lowest point is halfway between its ends at 24 and its control
                    // point at 62 × 1.5 = 93, so 58.5 below the top.
                    path.QuadTo(left + width / 2, room.Top + Valance * 1.5f + down, left - 2, room.Top + 24 + down);
                    path.Close();
                });
            using (var shade = Brush.Fill(Ink.Dark.Faint(.22f)))
                Swag(9, shade);
            using (var hem = Brush.Fill(Glaze.Sun.Base))
                Swag(0, hem);
            using var light = Brush.Down(room.Top, room.Top + Valance, Cloth.Edge, Cloth.Base);
            using var cloth = Brush.Fill(light);
            Swag(-7, cloth);
        }
    }

    static void Lamps(SKCanvas canvas, SKRect frame)
    {
        // Half a frame inwards, so the lamps run along the middle of the golden band.
        var line = frame.Grown(-Frame / 2);
        void Lamp(float x, float y)
        {
            canvas.Glow(x, y, 17, SKColors.White.Faint(.8f));
            canvas.Circle(x, y, 5.5f, SKColor.Parse("#FFFBE0"));
        }
        const int Across = 30,
            Down = 9;
        // Starting at 1 and stopping before the end keeps the corners free: 29 lamps each above
        // and below, and 8 on each side.
        for (int i = 1; i < Across; i++)
        {
            Lamp(line.Left + line.Width * i / Across, line.Top);
            Lamp(line.Left + line.Width * i / Across, line.Bottom);
        }
        for (int i = 1; i < Down; i++)
        {
            Lamp(line.Left, line.Top + line.Height * i / Down);
            Lamp(line.Right, line.Top + line.Height * i / Down);
        }
    }
}
