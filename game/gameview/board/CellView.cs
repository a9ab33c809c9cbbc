/*
 * Runs a built cell: its place, drawing order, size, lights and presses. Order, scale and
 * black-and-white are handed down to parts found by interface among the children, hidden ones too,
 * so a part needs only the interface to take part. The factory places and scales the view before
 * Initialize, which stores world positions that later code relies on.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A cell of the board. <see cref="CellViewFactory"/> makes it.</summary>
public sealed partial class CellView : Component, ICellView, IScaleableView
{
    const float CellPressDuration = .1f,
        CellPressDepth = .07f,
        CellExtrudeDepth = .1f;

    const int OrdersPerSign = 10;

    Vector3 _pressCellStartPosition;
    int _order;

    public Vector3 Position
    {
        get => Transform.Position;
        set => Transform.Position = value;
    }

    public bool IsBlinking { get; private set; }

    public bool IsBlack { get; private set; }

    public Vector3 LookDirection => Transform.LocalScale * new Vector3(-1, 1, 1);

    public int Order
    {
        get => _order;
        set
        {
            _order = value;
            SetOrder(Object);
        }
    }

    /// <summary>
    /// Call it after placing and scaling: presses return to the position stored here, so a cell
    /// moved later would jump back.
    /// </summary>
    public void Initialize()
    {
        _pressCellStartPosition = Transform.Position;
        _iconVisualPositions = [.. _slots.Select(place => place.Position)];
        RaiseSigns();
    }

    /// <summary>
    /// Multiplies, so calls add up: 2 and then 2 gives 4. The view has the interface too and must
    /// skip itself, or it would call itself without end.
    /// </summary>
    public void Scale(Vector3 scale)
    {
        Transform.LocalScale *= scale;
        foreach (var part in Object.GetAllInChildren<IScaleableView>(alsoHidden: true))
            if (part != this)
                part.Scale(scale);
    }

    public bool IsPointOverlap(Vector2 positionInWorldSpace)
    {
        if (!Transform.TryToLocal(positionInWorldSpace, out var point))
            return false;
        // A point to the right of any edge is outside; one on an edge is inside. For an edge from
        // (0, 0) to (2, 0) and the point (1, -1), -2 < 0, so it's outside.
        for (int i = 0; i < _cornersArray.Length; i++)
        {
            var (from, to) = (_cornersArray[i], _cornersArray[(i + 1) % _cornersArray.Length]);
            // The corners go round against the clock.
            if ((to.X - from.X) * (point.Y - from.Y) < (to.Y - from.Y) * (point.X - from.X))
                return false;
        }
        return true;
    }

    public Vector3[] GetDimensions() => _cornersArray;

    public void SetParent(SceneObject parent) => Object.SetParent(parent, keepWorldPlace: false);

    public void AnimatePress()
    {
        // Both moves aim from the stored position, so repeated presses don't drift.
        Transform.MoveTo(_pressCellStartPosition - new Vector3(0, CellPressDepth, 0), CellPressDuration);
        Transform.MoveTo(_pressCellStartPosition, CellPressDuration).After(CellPressDuration);
    }

    public void Extrude(bool isExtrude)
    {
        if (isExtrude)
            Transform.MoveTo(_pressCellStartPosition + new Vector3(0, CellExtrudeDepth, 0), CellPressDuration);
        else
            Transform.MoveTo(_pressCellStartPosition, CellPressDuration).After(CellPressDuration);
    }

    public void SetWarningGlow() => _warningGlowView.Show();

    public void SetHighlighted(bool isHighlighted) => _glowView.SetHighlighted(isHighlighted, immediately: true);

    public void SetGamepadHighlighted(bool isHighlighted, CellInpuHintsGroupType type, bool immediately)
    {
        if (Destroyed)
        {
            World.Log.Warning("Try to set gamepad highlighted on destroyed object");
            return;
        }
        // Below, each group is told, so the hint shown before goes out when the type changes.
        _gamepadGlowView.SetHighlighted(isHighlighted, immediately);
        foreach (var (group, hints) in _hintsDisplayers)
            hints.SetInputHints(isHighlighted && group == type);
    }

    public void SetBlink(bool doBlink)
    {
        IsBlinking = doBlink;
        _glowView.SetBlinked(doBlink);
    }

    public void SetBlackAndWhite(bool isBlack)
    {
        IsBlack = isBlack;
        foreach (var part in Object.GetAllInChildren<IBlackAndWhiteView>(alsoHidden: true))
            part.SetBlackAndWhite(isBlack);
        if (_buildingView != null)
            _buildingView.IsDarkened = isBlack;
    }

    void SetOrder(SceneObject parts)
    {
        // Hidden signs are included, so they have the right order once shown.
        foreach (var part in parts.GetAllInChildren<IOrderableView>(alsoHidden: true))
            part.SetOrder((part.HasSeparateLayer ? _order / OrdersPerSign : _order) + part.Order);
    }
}
