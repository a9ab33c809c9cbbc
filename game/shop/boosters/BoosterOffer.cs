/*
 * Runs a panel that shows either the offer with its price button or a countdown to the next one.
 * Add builds the lasting parts once, inside a hidden body that it hands to the placeholder as
 * contents. Open and Wait first go through Dress, which swaps the two buttons and makes a fresh
 * art layer, and then fill in pictures and texts. Both return the control that the caller has to
 * set going, and they can follow each other in either order.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The day's offer on its pier, or the time until the next one.</summary>
public sealed class BoosterOffer : Component
{
    SceneObject _stage = null!;
    Text _name = null!,
        _words = null!;
    PriceButton _buy = null!;
    TileButton _wait = null!;
    SceneObject? _art;

    /// <summary>Until it's known which of both it is.</summary>
    public Placeholder Placeholder { get; private set; } = null!;

    /// <summary>Gives the button to buy it.</summary>
    public PriceButton Open(BoosterDefinition booster, uint count)
    {
        // Has to come first, because the pictures below go into the art layer that Dress creates.
        Dress(isOpen: true);
        Boosters.Add(_art!, booster.ItemId, 330).At(.5f, 0, 0, 96);
        foreach (var (x, y, size) in new[] { (16, 96, 84f), (404, 120, 70f), (420, 330, 58f) })
            Kit.Art(_art!, Emoji.Sparkles, size).Place(x, y);
        Phrase.Of(Localization.GetRxLocale(booster.NameLocaleKey)).Tell(_name, name => _name.Content = $"{count} × {name}");
        _words.Say(Locales.GameUI.StoreboostersTxtOfferOnce);
        return _buy;
    }

    /// <summary>Gives the countdown to the next one.</summary>
    public TimerView Wait()
    {
        Dress(isOpen: false);
        Kit.Art(_art!, Emoji.AlarmClock, 260).At(.5f, 0, 0, 140);
        _name.Say(Locales.GameUI.StoreboostersTxtRefresh);
        _words.Say(Locales.GameUI.StoreboostersTxtOfferBought);
        return TimerView.On(_wait);
    }

    void Dress(bool isOpen)
    {
        (_buy.Object.Active, _wait.Object.Active) = (isOpen, !isOpen);
        // Removes the last call's pictures, which would otherwise pile up on the stage. On the
        // first call there are none yet.
        _art?.Destroy();
        _art = _stage.AddRect("Offer");
        _art.Rect.Fill();
        Kit.Surface(_art, new PierLook(Free: !isOpen)).At(.5f, 0, 0, 300, 470, 235);
    }

    public static BoosterOffer Add(SceneObject parent)
    {
        var offer = Kit.Panel(parent).Sized(540, 916).Object.Add<BoosterOffer>();
        var body = offer.Object.AddRect("Body");
        body.Rect.Fill();
        body.Active = false;
        offer.Placeholder = Kit.Placeholder(offer.Object);
        offer.Placeholder.Contents = body;
        offer._stage = Kit.Surface(body, new TileLook(Glaze.Iris, Radius.Button, Edge.Button, Gloss: false, Shadow: false, Ornament: .14f))
            .Place(20, 20, 500, 560)
            .Object;
        Kit.Surface(offer._stage, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, 0, 0, 40, 580, 580);
        Kit.Title(offer._stage, Locales.GameUI.StoreboostersTxtOfferHeader).On(Glaze.Iris).Aligned(Alignment.Center).Place(16, 20, 468, 58);
        var words = Kit.Hollow(body, Radius.Button).Place(20, 600, 500, 120).Object;
        offer._name = Kit.Heading(words).Aligned(Alignment.Center).Place(16, 16, 468, 48);
        offer._words = Kit.Label(words).Aligned(Alignment.Center).Place(16, 66, 468, 34);
        offer._buy = Kit.PriceButton(body, Glaze.Sun).Place(20, 744, 500, 132);
        // Takes the same rectangle as the price button, so the two must not be active together.
        // Dress sees to that.
        offer._wait = Kit.Button(body, Glaze.Sun, "").Place(20, 744, 500, 132);
        return offer;
    }
}
