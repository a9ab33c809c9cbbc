using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A chest in the limelight, with its price, or the time until it can be bought again.</summary>
public sealed class CinemaChest : Component
{
    /// <summary>As wide as its buttons.</summary>
    const float NameWidth = 300;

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
        chest._art = Kit.Art(o, default, size).At(.5f, 0, 0, 160 - size / 2);
        chest._art.Shadow = null;
        chest._name = Plates.AddName(o, default, NameWidth);
        chest._name.Object.Parent!.Rect.At(.5f, 0, 0, 274, NameWidth, 46);
        chest._buy = Kit.PriceButton(o, Glaze.Sea).At(.5f, 0, -36, 328, 228, 72);
        chest._look = Kit.IconButton(o, Glaze.Shell, Symbol.InfoFill, 60).At(.5f, 0, 120, 334);
        chest._wait = TimerView.OnWater(o).At(.5f, 0, 0, 330, 0, 66);
        o.Active = false;
        return chest;
    }
}
