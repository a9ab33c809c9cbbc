/*
 * Checks the drawing of frames that reuse earlier pixels and kept pictures. Many tests change a
 * scene, let a Memory draw it into one lasting array, and look at the pixels or at the areas that
 * Draw returns; others take a Snapshot or ask for the drawing order. Blob is the usual shape and
 * counts its paintings, so reuse can be told from painting anew. Some pictures are painted while
 * frames go on, so tests that wait for them keep drawing up to a limit.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Tests.Engine;

/// <summary>Frames made of kept pixels, against the same world painted afresh.</summary>
public sealed class FrameTests : IDisposable
{
    const int Width = 400,
        Height = 300;

    readonly World _world = new(new WorldOptions { Width = Width, Height = Height });
    /// <summary>
    /// The fixed seed gives every run the same sequence of numbers, so a failing scene can be met
    /// again.
    /// </summary>
    readonly Random _random = new(5);

    /// <summary>
    /// One unit is one pixel as long as a test leaves the camera's height alone.
    /// </summary>
    public FrameTests() => _world.Camera.Height = Height;

    public void Dispose() => _world.Dispose();

    /// <summary>A round shape of one colour with a soft shadow that reaches out of its bounds.</summary>
    sealed class Blob : Renderer
    {
        public SKColor Color = SKColors.Red;
        public float Radius = 30;
        public int Paintings;

        public override SKRect Bounds => new(-Radius, -Radius, Radius, Radius);

        /// <summary>
        /// The shadow comes first, 5 units lower, since y runs down on this canvas. Redrawing by
        /// Bounds alone would leave its rim behind.
        /// </summary>
        public override void Paint(SKCanvas canvas, float opacity)
        {
            Paintings++;
            if (Radius == 0)
                return;
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.Black.WithAlpha(100) };
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4);
            canvas.DrawRoundRect(-Radius, -Radius + 5, Radius * 2, Radius * 2, 10, 10, paint);
            // The paint is reused, so the blur must go or the shape itself would get soft edges.
            paint.MaskFilter = null;
            paint.Color = Color;
            canvas.DrawRoundRect(-Radius, -Radius, Radius * 2, Radius * 2, 10, 10, paint);
        }

        /// <summary>
        /// Repaint has to follow a change of colour or size; setting the fields alone tells the
        /// drawing nothing.
        /// </summary>
        public void Change(SKColor color, float radius)
        {
            (Color, Radius) = (color, radius);
            Repaint();
        }
    }

    Blob Add(float x, float y, SceneObject? parent = null)
    {
        var o = parent?.AddChild("blob") ?? new SceneObject(_world, "blob");
        o.Transform.LocalPosition = new Vector3(x, y, 0);
        return o.Add<Blob>();
    }

    /// <summary>
    /// Next gives 31 random bits; the mask sets the top eight, so the colour is always opaque.
    /// </summary>
    SKColor AnyColor() => new((uint)_random.Next() | 0xFF000000);

    /// <summary>
    /// Reaches 240 units sideways and 180 up or down, while the view ends at 200 and 150, so some
    /// places lie out of sight. The distance is 0, 1 or 2, which makes ties common.
    /// </summary>
    Vector3 AnyPlace() => new(_random.Next(-Width, Width) * .6f, _random.Next(-Height, Height) * .6f, _random.Next(3));

    /// <summary>
    /// Walks a random scene through 400 steps in one Memory and compares it at every third step
    /// with a fresh one. Whatever the first kept wrongly shows up as a difference.
    /// </summary>
    [Fact]
    public void What_is_drawn_again_equals_a_whole_new_frame()
    {
        using var clipped = new ClipScope(_world);
        var blobs = Enumerable.Range(0, 40).Select(i => Add(0, 0, i % 4 == 0 ? clipped.Inside : null)).ToList();
        // Nothing comes between those that fade together.
        bool IsInside(Blob blob) => blobs.IndexOf(blob) % 4 == 0;
        // 1.5 lies between the distances 1 and 2 that the others can have, so no outsider shares
        // the distance of the faded ones. Their Order stays 0 below for the same reason.
        Vector3 PlaceOf(Blob blob) => AnyPlace() is var place && IsInside(blob) ? place with { Z = 1.5f } : place;
        blobs.ForEach(blob => blob.Transform.LocalPosition = PlaceOf(blob));
        blobs[3].Change(SKColors.Green, 450);
        using var memory = new Memory(_world);
        for (int step = 0; step < 400; step++)
        {
            // Runs of still frames let what moved come to rest.
            for (int change = step % 20 < 4 ? 0 : _random.Next(4); change > 0; change--)
            {
                var blob = blobs[_random.Next(blobs.Count)];
                switch (_random.Next(13))
                {
                    case 0 or 1:
                        blob.Transform.LocalPosition = PlaceOf(blob);
                        break;
                    case 2:
                        blob.Transform.LocalPosition += new Vector3(.7f, .4f, 0);
                        break;
                    case 3:
                        blob.Transform.LocalRotation += 20;
                        break;
                    case 4:
                        blob.Transform.LocalScale = new Vector3(_random.Next(-2, 3), 1 + _random.NextSingle(), 1);
                        break;
                    case 5:
                        blob.Change(AnyColor(), _random.Next(50));
                        break;
                    case 6:
                        blob.Object.Active = !blob.Object.Active;
                        break;
                    case 7:
                        blob.Order = IsInside(blob) ? 0 : _random.Next(3);
                        break;
                    case 8:
                        blob.Object.SiblingIndex = 0;
                        break;
                    case 9:
                        _world.Camera.Transform.LocalPosition += new Vector3(_random.Next(-3, 4), 0, 0);
                        break;
                    case 10:
                        clipped.Group.Opacity = Math.Min(1, _random.Next(3) * _random.NextSingle());
                        break;
                    case 11:
                        clipped.Clip.Transform.LocalPosition += new Vector3(_random.Next(-5, 6), 0, 0);
                        break;
                    case 12:
                        _world.Camera.Height = Height * (1 + .2f * _random.NextSingle());
                        break;
                }
            }
            memory.Draw();
            if (step % 3 != 0)
                continue;
            // Comparing waits until nothing is left to draw. After a few tries each round sleeps a
            // millisecond, which gives the painting threads time.
            for (int rest = 0; _world.Drawing.Dirty; rest++)
            {
                // Sharper pictures are painted while frames go on.
                Assert.True(rest < 30_000, "What stands still must come to rest.");
                memory.Draw();
                Thread.Sleep(rest > 3 ? 1 : 0);
            }
            // Its array starts empty, so it can't lean on pixels of earlier frames.
            using var whole = new Memory(_world);
            whole.Draw();
            // The soft edge of a round clip comes out a shade different when another part of it is drawn: a line of single points.
            bool IsOld(int point)
            {
                for (int i = point * 4; i < point * 4 + 4; i++)
                    if (Math.Abs(memory.Pixels[i] - whole.Pixels[i]) > 40)
                        return true;
                return false;
            }
            // Starts at the second point of the second row, because the check looks one point left
            // and one row up: 401 - 400 - 1 is 0. Only a square of 2 by 2 differing points fails.
            var old = Enumerable.Range(Width + 1, Width * (Height - 1) - 1).Where(IsOld);
            Assert.DoesNotContain(old, point => IsOld(point - 1) && IsOld(point - Width) && IsOld(point - Width - 1));
        }
    }

    [Fact]
    public void A_picture_goes_along_when_its_place_is_counted_from_elsewhere()
    {
        var ground = new SceneObject(_world, "window").AddRect("ground");
        ground.Rect.Size = new Vector2(200);
        var plate = Kit.Surface(ground, new PlateLook(SKColors.White)).At(1, 0, 0, 0, 100, 50);
        using var memory = new Memory(_world);
        memory.Draw();
        plate.Place(0, 0);
        memory.Draw();
        // Near the upper left corner, where it is, and near the right one, where it was.
        Assert.Equal((255, 0), (memory.Pixels[(60 * Width + 110) * 4], memory.Pixels[(60 * Width + 290) * 4]));
    }

    [Fact]
    public void Kept_pictures_look_as_if_they_were_painted_in_place()
    {
        for (int i = 0; i < 30; i++)
        {
            var blob = Add(0, 0);
            blob.Transform.LocalPosition = AnyPlace() + new Vector3(_random.NextSingle(), _random.NextSingle(), 0);
            blob.Transform.LocalRotation = i % 3 == 0 ? _random.Next(360) : 0;
            blob.Transform.LocalScale = new Vector3(i % 5 == 0 ? -1 : 1.3f, .8f, 1);
            blob.Change(AnyColor(), _random.Next(5, 50));
        }
        // Larger than one tile.
        Add(20, 20).Change(SKColors.Orange, 130);
        _world.Camera.Height = Height / 4.4f;
        using var kept = SKBitmap.FromImage(Snapshot.Take(_world));
        using var painted = new SKBitmap(new SKImageInfo(Width, Height));
        using (var canvas = new SKCanvas(painted))
        {
            canvas.Clear(SKColors.Black);
            float zoom = _world.Camera.PixelsPerUnit;
            foreach (var renderer in _world.Drawing.InOrder())
            {
                // World y runs up and canvas y down, so the mixed terms and the vertical offset
                // change sign: a place 10 units up lands at 150 - 44 = 106. The camera stays at
                // the origin, so its position is left out.
                var m = renderer.Transform.ToWorldMatrix;
                canvas.SetMatrix(
                    new SKMatrix(
                        m.M11 * zoom,
                        -m.M21 * zoom,
                        m.M31 * zoom + Width / 2,
                        -m.M12 * zoom,
                        m.M22 * zoom,
                        Height / 2 - m.M32 * zoom,
                        0,
                        0,
                        1
                    )
                );
                renderer.Paint(canvas, 1);
            }
        }
        int far = 0;
        for (int i = 0; i < Width * Height; i++)
        {
            SKColor a = kept.GetPixel(i % Width, i / Width),
                b = painted.GetPixel(i % Width, i / Width);
            // Sums the differences of the three channels; more than 12 makes a point far off, and
            // fewer than 20 of 120,000 may be.
            if (Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue) > 12)
                far++;
        }
        Assert.True(far < 20, $"{far} pixels differ.");
    }

    [Fact]
    public void Nothing_is_drawn_while_nothing_changes_and_only_what_changed_is_painted()
    {
        var blobs = Enumerable.Range(0, 10).Select(i => Add(i * 30 - 150, 0)).ToList();
        using var memory = new Memory(_world);
        Assert.NotEmpty(memory.Draw());
        Assert.Empty(memory.Draw());
        blobs[4].Change(SKColors.Blue, 20);
        var changed = memory.Draw();
        // The blob is at most 60 units wide plus its shadow, so an area near the frame's 400 would
        // mean that too much was drawn again.
        Assert.All(changed, area => Assert.True(area.Width < 120));
        blobs[5].Transform.LocalPosition += new Vector3(0, 20, 0);
        Assert.NotEmpty(memory.Draw());
        Assert.Empty(memory.Draw());
        // Blob 4 was painted again for its new look; blob 5 only moved, and its kept picture was
        // reused.
        Assert.Equal([1, 1, 1, 1, 2, 1, 1, 1, 1, 1], blobs.Select(blob => blob.Paintings));
    }

    [Fact]
    public void What_was_empty_shows_what_comes_into_it()
    {
        var blob = Add(0, 0);
        blob.Change(SKColors.Red, 0);
        using var memory = new Memory(_world);
        memory.Draw();
        blob.Change(SKColors.Red, 30);
        Assert.NotEmpty(memory.Draw());
    }

    [Fact]
    public void Another_size_of_the_same_shape_is_drawn_anew()
    {
        using var memory = new Memory(_world);
        memory.Draw();
        Assert.False(_world.Drawing.Dirty);
        // Half of both sides leaves the shape and the camera's view as they were; the number of
        // pixels alone must make the drawing dirty.
        _world.Screen.Resize(Width / 2, Height / 2);
        Assert.True(_world.Drawing.Dirty);
    }

    [Fact]
    public void What_can_wait_comes_when_it_is_painted_and_changes_without_a_gap()
    {
        Sprite Disc(SKColor color) =>
            Sprite
                .Drawn($"disc {color}", 200, 200, canvas =>
                {
                    using var paint = new SKPaint { Color = color, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6) };
                    canvas.DrawCircle(100, 100, 80, paint);
                })
                .Sized(200);
        var disc = new SceneObject(_world, "disc").Add<SpriteRenderer>();
        // Lets frames go on without the picture until it is painted, so the loop below draws until
        // the new colour turns up.
        disc.CanWait = true;
        using var memory = new Memory(_world);
        var shown = new HashSet<byte>();
        foreach (byte red in (byte[])[40, 80, 120, 160, 200])
        {
            disc.Sprite = Disc(new SKColor(red, 0, 0));
            for (int frame = 0; !shown.Contains(red); frame++)
            {
                Assert.True(frame < 30_000, "It must come some day.");
                memory.Draw();
                int middle = (Height / 2 * Width + Width / 2) * 4;
                // Red is the first or the third byte, depending on the byte order; the disc has no
                // blue, so the larger of both is the red.
                shown.Add(Math.Max(memory.Pixels[middle], memory.Pixels[middle + 2]));
                Thread.Sleep(1);
            }
            // Only before the first one there was nothing.
            Assert.DoesNotContain<byte>(0, shown.Where(_ => red > 40));
            // Forgets the black frames before the first disc, which are allowed; a 0 found in a
            // later round is a gap between two discs.
            shown.Remove(0);
        }
    }

    [Fact]
    public void A_window_comes_when_all_of_it_is_painted()
    {
        using var memory = new Memory(_world);
        memory.Draw();
        var window = new SceneObject(_world, "window");
        // Offsets in pixels from the middle of the frame: the quick blob on the left, the slow
        // sprite on the right.
        int[] places = [-100, 100];
        Add(-100, 0, window).Change(SKColors.White, 30);
        var slow = window.AddChild("slow").Add<SpriteRenderer>();
        slow.Transform.LocalPosition = new Vector3(100, 0, 0);
        slow.Sprite = Sprite.Drawn("slow", 80, 80, canvas =>
        {
            using var paint = new SKPaint { Color = SKColors.White, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6) };
            for (int i = 0; i < 2000; i++)
                canvas.DrawCircle(40, 40, 20 + i * .005f, paint);
        });
        window.Add<Entrance>().Appear();
        int seen = 0;
        for (int frame = 0; seen == 0; frame++)
        {
            Assert.True(frame < 60, "It must come some day.");
            _world.Step(1 / 60.0);
            memory.Draw();
            Thread.Sleep(1);
            // The loop ends at the first frame that shows either place, and in that very frame
            // both must be there.
            seen = places.Count(place => memory.Pixels[(Height / 2 * Width + Width / 2 + place) * 4] > 8);
        }
        Assert.Equal(places.Length, seen);
    }

    [Fact]
    public void Layer_order_distance_and_place_decide_who_covers_whom()
    {
        // Later layers cover earlier ones, so the pawn, added first, still comes last.
        _world.Drawing.SetLayers("Ground", "Pawns");
        Blob Named(string name, int order = 0, float distance = 0, string layer = "Ground", SceneObject? parent = null)
        {
            var blob = Add(0, 0, parent);
            (blob.Object.Name, blob.Order, blob.Layer) = (name, order, layer);
            blob.Transform.LocalPosition = new Vector3(0, 0, distance);
            return blob;
        }
        Named("pawn", layer: "Pawns");
        Named("near", distance: -5);
        Named("far", distance: 5);
        var group = new SceneObject(_world, "group").Add<SortingGroup>();
        (group.Layer, group.Order) = ("Ground", 1);
        // The orders 9 and -9 count only within the group, which takes its place among the others
        // by its own order of 1.
        Named("roof", order: 9, parent: group.Object);
        Named("wall", order: -9, parent: group.Object);
        Named("second", order: 2);
        Named("last", order: 2);
        Assert.Equal(
            "far near wall roof second last pawn",
            string.Join(' ', _world.Drawing.InOrder().Select(renderer => renderer.Object.Name))
        );
    }

    [Fact]
    public void A_group_fades_as_one_picture()
    {
        var window = new SceneObject(_world, "window").AddRect("group");
        var group = window.Add<OpacityGroup>();
        Add(0, 0, window).Change(SKColors.White, 40);
        var inner = window.AddChild("inner");
        inner.Add<OpacityGroup>().Opacity = .5f;
        Add(0, 0, inner).Change(SKColors.Red, 20);
        // Red at half opacity leaves 128 of the white's green, and the outer group halves that to
        // 64. Fading each shape on its own would give 96: white at 128, then covered by red at a
        // quarter.
        int Green(float opacity)
        {
            group.Opacity = opacity;
            using var frame = SKBitmap.FromImage(Snapshot.Take(_world));
            return frame.GetPixel(Width / 2, Height / 2).Green;
        }
        // White shines through the half red half of the way, whatever the window does; the ground is black.
        Assert.Equal(128, Green(1), 2d);
        Assert.Equal(64, Green(.5f), 2d);
        Assert.Equal(0, Green(0), 2d);
    }

    [Fact]
    public void What_rested_before_it_faded_away_comes_back()
    {
        var group = new SceneObject(_world, "window").AddRect("group").Add<OpacityGroup>();
        Add(0, 0, group.Object);
        var other = Add(-150, 0);
        using var memory = new Memory(_world);
        // Draws four frames at this opacity, so the blob has time to come to rest or to be gone;
        // the changing blob on the left gives each frame something to draw.
        int Red(float opacity)
        {
            group.Opacity = opacity;
            for (int i = 0; i < 4; i++)
            {
                // Something else goes on.
                other.Change(AnyColor(), 10);
                memory.Draw();
            }
            int middle = (Height / 2 * Width + Width / 2) * 4;
            return memory.Pixels[middle] + memory.Pixels[middle + 2];
        }
        // The calls run in this order, and the last needs the blob to return although it was
        // absent for four frames.
        Assert.Equal([255, 0, 255], [Red(1), Red(0), Red(1)]);
    }

    [Fact]
    public void Memory_follows_what_is_in_sight()
    {
        for (int i = 0; i < 60; i++)
        {
            // Each time a new picture of a size of its own, twice the screen and more.
            var blob = Add(0, 0);
            blob.Change(AnyColor(), 400 + i);
            using (Snapshot.Take(_world)) { }
            blob.Object.Destroy();
        }
        // One more frame after the last blob is gone, so that its picture can be let go. The limit
        // is 1,048,576 bytes; a full frame takes 480,000.
        using (Snapshot.Take(_world)) { }
        Assert.True(_world.Drawing.KeptBytes < 1 << 20, $"{_world.Drawing.KeptBytes} bytes are kept for an empty screen.");
    }

    [Fact]
    public void A_picture_that_fails_costs_no_frame()
    {
        var log = new List<string>();
        _world.Log.Written += line => log.Add(line.Message);
        // Stands at the same place as the blob, which must still be drawn, and the failure has to
        // be logged exactly once.
        new SceneObject(_world, "broken").Add<Broken>();
        Add(0, 0);
        using var frame = SKBitmap.FromImage(Snapshot.Take(_world));
        Assert.Equal(SKColors.Red, frame.GetPixel(Width / 2, Height / 2));
        Assert.Single(log, line => line.Contains("No picture today"));
    }

    sealed class Broken : Renderer
    {
        public override SKRect Bounds => new(-10, -10, 10, 10);

        public override void Paint(SKCanvas canvas, float opacity) => throw new InvalidOperationException("No picture today.");
    }

    /// <summary>Memory that frames are drawn into, one after the other.</summary>
    sealed class Memory(World world) : IDisposable
    {
        readonly MemoryFrame _frame = new(world, threads: 3);
        /// <summary>
        /// Holds Pixels at one address from the first Draw until Dispose, since the frame writes
        /// through a raw pointer.
        /// </summary>
        GCHandle _pin;

        /// <summary>
        /// Kept between draws, because a frame only touches the areas that changed; a point (x, y)
        /// starts at (y * Width + x) * 4.
        /// </summary>
        public byte[] Pixels { get; } = new byte[Width * Height * 4];

        public IReadOnlyList<SKRectI> Draw()
        {
            if (!_pin.IsAllocated)
                _pin = GCHandle.Alloc(Pixels, GCHandleType.Pinned);
            return _frame.Draw(_pin.AddrOfPinnedObject(), Width, Height, Width * 4);
        }

        public void Dispose()
        {
            // The frame goes first, while its target is still pinned. Free throws on a handle that
            // was never allocated, so Draw must have run at least once.
            _frame.Dispose();
            _pin.Free();
        }
    }

    /// <summary>An object that cuts and fades what lies below it.</summary>
    sealed class ClipScope : IDisposable
    {
        public ClipScope(World world)
        {
            var canvas = new SceneObject(world, "holder").AddRect("cut");
            // Smaller than the view, so that blobs inside can be cut at its edges; the clip and
            // the group sit on the same object and act together on what lies below.
            canvas.Rect.Size = new Vector2(180, 200);
            Clip = canvas.Add<RectClip>();
            Clip.Radius = 40;
            Group = canvas.Add<OpacityGroup>();
            Inside = canvas;
        }

        public RectClip Clip { get; }
        public OpacityGroup Group { get; }
        public SceneObject Inside { get; }

        public void Dispose() => Inside.Destroy();
    }
}
