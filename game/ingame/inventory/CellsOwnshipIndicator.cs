using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Tells which cells of a group a player owns: a token for each, piled up beside his money. All resorts win the match.</summary>
public sealed class CellsOwnshipIndicator : Component
{
    /// <summary>Between two tokens, and of the whole pile: behind it lies the next pier.</summary>
    const float Distance = .075f,
        Highest = .6f;

    readonly List<SceneObject> _indicators = [];
    readonly StackableGameobjects _pile = new();
    SceneText _count = null!;

    public void RefreshIndicators(IReadOnlyCollection<int> activeIndicators)
    {
        for (int i = 0; i < _indicators.Count; i++)
            _indicators[i].Active = activeIndicators.Contains(i);
        _pile.ObjectsDistances = new Vector3(0, Math.Min(Distance, Highest / Math.Max(1, activeIndicators.Count)), 0);
        _pile.Refresh();
        _count.Object.Active = activeIndicators.Count > 0;
        _count.Content = $"{activeIndicators.Count}/{_indicators.Count}";
    }

    /// <param name="way">1 puts them right of the money, -1 left.</param>
    /// <param name="cells">How many there are on the board.</param>
    internal static CellsOwnshipIndicator Build(SceneObject place, float way, int cells)
    {
        var root = place.AddChild("Resorts");
        root.Transform.LocalPosition = new Vector3(way * .9f, -.12f, 0);
        var indicator = root.Add<CellsOwnshipIndicator>();
        for (int i = 0; i < cells; i++)
        {
            var token = root.AddChild("Token").Add<SpriteRenderer>();
            (token.Layer, token.Order, token.Sprite) = (DrawingLayers.Background, 12 + i, Token());
            indicator._indicators.Add(token.Object);
        }
        var sign = root.AddChild("Count");
        sign.Transform.LocalScale = new Vector3(CellShape.Unit, CellShape.Unit, 1);
        indicator._count = BoardPlane.Write(sign, 0, 26, 90, 30, 24, Weight.Black, DrawingLayers.Background);
        (indicator._count.Order, indicator._count.Color) = (12 + cells, SKColors.White);
        (indicator._count.Alignment, indicator._count.Relief) = (Alignment.Center, new TextRelief(Ink.Dark.Faint(.6f), 2));
        indicator._pile.Init(indicator._indicators);
        indicator.RefreshIndicators([]);
        return indicator;
    }

    /// <summary>A disc of sand and sea.</summary>
    static Sprite Token() =>
        Sprite
            .Drawn(
                "token",
                60,
                40,
                static canvas =>
                {
                    canvas.Drum(new SKPoint(30, 24), 14, 6, Lagoon.Open, Lagoon.Foam);
                    using var sand = Brush.Fill(SKColor.Parse("#FFE2A3"));
                    canvas.DrawOval(30, 18, 8, 3.8f, sand);
                },
                fine: true
            )
            .Sized(40 * CellShape.Unit);
}
