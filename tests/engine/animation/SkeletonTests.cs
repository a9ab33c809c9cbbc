/*
 * Checks how a Skeleton plays the clips of its Figure, blends them and is drawn in a skin, and how
 * VectorClip shows numbered frames with inherited colours. The constructor makes a pawn of two
 * bones with three short clips in a world of 100 by 100 pixels. Tests either read the bones after
 * stepping or take a picture through At and compare single pixels.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Tests.Engine;

public sealed class SkeletonTests : IDisposable
{
    readonly World _world = new(new WorldOptions { Width = 100, Height = 100 });
    readonly Skeleton _pawn;

    static Sprite Square(SKColor color, float size) => Sprite.Drawn("square", size, size, canvas => canvas.Clear(color));

    public SkeletonTests()
    {
        // As high as the picture, so one unit is one pixel and the sizes of the squares can be
        // read as pixels.
        _world.Camera.Height = 100;
        _pawn = new SceneObject(_world, "pawn").Add<Skeleton>();
        // Mix is the time in seconds that one clip takes to give way to the next.
        _pawn.Figure = new Figure { Mix = .2f }
            .Bone("foot", null, 0, 0, Square(SKColors.Blue, 20))
            .Bone("head", "foot", 0, 20, Square(SKColors.White, 10))
            .Skin("Color3", "foot", Square(SKColors.Red, 20))
            .Add(new AnimationClip("idle").Lasting(1))
            .Add(new AnimationClip("hop").Keys("foot/Place.Y", new(0, 0), new(.5f, 30), new(1, 0)).Call(.5f, "top").Call(1, "landed", 7))
            .Add(new AnimationClip("nod").Keys("head/Angle", new(0, 0), new(1, 90)));
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Takes places with the origin in the middle and Y upwards, while pixels count from the top
    /// left: (0, 20) is read at pixel (50, 30).
    /// </summary>
    SKColor At(float x, float y)
    {
        using var image = Snapshot.Take(_world);
        using var pixels = SKBitmap.FromImage(image);
        return pixels.GetPixel((int)(50 + x), (int)(50 - y));
    }

    void Run(double seconds)
    {
        for (int i = 0; i < (int)Math.Round(seconds * 20); i++)
            _world.Step(.05);
    }

    [Fact]
    public void Animations_tell_what_happens_and_lead_to_others()
    {
        var told = new List<string>();
        _pawn.Raised += (name, what) => told.Add($"{name}{what}");
        _pawn.Play("hop")!.Completed += () =>
        {
            told.Add("hop");
            // Started from within the callback, so a clip must be replaceable while its own end is
            // being told.
            _pawn.Play("idle", loop: true)!.Completed += () => told.Add("idle");
        };
        Run(.5);
        Assert.Equal(30, _pawn.Bones[0].Place.Y, 2);
        Run(2.9);
        // After 3.4 seconds hop has ended at 1 and idle has come round at 2 and 3. A loop tells
        // its end in every pass, and the call at the very end of hop comes before Completed.
        Assert.Equal(["top", "landed7", "hop", "idle", "idle"], told);
        // An unknown name gives null and leaves the current clip playing.
        Assert.Null(_pawn.Play("fly"));
        Assert.Equal("idle", _pawn.Current!.Clip.Name);
    }

    [Fact]
    public void Animations_freeze_and_turn_softly_into_each_other()
    {
        _pawn.Play("nod");
        Run(.5);
        Assert.Equal(45, _pawn.Bones[1].Angle, 3);
        _pawn.Play("hop");
        Run(.5);
        // Half a second is longer than Mix, so nothing of nod is left; hop has no keys for the
        // head, which returns to its angle of rest.
        Assert.Equal((30, 0), (MathF.Round(_pawn.Bones[0].Place.Y, 3), _pawn.Bones[1].Angle));
        _pawn.TimeScale = 0;
        Run(1);
        Assert.Equal(30, _pawn.Bones[0].Place.Y, 3);
        _pawn.TimeScale = 1;
        _pawn.Play("idle");
        Run(.1);
        // Half of Mix has passed, so the foot is about halfway between 30 and 0.
        Assert.InRange(_pawn.Bones[0].Place.Y, 14, 16);
        Run(.2);
        Assert.Equal(0, _pawn.Bones[0].Place.Y);
    }

    [Fact]
    public void It_is_drawn_as_one_picture_in_its_skin()
    {
        _world.Step(.05);
        Assert.Equal((SKColors.Blue, SKColors.White, SKColors.Black), (At(0, 0), At(0, 20), At(0, 40)));
        _pawn.Skin = "Color3";
        _pawn.Play("hop")!.Time = .5f;
        // Brings the bones to the time just set without letting any pass.
        _pawn.Advance(0);
        // The foot now reaches from 20 to 40, so the middle is empty and its red shows at 30.
        Assert.Equal((SKColors.Black, SKColors.Red), (At(0, 0), At(0, 30)));
    }

    [Fact]
    public void A_vector_clip_shows_numbered_frames_in_the_colours_of_the_clips_above()
    {
        var pile = new SceneObject(_world, "pile").Add<VectorClip>();
        pile.Frames = [Square(SKColors.White, 10), Square(SKColors.White, 20), Square(SKColors.White, 30)];
        var coin = pile.Object.AddChild("coin").Add<VectorClip>();
        coin.Frames = pile.Frames;
        pile.FramesPerSecond = 10;
        pile.Loops = false;
        pile.Play();
        // Frames count from 1, and three of them at ten a second last .3.
        Assert.Equal((1, .3f), (pile.Frame, pile.Duration));
        Run(.15);
        Assert.Equal(2, pile.Frame);
        Run(1);
        // Without a loop it stops on the last frame; the coin was not played and stays on its
        // first.
        Assert.Equal((3, false, 1), (pile.Frame, pile.Playing, coin.Frame));
        pile.GoTo(2);
        Run(1);
        Assert.Equal(2, pile.Frame);
        pile.Multiply = new Vector4(1, .5f, 0, 1);
        coin.Add = new Vector4(-.5f, 0, 0, 0);
        coin.Order = pile.Order + 1;
        // The coin's white loses half its red by its own Add and half its green and all its blue
        // by the pile's Multiply. At 8 the small coin has ended and the pile's second frame, 20
        // wide, shows.
        Assert.Equal((new SKColor(128, 128, 0), new SKColor(255, 128, 0)), (At(0, 0), At(8, 0)));
        // Another picture under the same number.
        coin.Frames = [Square(SKColors.Black, 10)];
        Assert.Equal(SKColors.Black, At(0, 0));
    }
}
