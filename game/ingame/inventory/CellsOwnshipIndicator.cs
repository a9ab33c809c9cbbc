using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Tells on the rim of a player's pier how many cells of a group he owns, like "3/4". All resorts win the match.</summary>
public sealed class CellsOwnshipIndicator : Component
{
    const float Height = 38,
        Art = 30,
        Letters = 24,
        Margin = 9;

    /// <summary>From the middle of the pier to the end of the sign, and down to its middle.</summary>
    const float Reach = 68,
        Down = 32;

    /// <summary>Before buildings, pawns and their arrows, which rise in front of the lower piers; behind the signs of cells.</summary>
    const int Order = -400;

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
    internal static CellsOwnshipIndicator Build(SceneObject place, int seat, PlayerColor owner, Picture picture, int total)
    {
        var glaze = owner.Glaze();
        float letters = place.World.Fonts.Measure($"{total}/{total}", Letters, Weight.Black) + 2,
            width = 3 * Margin + Art + letters;
        var root = place.AddChild("Resorts");
        // At the left end, but for the lower left pier, where the houses of the board begin, and the upper right one, below which somebody's cards lie.
        root.Transform.LocalPosition = new Vector3((seat is 1 or 3 ? 1 : -1) * (Reach - width / 2), -Down, 0) * CellShape.Unit;
        var indicator = root.Add<CellsOwnshipIndicator>();
        indicator._total = total;
        var sign = root.AddChild("Sign").Add<SpriteRenderer>();
        (sign.Layer, sign.Order, sign.Sprite) = (DrawingLayers.Signs, Order, Sign(place.World, glaze, picture, width));
        var paper = root.AddChild("Paper");
        paper.Transform.LocalScale = new Vector3(CellShape.Unit, CellShape.Unit, 1);
        indicator._count = BoardPlane.Write(
            paper,
            (width - letters) / 2 - Margin,
            -2,
            letters,
            Height,
            Letters,
            Weight.Black,
            DrawingLayers.Signs
        );
        (indicator._count.Color, indicator._count.Relief, indicator._count.Order) = (glaze.Text, glaze.Relief, Order + 1);
        indicator.RefreshIndicators([]);
        return indicator;
    }

    static Sprite Sign(World world, Glaze glaze, Picture picture, float width)
    {
        const float Shadow = 25;
        return Sprite
            .Drawn(
                "resorts",
                width + 2 * Shadow,
                Height + 2 * Shadow,
                canvas =>
                {
                    var area = SKRect.Create(Shadow, Shadow, width, Height);
                    canvas.Tile(area, glaze, 14, Edge.Small, gloss: false);
                    canvas.Line(area, 14, SKColors.White, 2.5f);
                    if (picture.Load(world) is { } art)
                        canvas.Picture(art, area.Left + Margin + Art / 2, area.MidY - 3, Art);
                },
                fine: true
            )
            .Sized((Height + 2 * Shadow) * CellShape.Unit);
    }
}
