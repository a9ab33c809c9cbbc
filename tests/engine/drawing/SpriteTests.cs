/*
 * Draws sprites into a world of 40 by 40 pixels and compares single pixels of the snapshot with
 * expected colours. The constructor makes one unit as large as one pixel, so the places can be
 * worked out by hand. Frame renders the world as it stands, so a sprite must be set up before the
 * call. Two more tests load pictures by name and check what reached the log.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Tests.Engine;

public sealed class SpriteTests : IDisposable
{
    readonly World _world = new(new WorldOptions { Width = 40, Height = 40 });
    readonly List<string> _log = new();

    public SpriteTests()
    {
        // The picture is 40 pixels high as well, so a sprite of 20 units covers the pixels 10 to
        // 30.
        _world.Camera.Height = 40;
        _world.Log.Written += line => _log.Add(line.Message);
    }

    public void Dispose() => _world.Dispose();

    /// <summary>A sprite of one colour, and a mask that covers its left half.</summary>
    static Sprite Plain(SKColor color) => Sprite.Drawn("plain", 20, 20, canvas => canvas.DrawColor(color));

    static readonly Sprite LeftHalf = Sprite.Drawn("left", 20, 20, canvas =>
    {
        using var paint = new SKPaint { Color = SKColors.White };
        canvas.DrawRect(0, 0, 10, 20, paint);
    });

    /// <summary>
    /// An effect, then the colours expected in the left and right half, starting from c86432, which
    /// is 200, 100, 50. Taking .5 away leaves 200 - 128 = 72, or 48 in hex, and stops at 0 for the
    /// others. The mask multiplies by its colour only where it is opaque, so the right half stays
    /// as it was.
    /// </summary>
    public static TheoryData<ColorEffect, string, string> Effects =>
        new()
        {
            { new ColorEffect(), "c86432", "c86432" },
            {
                new ColorEffect { Grey = 1 },
                "767676",
                "767676"
            },
            { ColorEffect.Tint(new SKColor(0, 255, 255)), "006432", "006432" },
            {
                new ColorEffect { Add = new Vector4(-.5f, -.5f, -.5f, 0) },
                "480000",
                "480000"
            },
            {
                new ColorEffect { Overlay = new SKColor(0, 0, 255, 128) },
                "643298",
                "643298"
            },
            {
                new ColorEffect { Mask = LeftHalf, MaskColor = new SKColor(0, 255, 0) },
                "006400",
                "c86432"
            },
        };

    [Theory]
    [MemberData(nameof(Effects))]
    public void An_effect_recolours_the_picture(ColorEffect effect, string left, string right)
    {
        var sprite = new SceneObject(_world, "sprite").Add<SpriteRenderer>();
        sprite.Sprite = Plain(new SKColor(200, 100, 50));
        sprite.Effect = effect;
        using var frame = Frame();
        // 14 and 26 lie on either side of the mask's edge at 20, and 5 lies outside the sprite.
        AssertNear(left, frame.GetPixel(14, 20));
        AssertNear(right, frame.GetPixel(26, 20));
        Assert.Equal(SKColors.Black, frame.GetPixel(5, 20));
    }

    /// <summary>The left half is dark in either form, so the light always comes from there.</summary>
    [Fact]
    public void A_mirrored_sprite_can_have_a_drawing_of_its_own()
    {
        static Sprite Lit(SKColor right) =>
            Sprite.Drawn(
                "lit",
                20,
                20,
                canvas =>
                {
                    canvas.DrawColor(right);
                    using var shade = new SKPaint { Color = SKColors.Navy };
                    canvas.DrawRect(0, 0, 10, 20, shade);
                },
                new Vector2(0, .5f)
            );
        var sprite = new SceneObject(_world, "sprite").Add<SpriteRenderer>();
        // With its pivot at the left edge and a size of 10 the sprite covers the pixels 20 to 30,
        // and 10 to 20 once mirrored. Navy is on the left both times, so the second drawing is
        // shown unflipped.
        sprite.Sprite = Lit(SKColors.Red).WithMirrored(Lit(SKColors.Lime)).Sized(10);
        using (var frame = Frame())
            Assert.Equal((SKColors.Navy, SKColors.Red), (frame.GetPixel(22, 20), frame.GetPixel(27, 20)));
        sprite.Transform.LocalScale = new Vector3(-1, 1, 1);
        using (var frame = Frame())
            Assert.Equal((SKColors.Navy, SKColors.Lime), (frame.GetPixel(12, 20), frame.GetPixel(17, 20)));
    }

    [Fact]
    public void Pictures_come_out_of_the_content_folder()
    {
        foreach (string name in new[] { "fluent-emoji/panda", "ph/house-fill" })
        {
            using var image = SKBitmap.FromImage(_world.Assets.Load<Sprite>("pictures/" + name)!.ToImage(64, 64));
            Assert.Equal(0, image.GetPixel(1, 1).Alpha);
            Assert.Equal(255, image.GetPixel(32, 24).Alpha);
        }
        Assert.Empty(_log);
    }

    [Fact]
    public void A_broken_picture_is_logged_and_gives_nothing()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        File.WriteAllText(Path.Combine(folder, "a.svg"), "<svg><path");
        File.WriteAllText(Path.Combine(folder, "b.png"), "no picture");
        using var world = new World(new WorldOptions { ContentFolder = folder });
        world.Log.Written += line => _log.Add(line.Message);
        Assert.Null(world.Assets.Load<Sprite>("a"));
        Assert.Null(world.Assets.Load<Sprite>("b"));
        Assert.Contains(_log, line => line.Contains("a.svg"));
        Assert.Contains(_log, line => line.Contains("b.png"));
        Directory.Delete(folder, true);
    }

    SKBitmap Frame()
    {
        // The bitmap has pixels of its own, so the image can go at once; the caller disposes of
        // the bitmap.
        using var image = Snapshot.Take(_world);
        return SKBitmap.FromImage(image);
    }

    static void AssertNear(string expected, SKColor actual)
    {
        var e = SKColor.Parse(expected);
        // The channel that is furthest off decides, and alpha isn't compared. Two steps are
        // allowed for rounding: the blue overlay gives about 25 + 128 = 153, where the table has
        // 98, or 152.
        int apart = Math.Max(Math.Abs(e.Red - actual.Red), Math.Max(Math.Abs(e.Green - actual.Green), Math.Abs(e.Blue - actual.Blue)));
        Assert.True(apart <= 2, $"Expected {e}, found {actual}.");
    }
}
