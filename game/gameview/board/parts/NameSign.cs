using Mercavia.Engine;

namespace Mercavia;

/// <summary>A sign over a roof that tells what a high building before the cell hides: its name, whose it is, and what that costs.</summary>
public sealed class NameSign : ElementView, IOrderableView
{
    /// <summary>How far it may reach towards the neighbour, whose own sign can be as high. The rest reaches outwards.</summary>
    const float Inner = .48f;

    PlayerColor? _owner;

    public required SpriteRenderer Sign { get; init; }

    public required SceneText Text { get; init; }

    public int Order { get; init; }

    public bool HasSeparateLayer => true;

    public void SetOrder(int order) => (Sign.Order, Text.Order) = (order, order + 1);

    public void Write(string name, string rent, PlayerColor owner)
    {
        string words = rent.Length > 0 ? $"{name}  {rent}" : name;
        if (Text.Content == words && _owner == owner)
            return;
        _owner = owner;
        Text.Content = words;
        bool isOwned = owner != PlayerColor.Undefined;
        Text.Color = isOwned ? owner.Glaze().Text : Ink.Text;
        Text.Relief = isOwned ? owner.Glaze().Relief : null;
        int size = Signs.NameSizeFor(Text.Layout.Width);
        Sign.Sprite = World.Assets.Load<Sprite>($"board/signs/Name{size}_Color{(int)owner}");
        var place = Element.Transform.LocalPosition;
        Element.Transform.LocalPosition = place with { X = Math.Max(0, Signs.WidthOfName(size) / 2 * CellShape.Unit - Inner) };
    }
}
