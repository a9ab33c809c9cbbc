using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Chests, for prizes and boxes that are still to be opened or just open. They stand in the board's space and light.</summary>
public static class Chests
{
    const float Width = 92,
        Depth = 64,
        Height = 40,
        Vault = 27,
        Band = 11;

    /// <summary>Steps of the lid's curve, from its front edge over the top.</summary>
    const int Steps = 64;

    static readonly Iso Space = new(22, 92);

    /// <summary>How a lid jumps open: beyond its end, and back.</summary>
    static readonly (float Angle, float Lift)[] Jump = [(0, 0), (3, 7), (16, 17), (38, 15), (64, 7), (90, 0), (112, 0), (108, 0), (104, 0)];

    /// <summary>A chest in any glaze, 200 by 160.</summary>
    public static Sprite Of(Glaze glaze) =>
        Sprite.Drawn(
            $"chest {glaze.Base}",
            200,
            160,
            canvas => Draw(canvas, glaze, glaze == Glaze.Sun ? Glaze.Coral : Glaze.Sun),
            fine: true
        );

    /// <summary>A chest of any colour, with something before it that tells what is inside.</summary>
    public static Sprite Of(SKColor wood, Sprite sign) =>
        Sprite.Drawn(
            $"chest {wood} {sign.Name}",
            200,
            160,
            canvas =>
            {
                Draw(canvas, GlazeOf(wood), Glaze.Sun);
                Add(canvas, sign);
            },
            fine: true
        );

    /// <summary>The same chest as it opens, from shut to wide open. Each picture is like one of <see cref="Open"/>.</summary>
    public static IReadOnlyList<Sprite> Opening(SKColor wood, Sprite sign)
    {
        var glaze = GlazeOf(wood);
        return
        [
            .. Jump.Select(step =>
            {
                var open = Open(glaze, step.Angle, step.Lift);
                return Sprite.Drawn(
                    $"{open.Name} {sign.Name}",
                    260,
                    260,
                    canvas =>
                    {
                        open.Draw(canvas, new SKRect(0, 0, 260, 260));
                        canvas.Translate(30, 100);
                        Add(canvas, sign);
                    },
                    fine: true
                );
            }),
        ];
    }

    static void Add(SKCanvas canvas, Sprite sign) => canvas.Picture(sign, 44, 122, 74, new Shadow(2, 2, .4f));

    /// <summary>A glaze for things that have a colour of their own.</summary>
    internal static Glaze GlazeOf(SKColor wood)
    {
        wood.ToHsl(out float hue, out float strength, out float light);
        // Wood in the light gets no paler.
        return new Glaze(
            SKColor.FromHsl(hue, Math.Min(100, strength + 15), Math.Min(80, light + 20)),
            wood,
            wood.Dim(.45f),
            SKColors.White
        );
    }

    /// <summary>The same chest with its lid up and light in it, 260 by 260; what stood at a point of the closed one stands 30 and 100 further.</summary>
    /// <param name="angle">How far the lid has turned, in degrees: 0 is shut, 100 wide open.</param>
    /// <param name="lift">How high it has jumped.</param>
    public static Sprite Open(Glaze glaze, float angle, float lift = 0) =>
        Sprite.Drawn(
            $"chest {glaze.Base} {angle} {lift}",
            260,
            260,
            canvas =>
            {
                canvas.Translate(30, 100);
                var metal = glaze == Glaze.Sun ? Glaze.Coral : Glaze.Sun;
                canvas.CastShadow(Space, -2, Width + 2, -2, Depth + 2, 30, .34f);
                Mouth(canvas);
                new Lift(canvas, glaze, metal, angle, lift).Draw();
                Wall(canvas, Space.Front(0), Width, glaze, metal, 0);
                Wall(canvas, Space.End(Width, 0), Depth, glaze, metal, .2f);
                Rim(canvas, metal, shut: false);
                Lock(canvas, metal, 9);
            },
            fine: true
        );

    /// <summary>All that is seen of the inside is light.</summary>
    static void Mouth(SKCanvas canvas)
    {
        SKPoint[] mouth = [Space.P(0, 0, Height), Space.P(Width, 0, Height), Space.P(Width, Depth, Height), Space.P(0, Depth, Height)];
        canvas.Face(Glaze.Sun.Base.Dim(.2f), mouth);
        var middle = Space.P(Width / 2, Depth / 2, Height);
        using var light = Brush.Fill(Brush.Round(middle.X, middle.Y, 78, [SKColors.White, Glaze.Sun.Light, Glaze.Sun.Base], [0, .45f, 1]));
        canvas.Shape(light, path => path.AddPoly(mouth, true));
    }

    /// <summary>A lid that has turned round its hinge, the back edge of the chest.</summary>
    readonly struct Lift(SKCanvas canvas, Glaze wood, Glaze metal, float angle, float height)
    {
        readonly float _turn = angle * MathF.PI / 180;

        public void Draw()
        {
            Shell(0, Width, 0, wood);
            canvas.Face(Brush.Down(Top(.5f), Top(0), wood.Base.Dim(.08f), wood.Base.Dim(.24f)), Arch(Width, 0));
            Shell(0, Band, 1.4f, metal);
            Shell(Width - Band, Width, 1.4f, metal);
            using (var arch = Brush.Stroke(metal.Base.Dim(.12f), 5))
            {
                var points = Arch(Width, -1.5f);
                canvas.Shape(arch, path => path.AddPoly(points, true));
            }
            if (_turn > MathF.PI / 4)
                Inside();
            else
                canvas.Face(metal.Base.Mix(metal.Light, .35f), P(0, -1.6f, -3), P(Width, -1.6f, -3), P(Width, -1.6f, 3), P(0, -1.6f, 3));
        }

        float Top(float share) => Bow(Width, share, 0).Y;

        /// <summary>A point that lies at depth b and height z of the closed lid.</summary>
        SKPoint P(float a, float b, float z)
        {
            var (sin, cos) = MathF.SinCos(_turn);
            float x = b - Depth;
            return Space.P(a, Depth + x * cos + z * sin, Height + height - x * sin + z * cos);
        }

        SKPoint Bow(float a, float share, float beyond)
        {
            var (sin, cos) = MathF.SinCos(share * MathF.PI);
            return P(a, Depth / 2 - (Depth / 2 + beyond) * cos, (Vault + beyond) * sin);
        }

        SKPoint[] Arch(float a, float beyond)
        {
            var points = new SKPoint[Steps + 1];
            for (int i = 0; i <= Steps; i++)
                points[i] = Bow(a, (float)i / Steps, beyond);
            return points;
        }

        void Shell(float a0, float a1, float beyond, Glaze glaze)
        {
            for (int i = Steps - 1; i >= 0; i--)
            {
                float from = (float)i / Steps,
                    to = (i + 1f) / Steps,
                    faces = from * MathF.PI + _turn;
                // What has turned away isn't seen.
                if (faces > MathF.PI * .76f)
                    continue;
                float light = MathF.Sin(MathF.Min(1, faces / MathF.PI * 1.5f) * MathF.PI * .85f);
                canvas.Face(
                    glaze.Base.Mix(glaze.Light, .15f + .85f * Math.Max(0, light)),
                    Bow(a0, from, beyond),
                    Bow(a1, from, beyond),
                    Bow(a1, to, beyond),
                    Bow(a0, to, beyond)
                );
            }
        }

        /// <summary>The lining, lit from below.</summary>
        void Inside()
        {
            SKPoint[] edge = [P(0, 0, 0), P(Width, 0, 0), P(Width, Depth, 0), P(0, Depth, 0)];
            canvas.Face(Brush.Down(edge[0].Y, edge[2].Y, metal.Base, metal.Light), edge);
            const float Wood = 6;
            SKPoint[] lining = [P(Wood, Wood, 0), P(Width - Wood, Wood, 0), P(Width - Wood, Depth, 0), P(Wood, Depth, 0)];
            canvas.Face(Brush.Down(lining[0].Y, lining[2].Y, wood.Edge.Dim(.25f), wood.Base.Mix(Glaze.Sun.Light, .55f)), lining);
        }
    }

    static void Draw(SKCanvas canvas, Glaze wood, Glaze metal)
    {
        canvas.CastShadow(Space, -2, Width + 2, -2, Depth + 2, 30, .34f);
        Wall(canvas, Space.Front(0), Width, wood, metal, 0);
        Wall(canvas, Space.End(Width, 0), Depth, wood, metal, .2f);
        Lid(canvas, 0, Width, 0, wood);
        End(canvas, wood);
        Lid(canvas, 0, Band, 1.4f, metal);
        Lid(canvas, Width - Band, Width, 1.4f, metal);
        Rim(canvas, metal);
        Lock(canvas, metal);
    }

    /// <summary>Two boards in a frame of metal with a rivet in each corner.</summary>
    /// <param name="dim">How much darker the wall is than one in the light.</param>
    static void Wall(SKCanvas canvas, SKMatrix plane, float width, Glaze wood, Glaze metal, float dim)
    {
        canvas.On(plane, () =>
        {
            var wall = new SKRect(0, -Height, width, 0);
            canvas.Box(wall, 0, Brush.Down(wall.Top, wall.Bottom, wood.Base.Lit(.06f).Dim(dim), wood.Base.Dim(dim + .12f)));
            canvas.Pattern(wall, 0, Ornament.Tiles, .3f, .16f);
            canvas.Box(new SKRect(0, -Height / 2 - 1, width, -Height / 2 + .4f), 0, wood.Edge.Dim(dim).Faint(.7f));
            canvas.Box(wall with { Bottom = wall.Top + 6 }, 0, Ink.Dark.Faint(.16f));
            var light = metal.Light.Dim(dim);
            foreach (float x in (float[])[0, width - Band])
                canvas.Box(
                    new SKRect(x, wall.Top, x + Band, wall.Bottom),
                    0,
                    Brush.Down(wall.Top, wall.Bottom, light, metal.Base.Dim(dim))
                );
            canvas.Box(wall with { Top = -7 }, 0, metal.Base.Dim(dim));
            canvas.Box(wall with { Top = -7, Bottom = -6 }, 0, light);
            foreach (float x in (float[])[Band / 2, width - Band / 2])
            foreach (float y in (float[])[-Height + 9, -Height / 2 + 1])
                canvas.Circle(x, y, 1.7f, metal.Edge.Dim(dim));
        });
    }

    /// <summary>A point of the lid's curve: 0 is its front edge, 1 its back one.</summary>
    static SKPoint Curve(float a, float share, float beyond = 0)
    {
        var (sin, cos) = MathF.SinCos(share * MathF.PI);
        return Space.P(a, Depth / 2 - (Depth / 2 + beyond) * cos, Height + (Vault + beyond) * sin);
    }

    static void Lid(SKCanvas canvas, float a0, float a1, float beyond, Glaze glaze)
    {
        // What lies behind the top isn't seen.
        for (int i = Steps * 3 / 4; i >= 0; i--)
        {
            float from = (float)i / Steps,
                to = (i + 1f) / Steps,
                light = MathF.Sin(MathF.Min(1, from * 1.5f) * MathF.PI * .85f);
            canvas.Face(
                glaze.Base.Mix(glaze.Light, .15f + .85f * light),
                Curve(a0, from, beyond),
                Curve(a1, from, beyond),
                Curve(a1, to, beyond),
                Curve(a0, to, beyond)
            );
        }
    }

    /// <summary>The lid's end, which lies in the shade.</summary>
    static void End(SKCanvas canvas, Glaze glaze) =>
        canvas.Face(
            Brush.Down(Curve(Width, .5f).Y, Space.P(Width, 0, Height).Y, glaze.Base.Dim(.08f), glaze.Base.Dim(.24f)),
            Arch(Width, 0)
        );

    static SKPoint[] Arch(float a, float beyond) => [.. Enumerable.Range(0, Steps + 1).Select(i => Curve(a, (float)i / Steps, beyond))];

    static void Rim(SKCanvas canvas, Glaze metal, bool shut = true)
    {
        if (shut)
        {
            using var arch = Brush.Stroke(metal.Base.Dim(.12f), 5);
            canvas.Shape(arch, path => path.AddPoly(Arch(Width, -1.5f), false));
        }
        canvas.Face(
            metal.Base.Mix(metal.Light, .35f),
            Space.P(0, -1.6f, Height - 3),
            Space.P(Width, -1.6f, Height - 3),
            Space.P(Width, -1.6f, Height + 3),
            Space.P(0, -1.6f, Height + 3)
        );
        canvas.Face(
            metal.Base.Dim(.2f),
            Space.P(Width, -1.6f, Height - 3),
            Space.P(Width, Depth, Height - 3),
            Space.P(Width, Depth, Height + 3),
            Space.P(Width, -1.6f, Height + 3)
        );
    }

    /// <param name="lower">How far it hangs below its place on a closed chest.</param>
    static void Lock(SKCanvas canvas, Glaze metal, float lower = 0)
    {
        canvas.On(Space.Front(-3), () =>
        {
            var plate = SKRect.Create(Width / 2 - 12, -Height - 11 + lower, 24, 28);
            canvas.Box(plate with { Top = plate.Top + 3, Bottom = plate.Bottom + 3 }, 8, metal.Edge);
            canvas.Box(plate, 8, Brush.Down(plate.Top, plate.Bottom, metal.Light, metal.Base));
            canvas.Line(plate.Grown(-1.2f), 7, SKColors.White.Faint(.7f), 1.4f);
            canvas.Circle(plate.MidX, plate.MidY - 3, 4, metal.Edge.Dim(.3f));
            canvas.Box(SKRect.Create(plate.MidX - 1.8f, plate.MidY - 2, 3.6f, 10), 1.8f, metal.Edge.Dim(.3f));
        });
    }
}
