using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

public sealed partial class CellView
{
    /// <summary>Opacity of a building in front of something that has to be seen.</summary>
    const float Glass = .35f;

    /// <summary>Half the width of a building, in units of the world.</summary>
    const float HalfBuilding = .42f;

    bool _isGlass;

    /// <summary>Somebody stands here, or a light points the cell out.</summary>
    internal bool MustBeSeen => _occupiedPlaces.Count > 0 || _glowView.Glow.Enabled || _gamepadGlowView.Glow.Enabled;

    internal bool IsOwned => _owner != PlayerColor.Undefined;

    /// <summary>Both ends and the middle of the name as it lies on the tile.</summary>
    internal Vector2[] NamePoints => PointsOf(_labelView);

    /// <summary>The same of the rent on the near wall.</summary>
    internal Vector2[] RentPoints => _rentView == null ? [] : PointsOf(_rentView);

    public IEnumerable<Vector3> Signs =>
        new ElementView?[] { _nameSign, _rentSign }
            .OfType<ElementView>()
            .Where(sign => sign.Visible)
            .Select(sign => sign.Element.Transform.Position);

    public void MakeRoomForPrice(bool makesRoom) => _rentSign?.MakeRoom(makesRoom);

    /// <summary>What a building covers is written over the cell's own roof.</summary>
    internal void SetNameCovered(bool isCovered)
    {
        if (_nameSign == null)
            return;
        if (isCovered)
            _nameSign.Write(_labelView.Text.Content, _rentView!.Text.Content, _owner);
        if (_nameSign.Visible == isCovered)
            return;
        // Half a word on the tile says nothing.
        _labelView.Text.Enabled = _rentView!.Text.Enabled = _rentView.FieldRenderer.Enabled = !isCovered;
        _nameSign.SetVisible(isCovered);
        // On the name, away from the neighbour's signs.
        _rentSign!.Element.Transform.LocalPosition = isCovered ? new Vector3(.45f, .6f, 0) : new Vector3(0, .24f, 0);
    }

    internal void SetGlass(bool isGlass)
    {
        if (_isGlass == isGlass)
            return;
        _isGlass = isGlass;
        _buildParent.Get<OpacityGroup>()!.FadeTo(isGlass ? Glass : 1, Pace.Change).Alone();
    }

    static Vector2[] PointsOf(TextView words) => [.. new[] { -24f, 0, 24 }.Select(x => words.Text.Transform.ToWorld(new Vector2(x, 0)))];

    /// <summary>Whether a building of a level would stand before a point of the world.</summary>
    internal bool WouldCover(Vector2 point, int level)
    {
        var foot = _buildParent.Transform.Position;
        return level > 0 && MathF.Abs(point.X - foot.X) < HalfBuilding && point.Y > foot.Y && point.Y < foot.Y + Roofs[level + 1] - .12f;
    }
}
