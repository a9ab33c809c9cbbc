/*
 * Shows a player's kept cards as a small fan. Build draws one frame for each count from 1 to 5 and
 * leaves the pile hidden; AnimateByValue then picks the frame for the count it is given.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The chance cards that a player keeps, face down beside his money.</summary>
public sealed class CardInventory : Component
{
    const int MostCards = 5;

    VectorClip _clip = null!;

    /// <summary>Shows so many cards; more than there is room for look like the most.</summary>
    public void AnimateByValue(int value)
    {
        // The frames begin at one card, so there is none for zero and the pile is hidden instead.
        _clip.Object.Active = value > 0;
        _clip.GoTo(value);
    }

    /// <param name="way">1 puts them right of the money, -1 left.</param>
    internal static CardInventory Build(SceneObject place, float way)
    {
        var root = place.AddChild("Cards");
        root.Transform.LocalPosition = new Vector3(way * .62f, .32f, 0);
        var cards = root.Add<CardInventory>();
        cards._clip = root.AddChild("Pile").Add<VectorClip>();
        cards._clip.SetOrder(DrawingLayers.Background, 9);
        cards._clip.Frames = [.. Enumerable.Range(1, MostCards).Select(Fan)];
        // Comes after the clip is set, because it uses it.
        cards.AnimateByValue(0);
        return cards;
    }

    static Sprite Fan(int count) =>
        Sprite
            .Drawn(
                $"cards{count}",
                120,
                80,
                canvas =>
                {
                    for (int i = 0; i < count; i++)
                    {
                        canvas.Save();
                        canvas.Translate(60, 72);
                        // Spreads the cards evenly about the upright, 16 degrees apart: 2 cards
                        // stand at -8 and 8, 3 at -16, 0 and 16. The 2f keeps the half that
                        // whole-number division would drop.
                        canvas.RotateDegrees((i - (count - 1) / 2f) * 16);
                        var card = new SKRect(-15, -50, 15, -8);
                        canvas.Shadow(card, 5, new Shadow(2, 2, .35f));
                        canvas.Box(card, 5, Paper.White);
                        canvas.Box(card.Grown(-3), 3, Brush.Down(card.Top, card.Bottom, Glaze.Night.Light, Glaze.Night.Base));
                        canvas.Circle(0, -29, 5, Glaze.Sun.Base);
                        canvas.Restore();
                    }
                },
                fine: true
            )
            .Sized(80 * CellShape.Unit);
}
