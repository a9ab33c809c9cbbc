using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Tests.Engine;

/// <summary>A world with a canvas and a person before it, who moves, clicks, drags and types through the devices, frame by frame.</summary>
sealed class Desk : IDisposable
{
    public Desk()
    {
        World = new World();
        World.Log.Written += line =>
        {
            if (line.Kind == LogKind.Exception)
                Faults.Add(line.Message);
        };
        Canvas = new Template("Canvas", root => root.Add<Canvas>()).Instantiate(World);
    }

    public World World { get; }

    public SceneObject Canvas { get; }

    public List<string> Faults { get; } = new();

    Mouse Mouse => World.Input.Mouse;

    /// <summary>A filled rectangle by its upper left corner.</summary>
    public SceneObject Box(string name, float x, float y, float width, float height, SceneObject? parent = null)
    {
        var box = (parent ?? Canvas).AddRect(name);
        box.Rect.Place(x, y, width, height);
        box.Add<HitArea>();
        return box;
    }

    public void Step(int frames = 1)
    {
        while (frames-- > 0)
            World.Step(.02);
    }

    public Vector2 PixelOf(SceneObject o) => World.Camera.ToScreen(new Vector3(o.Rect.ToWorld((o.Rect.Min + o.Rect.Max) / 2), 0));

    public void Point(SceneObject o) => Point(PixelOf(o));

    public void Point(Vector2 pixel)
    {
        Mouse.MoveTo(pixel);
        Step();
    }

    public void Press()
    {
        Mouse.Left.Set(true);
        Step();
    }

    public void Release()
    {
        Mouse.Left.Set(false);
        Step();
    }

    public void Click(SceneObject o)
    {
        Point(o);
        Press();
        Release();
    }

    /// <summary>Drags in steps of one frame, y down, and holds on.</summary>
    public void Drag(SceneObject from, float x, float y, int frames = 5)
    {
        Point(from);
        Press();
        var start = PixelOf(from);
        for (int i = 1; i <= frames; i++)
            Point(start + new Vector2(x, y) * i / frames);
    }

    public void Tap(Key key)
    {
        World.Input.Keyboard[key].Set(true);
        Step();
        World.Input.Keyboard[key].Set(false);
        Step();
    }

    /// <summary>The rectangle on its parent, from the upper left corner.</summary>
    public static SKRect Area(SceneObject o)
    {
        var parent = o.Parent!.Rect;
        var place = o.Rect.LocalPosition;
        return SKRect.Create(place.X + o.Rect.Min.X - parent.Min.X, parent.Max.Y - place.Y - o.Rect.Max.Y, o.Rect.Width, o.Rect.Height);
    }

    public void Dispose() => World.Dispose();
}
