/*
 * Lays avatars out on one panel: six sizes from left to right in three rows, and at the right a
 * column of three states. Their pictures are emoji and a photo that Photo paints in memory, so no
 * file is needed for it.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>Avatars in the sizes in which screens have them, with all that can stand on them.</summary>
static class AvatarShows
{
    [Showcase("avatars")]
    static void Avatars(SceneObject root)
    {
        new Stage(root).Serve();
        Kit.Panel(root).At(.5f, .5f, 0, 0, 1500, 760);
        var photo = Photo();
        float x = -640;
        foreach (float size in (float[])[52, 60, 88, 116, 136, 200])
        {
            for (int row = 0; row < 3; row++)
            {
                // x keeps the left edge, hence half the size on top: the avatar of 52 stands at
                // -614, and the next begins at -640 + 52 + 40 = -548.
                var avatar = UIAvatar.In(
                    Kit.Avatar(root, ((PlayerColor)row).Glaze(), default, size).At(.5f, .5f, x + size / 2, (row - 1) * 230).Object
                );
                // The last row gets no picture, and shows what an avatar looks like without one.
                if (row < 2)
                    avatar.SetAvatar(row == 0 ? photo : Emoji.Panda.Load(root.World));
            }
            x += size + 40;
        }
        Action<UIAvatar>[] states =
        [
            static avatar => avatar.SetReady(true),
            static avatar => avatar.SetBorderColor(PlayerColor.Blue),
            static avatar => avatar.IsLocked = true,
        ];
        // The place of a state in the list is also its row: 0, 1 and 2 stand at -230, 0 and 230.
        foreach (var (row, change) in states.Index())
        {
            var avatar = UIAvatar.In(Kit.Avatar(root, Glaze.Slate, default, 150).At(.5f, .5f, 560, (row - 1) * 230).Object);
            avatar.SetAvatar(row == 2 ? photo : Emoji.Frog.Load(root.World));
            change(avatar);
        }
    }

    /// <summary>As a player might send it: wide, and without anything to see behind it.</summary>
    static Sprite Photo()
    {
        var info = new SKImageInfo(320, 240, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var surface = SKSurface.Create(info);
        surface.Canvas.Clear(new SKColor(0xFF8FB6D9));
        using var paint = new SKPaint { Color = new SKColor(0xFFE9B48C), IsAntialias = true };
        surface.Canvas.DrawCircle(160, 110, 62, paint);
        paint.Color = new SKColor(0xFF3E5C8A);
        // Shoulders: the oval reaches from 170 to 330, and the picture's edge cuts it at 240.
        surface.Canvas.DrawOval(160, 250, 110, 80, paint);
        return Sprite.FromImage("photo", surface.Snapshot());
    }
}
