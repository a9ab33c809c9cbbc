/*
 * Gives the benchmarks a world, a canvas and a block of memory to draw into. Frame steps the world
 * by a sixtieth of a second, however long the machine takes, and then calls Draw; both can also be
 * used apart. Whoever makes a Stage must dispose of it, since the pixels are unmanaged.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Benchmarks;

/// <summary>A world that is drawn into memory as into a window without a graphics processor.</summary>
sealed unsafe class Stage : IDisposable
{
    readonly MemoryFrame _frame;
    readonly void* _pixels;

    public Stage(int width, int height)
    {
        World = new World(
            new WorldOptions
            {
                Width = width,
                Height = height,
                Seed = 1,
            }
        );
        // Goes to the error stream, so that standard output holds only what the benchmarks print.
        World.Log.Written += line => Console.Error.WriteLine(line.Message);
        _frame = new MemoryFrame(World);
        // Four bytes a pixel: 1280 x 720 takes 3,686,400. Draw goes by the size of World.Screen,
        // which must not outgrow this block.
        _pixels = NativeMemory.AlignedAlloc((nuint)(width * height * 4), 64);
        World.Do(() => Canvas = new SceneObject(World, "canvas holder").AddRect("canvas"));
        Canvas.Add<Canvas>();
    }

    public World World { get; }

    public SceneObject Canvas { get; private set; } = null!;

    /// <summary>All work of a frame but bringing it to the screen.</summary>
    public void Frame()
    {
        World.Step(1 / 60.0);
        Draw();
    }

    public void Draw() => _frame.Draw((nint)_pixels, World.Screen.Width, World.Screen.Height, World.Screen.Width * 4);

    public SpriteRenderer AddSprite(Sprite sprite, Vector2 place)
    {
        var o = new SceneObject(World, "sprite");
        o.Transform.LocalPosition = new Vector3(place, 0);
        var renderer = o.Add<SpriteRenderer>();
        renderer.Sprite = sprite;
        return renderer;
    }

    /// <summary>Rows of glazed tiles, and a label on each of the first ones.</summary>
    public List<Text> AddPanels(int panels, int labels)
    {
        var texts = new List<Text>();
        World.Do(() =>
        {
            // More columns than rows: 300 panels give 21 columns and 15 rows.
            int columns = (int)MathF.Ceiling(MathF.Sqrt(panels * 1.4f));
            float width = Engine.Canvas.ReferenceWidth / columns,
                height = Engine.Canvas.ReferenceHeight / MathF.Ceiling(panels / (float)columns);
            for (int i = 0; i < panels; i++)
            {
                var tile = Kit.Surface(Canvas, new TileLook(Glaze.Sun))
                    .Place(i % columns * width, i / columns * height, width - 6, height - 6);
                if (i < labels)
                    texts.Add(Kit.Label(tile.Object, $"{i} 000").Fill(4, 0, 0, 0));
            }
        });
        return texts;
    }

    public void Dispose()
    {
        _frame.Dispose();
        World.Dispose();
        // Freed last, when the frame that draws into it is gone.
        NativeMemory.AlignedFree(_pixels);
    }
}
