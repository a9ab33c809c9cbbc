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
        World = new World(new WorldOptions { Width = width, Height = height, Seed = 1 });
        World.Log.Written += line => Console.Error.WriteLine(line.Message);
        _frame = new MemoryFrame(World);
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
        _frame.Draw((nint)_pixels, World.Screen.Width, World.Screen.Height, World.Screen.Width * 4);
    }

    public SpriteRenderer AddSprite(Sprite sprite, Vector2 place)
    {
        var o = new SceneObject(World, "sprite");
        o.Transform.LocalPosition = new Vector3(place, 0);
        var renderer = o.Add<SpriteRenderer>();
        renderer.Sprite = sprite;
        return renderer;
    }

    public Panel AddPanel(float x, float y, float width, float height)
    {
        var o = Canvas.AddRect("panel");
        o.Rect.Place(x, y, width, height);
        return o.Add<Panel>();
    }

    public Label AddLabel(float x, float y, string text)
    {
        var o = Canvas.AddRect("label");
        o.Rect.Place(x, y, 200, 40);
        var label = o.Add<Label>();
        label.Text = text;
        return label;
    }

    public void Dispose()
    {
        _frame.Dispose();
        World.Dispose();
        NativeMemory.AlignedFree(_pixels);
    }
}

/// <summary>A glazed panel with shadow, edge and gradient.</summary>
sealed class Panel : Graphic
{
    public override void Paint(SKCanvas canvas, float opacity)
    {
        var r = Rect.Picture;
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(0x14, 0x21, 0x3D, 80) };
        using (paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7))
            canvas.DrawRoundRect(r.Left, r.Top + 10, r.Width, r.Height, 22, 22, paint);
        paint.MaskFilter = null;
        paint.Color = new SKColor(0xC2, 0x6A, 0);
        canvas.DrawRoundRect(r, 22, 22, paint);
        paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, r.Top), new SKPoint(0, r.Bottom), [new SKColor(0xFF, 0xE0, 0x66), new SKColor(0xFF, 0xB2, 0x1A)], SKShaderTileMode.Clamp);
        canvas.DrawRoundRect(r.Left, r.Top, r.Width, r.Height - 6, 22, 22, paint);
    }
}

/// <summary>A line of text.</summary>
sealed class Label : Graphic
{
    static readonly SKFont Font = new(SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "content/fonts/Rubik_800ExtraBold.ttf")), 28) { Subpixel = true };

    public string Text
    {
        get;
        set
        {
            field = value;
            Repaint();
        }
    } = "";

    public override void Paint(SKCanvas canvas, float opacity)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(0x5A, 0x2C, 0) };
        canvas.DrawText(Text, Rect.Picture.Left, Rect.Picture.Bottom - 10, SKTextAlign.Left, Font, paint);
    }
}
