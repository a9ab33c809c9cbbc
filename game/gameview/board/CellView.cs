using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// One cell of the board on the screen: its tile and name, who owns it and what that costs, the marks and lights on it, the places where
/// pawns stand, its building, and the effects that play there. <see cref="CellViewFactory"/> makes it.
/// </summary>
public sealed partial class CellView : Component, IScaleableView
{
    const float PressDuration = .1f, PressDepth = .07f, ExtrudeDepth = .1f;

    Vector3 _rest;
    int _order;

    public required CellRenderer Tile { get; init; }

    /// <summary>What always stands here; null on cells for houses.</summary>
    public CellRenderer? Landmark { get; init; }

    public required TextView Label { get; init; }

    /// <summary>Where the name goes at corners whose near wall is hidden by other cells.</summary>
    public IReadOnlyDictionary<int, SceneObject> NamesAtCorners { get; init; } = new Dictionary<int, SceneObject>();

    public required GlowView Glow { get; init; }

    public required GlowView GamepadGlow { get; init; }

    public required WarningGlowView WarningGlow { get; init; }

    /// <summary>Corners of the cell, measured from its middle: left, near, right, far.</summary>
    public required Vector3[] Dimensions { get; init; }

    public bool IsBlinking { get; private set; }

    public bool IsBlack { get; private set; }

    /// <summary>Which way pawns look that stand here, as a scale.</summary>
    public Vector3 LookDirection => Transform.LocalScale * new Vector3(-1, 1, 1);

    /// <summary>Place in the drawing order. Parts of the cell lie above it, pawns above them.</summary>
    public int Order
    {
        get => _order;
        set
        {
            _order = value;
            foreach (var part in Object.GetAllInChildren<IOrderableView>(alsoHidden: true))
                part.SetOrder(value);
        }
    }

    /// <summary>Notes where everything stands. Call it when the view has its place.</summary>
    public void Initialize()
    {
        _rest = Transform.Position;
        CharacterPoints = [.. Places.Select(place => place.Position)];
    }

    public void Scale(Vector3 scale)
    {
        Transform.LocalScale *= scale;
        foreach (var part in Object.GetAllInChildren<IScaleableView>(alsoHidden: true))
            if (part != this)
                part.Scale(scale);
    }

    public bool IsPointOverlap(Vector2 world)
    {
        if (!Transform.TryToLocal(world, out var point))
            return false;
        for (int i = 0; i < Dimensions.Length; i++)
        {
            var (from, to) = (Dimensions[i], Dimensions[(i + 1) % Dimensions.Length]);
            // The corners go round against the clock.
            if ((to.X - from.X) * (point.Y - from.Y) < (to.Y - from.Y) * (point.X - from.X))
                return false;
        }
        return true;
    }

    /// <summary>The tile gives under a pawn.</summary>
    public void AnimatePress()
    {
        Transform.MoveTo(_rest - new Vector3(0, PressDepth, 0), PressDuration);
        Transform.MoveTo(_rest, PressDuration).After(PressDuration);
    }

    /// <summary>Lifts the cell out of the board, or lets it down again.</summary>
    public void Extrude(bool isExtrude)
    {
        if (isExtrude)
            Transform.MoveTo(_rest + new Vector3(0, ExtrudeDepth, 0), PressDuration);
        else
            Transform.MoveTo(_rest, PressDuration).After(PressDuration);
    }

    public void SetWarningGlow() => WarningGlow.Show();

    public void SetHighlighted(bool isHighlighted) => Glow.SetHighlighted(isHighlighted, immediately: true);

    /// <summary>The ring of gamepad and keyboard.</summary>
    public void SetGamepadHighlighted(bool isHighlighted, bool immediately) => GamepadGlow.SetHighlighted(isHighlighted, immediately);

    public void SetBlink(bool doBlink)
    {
        IsBlinking = doBlink;
        Glow.SetBlinked(doBlink);
    }

    public void SetBlackAndWhite(bool isBlack)
    {
        IsBlack = isBlack;
        foreach (var part in Object.GetAllInChildren<IBlackAndWhiteView>(alsoHidden: true))
            part.SetBlackAndWhite(isBlack);
        if (_buildingView != null)
            _buildingView.IsDarkened = isBlack;
    }
}
