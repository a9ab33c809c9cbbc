using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Tells which cells of a group a player owns: a token for each, piled up beside his money. All resorts win the match.</summary>
public sealed class CellsOwnshipIndicator : Component
{
    const int Cells = 4;

    readonly List<SceneObject> _indicators = [];
    readonly StackableGameobjects _pile = new() { ObjectsDistances = new Vector3(0, .075f, 0) };

    public void RefreshIndicators(IReadOnlyCollection<int> activeIndicators)
    {
        for (int i = 0; i < _indicators.Count; i++)
            _indicators[i].Active = activeIndicators.Contains(i);
        _pile.Refresh();
    }

    /// <param name="way">1 puts them right of the money, -1 left.</param>
    internal static CellsOwnshipIndicator Build(SceneObject place, float way)
    {
        var root = place.AddChild("Resorts");
        root.Transform.LocalPosition = new Vector3(way * .9f, -.12f, 0);
        var indicator = root.Add<CellsOwnshipIndicator>();
        for (int i = 0; i < Cells; i++)
        {
            var token = root.AddChild("Token").Add<SpriteRenderer>();
            (token.Layer, token.Order, token.Sprite) = (DrawingLayers.Background, 12 + i, Token());
            indicator._indicators.Add(token.Object);
        }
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
