/*
 * Four templates differ only in the picture that flies: each has Build put this component on the
 * root and a particle source below it, which is told not to play at once, so that the burst waits
 * for Play.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Money flies up from a cell that was sold.</summary>
public sealed class CellSale : Component, IPlayableView
{
    const int Pieces = 14;

    Particles _money = null!;

    /// <summary>
    /// Needs a root that went through Build, as nothing else here fills _money; a second call asks
    /// for another 14 pieces.
    /// </summary>
    public void Play() => _money.Emit(Pieces);

    [Template("CellSale_DollarBills", OnBoard = true)]
    static void DollarBills(SceneObject root) => Build(root, Emoji.DollarBanknote);

    [Template("CellSale_FantasyCoins", OnBoard = true)]
    static void FantasyCoins(SceneObject root) => Build(root, Emoji.Coin);

    [Template("CellSale_WonderlandCards", OnBoard = true)]
    static void WonderlandCards(SceneObject root) => Build(root, Emoji.Cookie);

    [Template("CellSale_AncientTales", OnBoard = true)]
    static void AncientTales(SceneObject root) => Build(root, Emoji.StPlaceMedal1);

    static void Build(SceneObject root, Picture picture)
    {
        // The chain hands one and the same source to the component and to the local, so the
        // settings below shape what Play emits.
        var money = root.Add<CellSale>()._money = root.AddChild("Money").Add<Particles>();
        money.Sprite = picture.Load(root.World)!.Sized(.34f);
        (money.PlaysAtOnce, money.Layer, money.Area) = (false, DrawingLayers.Signs, new Vector2(.8f, .3f));
        (money.Life, money.Size, money.Speed, money.Pull) = ((.9f, 1.5f), (.8f, 1.2f), (1.6f, 2.6f), new Vector2(0, -2.4f));
        (money.Direction, money.Angle, money.Spin) = ((60, 120), (-40, 40), (-90, 90));
    }
}
