using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Tests.Tutorial;

/// <summary>Somebody who does in the lesson what he is told: he presses what the captain's arrow and light leave him.</summary>
public sealed class Pupil(World world)
{
    public Entity Game
    {
        get
        {
            if (field == null)
                world.Do(() => field = new Entity(Context.Instance));
            return field!;
        }
    }

    /// <summary>The step that runs; null outside the lesson.</summary>
    public int? Step => Game.TutorialManager.Step;

    /// <summary>Where he is to press now, in pixels; null while he only looks on.</summary>
    public Vector2? Target
    {
        get
        {
            if (world.Scenes.Top.Select(root => root.GetInChildren<UITutorialView>()).FirstOrDefault(view => view.Alive()) is not { } view)
                return null;
            var next = view.Object.GetAllInChildren<Button>().FirstOrDefault(button => button.Object.Name == "tutorial_btn_next");
            if (next != null)
                return Reach.IsSeen(next) ? PixelOf(next.Rect, next.Rect.Picture) : null;
            var veil = view.Object.GetInChildren<TutorialVeil>()!;
            return veil.Lit is { } lit ? PixelOf(veil.Rect, lit) : null;
        }
    }

    Vector2 PixelOf(RectTransform rect, SkiaSharp.SKRect area)
    {
        var point = rect.ToWorld(new Vector2(area.MidX, -area.MidY));
        return world.Camera.ToScreen(new Vector3(point, 0));
    }

    /// <summary>Puts a finger somewhere.</summary>
    public void Tap(Vector2 pixel)
    {
        const int Finger = 1;
        world.Input.Touches.Begin(Finger, pixel);
        world.Step(.05);
        world.Input.Touches.End(Finger, pixel);
        world.Step(.05);
    }

    /// <summary>Presses the mouse somewhere.</summary>
    public void Click(Vector2 pixel)
    {
        world.Input.Mouse.MoveTo(pixel);
        world.Step(.05);
        world.Input.Mouse.Left.Set(true);
        world.Step(.05);
        world.Input.Mouse.Left.Set(false);
        world.Step(.05);
    }
}
