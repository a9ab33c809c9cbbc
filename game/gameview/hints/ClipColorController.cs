using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Light behind the pawn of whoever has the turn, and an arrow in its colour that bobs over it.</summary>
public sealed class ClipColorController : Component
{
    public const string TemplateName = "CurrentPlayerArrowPrefab";

    /// <summary>The light lies over cells and buildings and under all pawns; the arrow over all pawns, and under signs, which are for reading.</summary>
    const int LightOrder = 10_000,
        ArrowOrder = -500;

    const float Low = .95f,
        High = 1.07f,
        Bob = .5f;

    /// <summary>Seconds from a player's panel to his pawn.</summary>
    const float Way = .5f;

    /// <summary>One frame for each colour of a player.</summary>
    VectorClip _colorsClip = null!;
    SpriteRenderer _light = null!;

    public PlayerColor CurrentColor
    {
        set => _colorsClip.GoTo((int)value + 1);
    }

    public void Show() => Object.Active = true;

    public void Hide() => Object.Active = false;

    /// <param name="parent">What goes with a pawn.</param>
    public void AttachTo(IParent parent) => Object.SetParent(parent.Transform.Object, keepWorldPlace: false);

    /// <summary>Lets the arrow come to its pawn from a place in the world; the light goes on when it is there.</summary>
    public void ComeFrom(Vector3 place)
    {
        var arrow = _colorsClip.Transform;
        World.Tweens.Kill(arrow);
        World.Tweens.Kill(_light);
        _light.Color = SKColors.White.WithAlpha(0);
        arrow.Position = place;
        arrow.LocalScale = new Vector3(1.8f, 1.8f, 1);
        arrow.MoveLocalTo(new Vector3(0, Low, 0), Way).By(Eases.InOutCubic).Then(Rest);
        arrow.ScaleTo(1, Way).By(Eases.InOutCubic);
        _light.FadeTo(1, Pace.Change).After(Way);
    }

    protected override void OnEnable() => Rest();

    void Rest()
    {
        var arrow = _colorsClip.Transform;
        World.Tweens.Kill(arrow);
        World.Tweens.Kill(_light);
        _light.Color = SKColors.White;
        (arrow.LocalPosition, arrow.LocalScale) = (new Vector3(0, Low, 0), Vector3.One);
        arrow.MoveLocalTo(new Vector3(0, High, 0), Bob).By(Eases.InOutSine).Endless(backAndForth: true);
    }

    [Template(TemplateName, OnBoard = true)]
    static void Build(SceneObject root)
    {
        var mark = root.Add<ClipColorController>();
        var light = mark._light = root.AddChild("Light").Add<SpriteRenderer>();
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
