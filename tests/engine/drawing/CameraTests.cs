/*
 * Checks how the camera maps places in the world to pixels and how sprites and masks come out in a
 * finished frame. The constructor gives each test the same world, and the expected numbers follow
 * from its size and the camera set there. The drawing tests take a Snapshot and read single pixels
 * from it.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Tests.Engine;

public sealed class CameraTests : IDisposable
{
    readonly World _world = new(new WorldOptions { Width = 800, Height = 400 });

    public CameraTests()
    {
        // 400 pixels over 100 units make 4 pixels a unit; the view is 200 units wide and centred
        // on (10, 20).
        _world.Camera.Height = 100;
        _world.Camera.Transform.Position = new Vector3(10, 20, 0);
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void Places_turn_into_pixels_and_back()
    {
        var camera = _world.Camera;
        Assert.Equal(new Vector2(400, 200), camera.ToScreen(new Vector3(10, 20, 5)));
        // Ten units right and up are 40 pixels each; y shrinks, as pixels count from the top,
        // while shares count from the bottom: 240 of 400 is .6.
        Assert.Equal(new Vector2(440, 160), camera.ToScreen(new Vector3(20, 30, 0)));
        Assert.Equal(new Vector2(20, 30), camera.ToWorld(new Vector2(440, 160)));
        Assert.Equal(new Vector2(.55f, .6f), camera.ToShare(new Vector3(20, 30, 0)));
        Assert.Equal(new Vector2(-90, -30), camera.FromShare(Vector2.Zero));
        Assert.Equal(new Box(new Vector2(-90, -30), new Vector2(110, 70)), camera.View);
    }

    /// <summary>Where a red sprite of 20 by 10 units, which hangs to the right of its pivot, shows up.</summary>
    [Theory]
    [InlineData(1, 1, 0, 0, 400, 480)]
    [InlineData(-1, 1, 0, 0, 320, 400)]
    [InlineData(.5f, 1, 0, 0, 400, 440)]
    [InlineData(0, 1, 0, 0, 0, 0)]
    [InlineData(1, 0, 0, 0, 0, 0)]
    [InlineData(1, 1, 180, 0, 320, 400)]
    [InlineData(1, 1, 0, 2000, 0, 0)]
    public void Any_scale_and_turn_is_drawn_in_its_place(float scaleX, float scaleY, float turn, float distance, int left, int right)
    {
        var sprite = new SceneObject(_world, "sprite").Add<SpriteRenderer>();
        // The pivot on the left edge puts 20 units, or 80 pixels, right of x 400; a negative scale
        // or half a turn puts them left of it.
        sprite.Sprite = Sprite.Drawn("red", 20, 10, canvas => canvas.DrawColor(SKColors.Red), new Vector2(0, .5f));
        sprite.Transform.Position = new Vector3(10, 20, distance);
        sprite.Transform.LocalScale = new Vector3(scaleX, scaleY, 1);
        sprite.Transform.LocalRotation = turn;
        using var frame = SKBitmap.FromImage(Snapshot.Take(_world));
        var red = Enumerable.Range(0, 800).Where(x => frame.GetPixel(x, 200).Red > 128).ToArray();
        // The right end is exclusive; (0, 0) stands for no red at all.
        Assert.Equal((left, right), red.Length == 0 ? (0, 0) : (red[0], red[^1] + 1));
    }

    [Fact]
    public void A_mask_shows_only_what_lies_behind_its_picture()
    {
        var mask = new SceneObject(_world, "mask").Add<SpriteMask>();
        mask.Transform.Position = new Vector3(10, 20, 0);
        mask.Sprite = Sprite.Drawn("disc", 40, 40, canvas =>
        {
            using var paint = new SKPaint { Color = SKColors.White };
            canvas.DrawCircle(20, 20, 20, paint);
        });
        var inside = mask.Object.AddChild("picture").Add<SpriteRenderer>();
        inside.Sprite = Sprite.Drawn("red", 200, 36, canvas => canvas.DrawColor(SKColors.Red));
        using (var frame = SKBitmap.FromImage(Snapshot.Take(_world)))
        {
            Assert.Equal(SKColors.Red, frame.GetPixel(400, 200));
            // This point is 66 pixels left and up of the middle: inside the picture and the square
            // around the disc, but beyond its radius of 80.
            Assert.Equal(SKColors.Black, frame.GetPixel(334, 134));
            Assert.Equal(SKColors.Black, frame.GetPixel(500, 200));
        }
        mask.Enabled = false;
        using (var frame = SKBitmap.FromImage(Snapshot.Take(_world)))
            Assert.Equal(SKColors.Red, frame.GetPixel(500, 200));
    }
}
