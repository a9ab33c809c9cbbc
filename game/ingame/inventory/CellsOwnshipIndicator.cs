using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Tells on a player's pier how many cells of a group he owns, like "3/4". All resorts win the match.</summary>
public sealed class CellsOwnshipIndicator : Component
{
    const float Width = 104,
        Height = 44,
        Art = 36;

    SceneText _count = null!;
    int _total;

    /// <param name="owned">Which cells of the group.</param>
    public void RefreshIndicators(IReadOnlyCollection<int> owned)
    {
        Object.Active = owned.Count > 0;
        _count.Content = $"{owned.Count}/{_total}";
    }

    /// <param name="seat">The place in the view.</param>
    /// <param name="picture">What the group is known by.</param>
    /// <param name="total">Cells of the group on this board.</param>
    internal static CellsOwnshipIndicator Build(SceneObject place, int seat, Picture picture, int total)
    {
        var root = place.AddChild("Resorts");
        // Clear of the tray in the middle: beside the upper piers, and below the lower ones, before what rises there.
        (float x, float y) = seat is 0 or 1 ? (-.82f, -.63f) : (.7f, -.3f);
        root.Transform.LocalPosition = new Vector3(seat is 0 or 3 ? x : -x, y, 0);
        var indicator = root.Add<CellsOwnshipIndicator>();
        indicator._total = total;
        var sign = root.AddChild("Sign").Add<SpriteRenderer>();
        (sign.Layer, sign.Order, sign.Sprite) = (DrawingLayers.Characters, -2, Sign(place.World, picture));
        var paper = root.AddChild("Paper");
        paper.Transform.LocalScale = new Vector3(CellShape.Unit, CellShape.Unit, 1);
        indicator._count = BoardPlane.Write(paper, Art / 2, -2, 64, 40, 27, Weight.Black, DrawingLayers.Characters);
        (indicator._count.Color, indicator._count.Order) = (Ink.Text, -1);
        indicator.RefreshIndicators([]);
        return indicator;
    }

    static Sprite Sign(World world, Picture picture) =>
        Sprite
            .Drawn(
                "resorts",
                Width + 50,
                Height + 50,
                canvas =>
                {
                    canvas.Translate(Width / 2 + 25, Height / 2 + 25);
                    var area = new SKRect(-Width / 2, -Height / 2, Width / 2, Height / 2);
                    canvas.Tile(area, Glaze.Shell, 16, Edge.Small, gloss: false);
                    if (picture.Load(world) is { } art)
                        canvas.Picture(art, area.Left + 6 + Art / 2, -3, Art);
                },
                fine: true
            )
            .Sized((Height + 50) * CellShape.Unit);
}
