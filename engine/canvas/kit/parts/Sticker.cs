using System.Numerics;

namespace Mercavia.Engine;

/// <summary>A small glazed label on goods: how much less they cost, or how many times as much one gets. Without words it hides.</summary>
public sealed class Sticker : Component
{
    Text _words = null!;

    public string Content
    {
        get => _words.Content;
        set
        {
            _words.Content = value;
            Object.Active = value.Length > 0;
            Rect.Size = new Vector2(World.Fonts.Measure(value, _words.Size, _words.Weight) + Rect.Height * .5f + 8, Rect.Height);
        }
    }

    internal void Build(Glaze glaze, float height)
    {
        Rect.Size = new Vector2(height);
        var ground = Object.Add<Surface>();
        (ground.Look, ground.TakesHits) = (new TileLook(glaze, Math.Min(Radius.Field, height * .26f), Edge.Small, Gloss: false), false);
        _words = Kit.Text(Object, TextStyle.Strong with { Size = height * .5f + 1, Weight = Weight.Black })
            .On(glaze)
            .Aligned(Alignment.Center)
            .Fill(0, 0, 0, Edge.Small);
    }
}
