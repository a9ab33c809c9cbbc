/*
 * Marks the pawn whose turn it is with a still light and a bobbing arrow. Build creates both but
 * gives the arrow no picture, so SetColor has to supply one. The bobbing begins anew whenever the
 * component is enabled.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Light behind the pawn of whoever has the turn, and an arrow in its colour that bobs over it.</summary>
public sealed class ActivePlayerMark : Component
{
    public const string TemplateName = "CurrentPlayerArrowPrefab";

    /// <summary>Over cells and buildings, under all pawns.</summary>
    const int Behind = 10_000;

    const float Low = .95f, High = 1.07f, Bob = .5f;

    SpriteRenderer _arrow = null!;

    /// <summary>
    /// The number of the colour is part of the asset's name, so value 2 loads Arrow_Color2;
    /// renumbering the enum would change the pictures.
    /// </summary>
    public void SetColor(PlayerColor color) => _arrow.Sprite = World.Assets.Load<Sprite>($"board/marks/Arrow_Color{(int)color}");

    protected override void OnEnable()
    {
        var arrow = _arrow.Transform;
        // Without this, each enabling would add another endless tween to the same arrow. From Low
        // it rises .12 in half a second and returns in as long.
        World.Tweens.Kill(arrow);
        arrow.LocalPosition = new Vector3(0, Low, 0);
        arrow.MoveLocalTo(new Vector3(0, High, 0), Bob).By(Eases.InOutSine).Endless(backAndForth: true);
    }

    [Template(TemplateName, OnBoard = true)]
    static void Build(SceneObject root)
    {
        var mark = root.Add<ActivePlayerMark>();
        var light = root.AddChild("Light").Add<SpriteRenderer>();
        (light.Layer, light.Order) = (DrawingLayers.GameField, Behind);
        light.Sprite = Sprite.Drawn("Light", 200, 200, static canvas => canvas.Glow(100, 100, 98, Glaze.Sun.Light.Faint(.85f))).Sized(1.9f);
        light.Transform.LocalPosition = new Vector3(0, .36f, 0);
        mark._arrow = root.AddChild("Arrow").Add<SpriteRenderer>();
        (mark._arrow.Layer, mark._arrow.Order) = (DrawingLayers.Signs, 500);
    }
}
