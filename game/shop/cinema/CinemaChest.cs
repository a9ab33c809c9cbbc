using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A chest in the limelight, with its price, or the time until it can be bought again.</summary>
public sealed class CinemaChest : Component
{
    Art _art = null!;
    Text _name = null!;
    PriceButton _buy = null!;
    TimerView _wait = null!;
    TileButton _look = null!;

    /// <summary>Gives the button to buy it.</summary>
    public PriceButton Open()
    {
        Dress(isOpen: true);
        return _buy;
    }

    /// <summary>Gives the countdown.</summary>
    public TimerView Wait()
    {
        Dress(isOpen: false);
        return _wait;
    }

    /// <param name="look">Shows what may lie in it.</param>
    public void Show(LootboxDefinition chest, Action look)
    {
        Object.Active = true;
        _art.Picture = Picture.At(chest.PreviewPath);
        _name.Translate(chest.NameLocaleKey, chest.NameLocaleArgs);
        _look.Clicked.Set(look);
    }

    void Dress(bool isOpen)
    {
        (_buy.Object.Active, _look.Object.Active, _wait.Object.Active) = (isOpen, isOpen, !isOpen);
        _art.Opacity = isOpen ? 1 : .55f;
    }

    public static CinemaChest Add(SceneObject stage, float size)
    {
        var chest = stage.AddRect("Chest").Add<CinemaChest>().Sized(360, 420);
        var o = chest.Object;
        Kit.Surface(o, new GlowLook(SKColors.White.Faint(.6f))).At(.5f, 0, 0, 10, 400, 400);
        chest._art = Kit.Art(o, default, size).At(.5f, 0, 0, 168 - size / 2);
        chest._art.Shadow = null;
        chest._name = Kit.Text(o, TextStyle.Name).OnWater().Aligned(Alignment.Center).Place(0, 276, 360, 42);
        chest._buy = Kit.PriceButton(o, Glaze.Sea).At(.5f, 0, -34, 322, 220, 72);
        chest._look = Kit.IconButton(o, Glaze.Shell, Symbol.InfoFill, 60).At(.5f, 0, 116, 328);
        chest._wait = TimerView.OnWater(o).At(.5f, 0, 0, 324, 0, 66);
        o.Active = false;
        return chest;
    }
}
