using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The sign over a roof that tells what multiplies the rent, and by how much in all.</summary>
public sealed class RentSign : ElementView, IOrderableView
{
    int _marks;
    bool _isHung,
        _makesRoom;

    public required SpriteRenderer Sign { get; init; }

    public required SceneText Total { get; init; }

    public int Order { get; init; }

    public bool HasSeparateLayer => true;

    /// <summary>Shows or takes away one of the reasons.</summary>
    public void Set(CellMultiplier reason, bool holds)
    {
        int mark = 1 << (int)reason;
        _marks = holds ? _marks | mark : _marks & ~mark;
        Show();
        if (_marks == 0)
            return;
        Sign.Sprite = World.Assets.Load<Sprite>($"board/signs/Multiplier{_marks}");
        if (_isHung)
            Element.Transform.LocalPosition = new Vector3((Signs.WidthOf(1) - Signs.WidthOf(_marks)) / 2 * CellShape.Unit, 0, 0);
        Total.Rect.AnchoredPosition = new Vector2(Signs.WidthOf(_marks) / 2 - Signs.Number / 2 - 6, 2);
    }

    /// <summary>Goes while another sign has its place.</summary>
    public void MakeRoom(bool makesRoom)
    {
        _makesRoom = makesRoom;
        Show();
    }

    void Show() => SetVisible(_marks != 0 && !_makesRoom);

    /// <summary>Hangs it before the cell. A wide one reaches outwards: beside it are the walls of others.</summary>
    public void Hang(SceneObject hanger)
    {
        _isHung = true;
        Element.SetParent(hanger, keepWorldPlace: false);
        Element.Transform.LocalPosition = Vector3.Zero;
    }

    public void SetTotal(float multiplier) => Total.Content = "×" + Formatter.MoneyToShortString(multiplier);

    public void SetOrder(int order) => (Sign.Order, Total.Order) = (order, order + 1);
}
