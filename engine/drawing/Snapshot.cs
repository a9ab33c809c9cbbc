using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Pictures of a world as its camera sees it now. They need no window.</summary>
public static class Snapshot
{
    /// <summary>The frame in pixels. The caller disposes it.</summary>
    public static SKImage Take(World world)
    {
        using var surface = SKSurface.Create(new SKImageInfo(world.Screen.Width, world.Screen.Height));
        world.Do(() => world.Drawing.Draw(surface.Canvas));
        return surface.Snapshot();
    }

    /// <summary>Writes the frame as a PNG file, its folder too, and gives the file's full path.</summary>
    public static string Save(World world, string file)
    {
        file = Path.GetFullPath(file);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var image = Take(world);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        using var stream = File.Create(file);
        data.SaveTo(stream);
        return file;
    }
}
