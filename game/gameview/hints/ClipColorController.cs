using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Light behind the pawn of whoever has the turn, and an arrow in its colour that bobs over it.</summary>
public sealed class ClipColorController : Component
{
    public const string TemplateName = "CurrentPlayerArrowPrefab";

    /// <summary>The light lies over cells and buildings and under all pawns; the arrow over all signs.</summary>
    const int LightOrder = 10_000,
        ArrowOrder = 500;

    const float Low = .95f,
        High = 1.07f,
        Bob = .5f;

    /// <summary>One frame for each colour of a player.</summary>
    VectorClip _colorsClip = null!;

    public PlayerColor CurrentColor
    {
        set => _colorsClip.GoTo((int)value + 1);
    }

    public void Show() => Object.Active = true;

    public void Hide() => Object.Active = false;

    /// <param name="parent">What goes with a pawn.</param>
    public void AttachTo(IParent parent) => Object.SetParent(parent.Transform.Object, keepWorldPlace: false);

    protected override void OnEnable()
    {
        var arrow = _colorsClip.Transform;
        World.Tweens.Kill(arrow);
        arrow.LocalPosition = new Vector3(0, Low, 0);
        arrow.MoveLocalTo(new Vector3(0, High, 0), Bob).By(Eases.InOutSine).Endless(backAndForth: true);
    }

    [Template(TemplateName, OnBoard = true)]
    static void Build(SceneObject root)
    {
        var mark = root.Add<ClipColorController>();
        var light = root.AddChild("Light").Add<SpriteRenderer>();
        (light.Layer, light.Order) = (DrawingLayers.GameField, LightOrder);
        light.Sprite = Sprite.Drawn("Light", 200, 200, static canvas => canvas.Glow(100, 100, 98, Glaze.Sun.Light.Faint(.85f))).Sized(1.9f);
        light.Transform.LocalPosition = new Vector3(0, .36f, 0);
        mark._colorsClip = root.AddChild("Arrow").Add<VectorClip>();
        mark._colorsClip.SetOrder(DrawingLayers.Signs, ArrowOrder);
        mark._colorsClip.Frames =
        [
            .. PlayerColorExtensions.All.Select(color => root.World.Assets.Load<Sprite>($"board/marks/Arrow_Color{(int)color}")!),
        ];
    }
}
