using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A pile of money whose height tells roughly how much it is, on its owner's pier or flying to somebody else's.</summary>
public sealed class GafMoneyInventory : Component
{
    /// <summary>The sums up to which each of the frames of money serves.</summary>
    static readonly uint[] Sums = [50_000, 100_000, 500_000, 1_000_000, 2_000_000, 5_000_000];

    public required VectorClip Clip { get; init; }

    public required SpriteRenderer Pier { get; init; }

    /// <summary>Dresses the pier in its owner's colour; without one the pile lies in the air.</summary>
    public void SetOwner(PlayerColor owner) =>
        Pier.Sprite = owner == PlayerColor.Undefined ? null : World.Assets.Load<Sprite>($"board/money/Pier_Color{(int)owner}");

    public void SetMoneyAmount(uint amount)
    {
        int frame = Array.FindIndex(Sums, sum => amount <= sum);
        Clip.GoTo((frame < 0 ? Sums.Length : frame) + 1);
    }

    /// <summary>The pier stays.</summary>
    public void SetMoneyActive(bool visible) => Clip.Object.Active = visible;

    public void TweenOnUpdateColor(SKColor color) => Clip.Multiply = new Vector4(color.Red, color.Green, color.Blue, color.Alpha) / 255;

    [Template("Money_DollarBills", OnBoard = true)]
    static void DollarBills(SceneObject root) => Build(root, BoardDecorationMoney.DollarBills);

    [Template("Money_FantasyCoins", OnBoard = true)]
    static void FantasyCoins(SceneObject root) => Build(root, BoardDecorationMoney.FantasyCoins);

    [Template("Money_WonderlandCards", OnBoard = true)]
    static void WonderlandCards(SceneObject root) => Build(root, BoardDecorationMoney.WonderlandCards);

    [Template("Money_AncientTales", OnBoard = true)]
    static void AncientTales(SceneObject root) => Build(root, BoardDecorationMoney.AncientTales);

    static void Build(SceneObject root, BoardDecorationMoney look)
    {
        var pier = root.AddChild("Pier").Add<SpriteRenderer>();
        (pier.Layer, pier.Order, pier.CanWait) = (DrawingLayers.Background, 10, true);
        var clip = root.AddChild("Pile").Add<VectorClip>();
        clip.SetOrder(DrawingLayers.Background, 11);
        clip.CanWait = true;
        clip.Frames =
        [
            .. Enumerable.Range(0, Treasure.Heights).Select(height => root.World.Assets.Load<Sprite>($"board/money/{look}{height}")!),
        ];
        root.Add(new GafMoneyInventory { Clip = clip, Pier = pier });
    }
}
