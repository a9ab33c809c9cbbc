using System.Numerics;

namespace Mercavia.Engine;

/// <summary>Looks straight at the world; what it sees fills the window. Near and far bound the distance of what is drawn.</summary>
public sealed class Camera : Component
{
    float _height = Canvas.ReferenceHeight;

    /// <summary>Units of the world from the lower to the upper edge.</summary>
    public float Height
    {
        get => _height;
        set
        {
            _height = value;
            World.Drawing.Changed();
        }
    }

    /// <summary>Nothing nearer than this is drawn.</summary>
    public float Near
    {
        get;
        set
        {
            field = value;
            World.Drawing.Changed();
        }
    } = -1000;

    /// <summary>Nothing farther than this is drawn.</summary>
    public float Far
    {
        get;
        set
        {
            field = value;
            World.Drawing.Changed();
        }
    } = 1000;

    public float Aspect => World.Screen.Width / (float)World.Screen.Height;

    public float Width => Height * Aspect;

    /// <summary>Pixels of the window for one unit of the world.</summary>
    public float PixelsPerUnit => World.Screen.Height / Height;

    /// <summary>From points of the world to pixels; y turns over on the way.</summary>
    internal Matrix3x2 Matrix =>
        Matrix3x2.CreateTranslation(-Transform.Position.X, -Transform.Position.Y)
        * Matrix3x2.CreateScale(PixelsPerUnit, -PixelsPerUnit)
        * Matrix3x2.CreateTranslation(World.Screen.Width / 2f, World.Screen.Height / 2f);

    /// <summary>From a place in the world to pixels, y down from the upper edge of the window.</summary>
    public Vector2 ToScreen(Vector3 world)
    {
        var d = world - Transform.Position;
        return new Vector2(World.Screen.Width / 2f + d.X * PixelsPerUnit, World.Screen.Height / 2f - d.Y * PixelsPerUnit);
    }

    public Vector2 ToWorld(Vector2 pixel)
    {
        var p = Transform.Position;
        return new Vector2(
            p.X + (pixel.X - World.Screen.Width / 2f) / PixelsPerUnit,
            p.Y - (pixel.Y - World.Screen.Height / 2f) / PixelsPerUnit
        );
    }

    /// <summary>What the camera sees of the world.</summary>
    public Box View => new(ToWorld(new Vector2(0, World.Screen.Height)), ToWorld(new Vector2(World.Screen.Width, 0)));

    /// <summary>From a place in the world to shares of the window: 0, 0 lower left; 1, 1 upper right.</summary>
    public Vector2 ToShare(Vector3 world)
    {
        var pixel = ToScreen(world);
        return new Vector2(pixel.X / World.Screen.Width, 1 - pixel.Y / World.Screen.Height);
    }

    public Vector2 FromShare(Vector2 share) => ToWorld(new Vector2(share.X * World.Screen.Width, (1 - share.Y) * World.Screen.Height));
}
