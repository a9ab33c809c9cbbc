using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The basket of emoji to throw: tells how many are left, and sells more when there are none.</summary>
public sealed class BasketView : Component
{
    TileButton _basketButton = null!;
    SceneObject _buyIndicator = null!;
    Text _priceText = null!;

    /// <summary>Only an empty basket is sold anew.</summary>
    public void ClearBind(Action callback) =>
        _basketButton.ClearBind(() =>
        {
            if (_buyIndicator.Active)
                callback();
        });

    /// <summary>It only counts: what is thrown begins at the panel of whom it's for.</summary>
    public void SetCount(int count)
    {
        SetCooldownState(false);
        _basketButton.Badge.Content = count.ToString(CultureInfo.InvariantCulture);
        _buyIndicator.Active = false;
    }

    public void EnableBuyState()
    {
        SetCooldownState(true);
        _basketButton.Badge.Content = "";
        _buyIndicator.Active = true;
    }

    /// <param name="canPress">False while a basket is being bought.</param>
    public void SetCooldownState(bool canPress) => _basketButton.Interactable = canPress;

    public void SetPrice(int price) => _priceText.Content = price.ToString(CultureInfo.InvariantCulture);

    public static BasketView Build(TileButton button)
    {
        var view = button.Object.Add<BasketView>();
        view._basketButton = button.Hinted(static () => InputLocaleConfig.GetTranslation("basket_txt_hint"));
        var price = Kit.Surface(button.Object, new PlateLook(SkiaSharp.SKColors.White, 100)).At(.5f, 1, 0, 10, 60, 28);
        price.TakesHits = false;
        view._buyIndicator = price.Object;
        view._buyIndicator.Active = false;
        Kit.Art(price.Object, Coins.Gold, 24).At(0, .5f, 4, 0).Shadow = null;
        view._priceText = Kit.Text(price.Object, TextStyle.Strong).Aligned(Alignment.Center).Fill(26, 0, 8, 0);
        return view;
    }
}
