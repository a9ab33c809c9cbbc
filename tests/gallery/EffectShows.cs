/*
 * Builds two gallery scenes: a table of still pictures, each with one property changed, and a row
 * of things that move. In Pictures, Field makes a cell with its name and Picture puts an image in
 * it, which the caller then alters; the local Cut and Fill make cells whose content is larger than
 * the frame that clips it. Effects sets up points along the width and hangs on them a particle
 * source, an animated object, a clip of drawn frames and a ship on a path.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>What the engine can do to pictures, and what moves them.</summary>
static class EffectShows
{
    /// <summary>
    /// The object serves only to reach its World, from which the picture is loaded.
    /// </summary>
    static Sprite Art(SceneObject o, Picture picture) => picture.Load(o.World)!;

    /// <summary>A named field of a table, 220 by 318.</summary>
    static SceneObject Field(SceneObject root, int column, int row, string name)
    {
        // Cells are 8 apart across and 10 down. The last column, 7, ends at 52 + 7 * 228 + 220 =
        // 1868 and the last row, 2, at 1026, both inside the panel drawn behind them.
        var field = Kit.Hollow(root).Place(52 + column * 228, 52 + row * 328, 220, 318).Object;
        Kit.Text(field, TextStyle.Label, name).Aligned(Alignment.Center).Place(8, 270, 204, 34);
        return field;
    }

    /// <summary>
    /// A default argument must be a constant, so the empty Picture stands for the panda. The image
    /// is returned, not its field, so that callers can go on to change it or place it anew.
    /// </summary>
    static Image Picture(SceneObject root, int column, int row, string name, Picture art = default)
    {
        var image = Field(root, column, row, name).AddRect("picture").Add<Image>().Place(30, 60, 160, 160);
        image.Sprite = Art(root, art.IsNone ? Emoji.Panda : art);
        return image;
    }

    /// <summary>Every way to show a picture: recoloured, filled in part, framed, cut.</summary>
    [Showcase("pictures")]
    static void Pictures(SceneObject root)
    {
        Kit.Panel(root).Place(28, 28, 1864, 1024);
        // Skia counts y downwards, so 80 to 160 is the lower half, and the mask colours only that
        // part of the picture.
        var silhouette = Sprite.Drawn("lower half", 160, 160, static canvas => canvas.Box(new SKRect(0, 80, 160, 160), 0, SKColors.White));
        (string, ColorEffect)[] effects =
        [
            ("plain", new()),
            ("grey", new() { Grey = 1 }),
            ("half grey", new() { Grey = .5f }),
            ("multiply", ColorEffect.Tint(Glaze.Sea.Light)),
            ("add", new() { Add = new Vector4(.3f, .3f, 0, 0) }),
            ("overlay", new() { Overlay = Glaze.Coral.Base.Faint(.6f) }),
            ("mask tint", new() { Mask = silhouette, MaskColor = Glaze.Leaf.Light }),
        ];
        foreach (var (i, (name, effect)) in effects.Index())
            Picture(root, i, 0, name).Effect = effect;
        Picture(root, 7, 0, "colour and opacity").Color = Glaze.Sun.Light.Faint(.5f);

        Picture(root, 0, 1, "filled in part", Emoji.Crown).FillAmount = .65f;
        Picture(root, 1, 1, "outline", Emoji.Crown).Outline = new TextOutline(SKColors.White, 5);
        // The box is three times as wide as it is high, so that a picture stretched to fill it
        // would show at once.
        Picture(root, 2, 1, "keeps aspect", Emoji.Crown).Place(20, 110, 180, 60).KeepsAspect = true;

        // With 22 kept on each side, 60 - 44 = 16 are left in the middle to stretch; the borders
        // keep their size when the frame grows to 200 by 110.
        var frame = Sprite.Drawn("frame", 60, 60, static canvas => canvas.Tile(new SKRect(0, 0, 60, 60), Glaze.Iris, 20, 6, shadow: false));
        var sliced = Picture(root, 0, 2, "slices").Place(10, 90, 200, 110);
        (sliced.Sprite, sliced.Slices) = (frame, new Padding(22));
        // The 20 upwards puts the cut at 54 to 224 in the height of the cell, which leaves the
        // name at 270 free.
        SceneObject Cut(int column, string name) => Field(root, column, 2, name).AddRect("cut").Rect.At(.5f, .5f, 0, -20, 180, 170).Object;
        // Negative margins make the picture 40 wider and higher than the cut. Without them it
        // would end at the edge and no clipping could be seen.
        void Fill(SceneObject cut) => cut.AddRect("picture").Add<Image>().Fill(-20, -20, -20, -20).Sprite = Art(root, Emoji.Castle);
        var box = Cut(1, "round box");
        box.Add<RectClip>().Radius = 50;
        Fill(box);
        var mask = Cut(2, "soft mask");
        mask.Add<SpriteMask>().Sprite = Sprite.Drawn("light", 170, 170, static canvas => canvas.Glow(85, 85, 85, SKColors.White));
        Fill(mask);
        // The clip sits on the object that is turned, so its edges have to turn along with the
        // picture. The negative x scale does the mirroring.
        var turned = Cut(3, "turned and mirrored");
        turned.Add<RectClip>();
        (turned.Rect.LocalRotation, turned.Rect.LocalScale) = (12, new Vector3(-.8f, .8f, 1));
        Fill(turned);
        // Two pictures of 125 at 0 and 55 overlap by 70. In column 4 the group fades them
        // together, so the bear doesn't shine through the frog; in column 5 each is faded by its
        // colour, and it does.
        foreach (var (column, name) in new[] { (4, "fades as one"), (5, "fade one by one") })
        {
            var pair = Cut(column, name);
            foreach (var (i, art) in new[] { Emoji.Bear, Emoji.Frog }.Index())
            {
                var image = pair.AddRect("picture").Add<Image>().Place(i * 55, 20, 125, 125);
                image.Sprite = Art(root, art);
                if (column == 5)
                    image.Color = SKColors.White.Faint(.5f);
            }
            if (column == 4)
                pair.Add<OpacityGroup>().Opacity = .5f;
        }
        var outlined = Cut(6, "outline on a text").AddRect("text").Add<Text>().Fill();
        (outlined.Content, outlined.Size, outlined.Weight, outlined.Color, outlined.Alignment) = (
            "24K",
            64,
            Weight.Black,
            Glaze.Sun.Light,
            Alignment.Center
        );
        outlined.Object.Add<Outline>().Color = Ink.Dark;
    }

    /// <summary>Particles, an animated object, a numbered timeline and a way through points.</summary>
    [Showcase("effects", At = [.1, .5, .9, 1.3])]
    static void Effects(SceneObject root)
    {
        Kit.Sea(root);
        // Makes a rectangle without size as a point to hang things on, with its name centred below
        // at a fixed height.
        SceneObject At(float x, float y, string name)
        {
            Kit.Heading(root, name).OnWater().Aligned(Alignment.Center).Place(x - 200, 960, 400, 50);
            return root.AddRect(name).Rect.Place(x, y, 0, 0).Object;
        }
        var spark = Sprite.Drawn("spark", 40, 40, static canvas => canvas.Glow(20, 20, 20, SKColors.White));
        // The directions spread 15 degrees to each side of straight up, and the pull has a
        // negative y, so the sparks rise and are drawn down again.
        var fountain = At(260, 800, "particles").Add<Particles>();
        (fountain.Sprite, fountain.Rate, fountain.Life, fountain.Speed) = (spark, 90, (.8f, 1.4f), (500, 700));
        (fountain.Direction, fountain.Pull, fountain.Growth, fountain.Size) = ((75, 105), new Vector2(0, -700), .3f, (.6f, 1.6f));
        fountain.Colors = [Glaze.Sun.Light, Glaze.Coral.Light, SKColors.White];

        var flag = At(720, 600, "animator");
        // The name has to stay "Flag": the clip below finds its targets by this path from the
        // object with the Animator. Both tracks end on the value they begin with, so the loop
        // closes without a jump.
        flag.AddRect("Flag").Add<Image>().At(.5f, .5f, 0, 0, 260, 260).Sprite = Art(root, Emoji.Trophy);
        flag.Add<Animator>()
            .Add(
                "swing",
                new AnimationClip("swing")
                    .Keys("Flag/LocalRotation", new(0, -20), new(.5f, 20, Eases.InOutSine), new(1, -20, Eases.InOutSine))
                    .Keys("Flag/Image.Color", new(0, SKColors.White), new(.5f, Glaze.Sea.Light), new(1, SKColors.White))
                    .Looping()
            );

        var hand = At(1180, 600, "vector clip").Add<VectorClip>();
        hand.Frames = Enumerable
            .Range(0, 60)
            .Select(i => Sprite.Drawn($"{i + 1}", 260, 260, canvas =>
                {
                    canvas.Circle(130, 130, 126, SKColors.White);
                    // SinCos gives the sine first, hence y before x. Taking off a quarter turn
                    // makes frame 0 point up, to (130, 30), and as y grows downwards, frame 15
                    // points right: the hand goes clockwise.
                    var (y, x) = MathF.SinCos(MathF.Tau * i / 60 - MathF.PI / 2);
                    using var line = Brush.Stroke(Ink.Dark, 14);
                    canvas.DrawLine(130, 130, 130 + x * 100, 130 + y * 100, line);
                }))
            .ToArray();
        hand.Play();

        // The point gets no name of its own, because the way lies to the right of it; the heading
        // is placed separately, under the middle of the way.
        var water = At(1440, 700, "");
        var ship = water.AddRect("ship").Add<Image>().At(0, 0, 0, 0, 150, 150);
        Kit.Heading(root, "path").OnWater().Aligned(Alignment.Center).Place(1460, 960, 400, 50);
        ship.Sprite = Art(root, Emoji.Sailboat);
        var places = new Vector2[] { new(100, 300), new(250, 100), new(350, 450) };
        // The places are relative to water, and the path is given in world coordinates, so each is
        // converted first. Going back and forth spares the ship a jump from the last point to the
        // first.
        ship.Transform.MoveAlong([.. places.Select(place => new Vector3(water.Transform.ToWorld(place), 0))], 1.5f)
            .By(Eases.Linear)
            .Endless(backAndForth: true);
    }
}
