/*
 * Draws the pawn with a VectorClip from its own object or below, and dresses it by giving that
 * clip the atlas its definition names for the colour. Initialize comes before Setup, which
 * otherwise leaves the material as it was.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A pawn of drawn frames, which it has for each of the players' colours.</summary>
public sealed class ClipCharacterPawn : CharacterPawnBase
{
    VectorClip _clip = null!;

    public override int SortingOrder
    {
        get => _clip.Order;
        set => _clip.SetOrder(_clip.Layer, value);
    }

    public override void Setup(PlayerColor color, bool isUi, UISource uiSource)
    {
        base.Setup(color, isUi, uiSource);
        if (Definition?.GetTextureByColor(color) is { } texture)
            Context.Instance.Get<IGafManager>()?.SetCustomMaterial(_clip, World.Assets.Load<Atlas>(texture));
        // On the board the clip keeps the order it had.
        _clip.SetOrder(isUi ? UILayer : CharactersLayer, isUi ? UiLayerOrder : _clip.Order);
    }

    /// <summary>
    /// Takes effect at once, whatever the duration.
    /// </summary>
    public override void SetAlpha(float value, float duration) => _clip.Multiply = new Vector4(1, 1, 1, value);

    protected override void OnAwake() => _clip = Object.GetInChildren<VectorClip>(alsoHidden: true)!;
}
