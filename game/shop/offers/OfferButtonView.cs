using System.Numerics;
using Mercavia.Engine;
using Mercavia.Services;
using R3;

namespace Mercavia;

/// <summary>
/// Slides out of a screen's edge as long as something is offered to the player, with a picture of it and the time that is left, and leads
/// there.
/// </summary>
public sealed class OfferButtonView : Component
{
    const float Size = 190,
        /// <summary>Of it remains behind the edge.</summary>
        Hidden = 24;

    TileButton _tile = null!;
    Art _preview = null!;
    TimerView _timer = null!;
    Vector2 _shownAt,
        _hiddenAt;
    bool _isShown,
        _isInRow;

    /// <summary>A tile among others, which is only there while something is offered.</summary>
    public static OfferButtonView AddTile(SceneObject row, float width, float height)
    {
        var view = row.AddRect("Offer").Add<OfferButtonView>().Sized(width, height);
        view._tile = Kit.Tile(view.Object, Glaze.Iris).Fill();
        view._preview = Kit.Art(view._tile.Face, Emoji.WrappedGift, 84).At(.5f, 0, 0, 8);
        view._timer = TimerView.Bare(view._tile.Face, ground: Glaze.Iris).At(.5f, 1, 0, -5, 0, 36);
        view._timer.IsShort = true;
        view._isInRow = true;
        view.Object.Active = false;
        return view;
    }

    /// <summary>The same as a line below panels: art, what it is, and the time that is left.</summary>
    public static OfferButtonView AddLine(SceneObject column, float height)
    {
        var view = column.AddRect("Offer").Add<OfferButtonView>().Sized(0, height);
        view._tile = Kit.Tile(view.Object, Glaze.Iris).Fill();
        view._preview = Kit.Art(view._tile.Face, Emoji.WrappedGift, height - 20).At(0, .5f, 24, 0);
        Kit.Text(view._tile.Face, TextStyle.Name, Locales.GameUI.WindowOfferTxtHeader)
            .On(Glaze.Iris)
            .Beside()
            .Place(height + 30, 22, 360, 40);
        view._timer = TimerView.Bare(view._tile.Face, ground: Glaze.Iris).Place(height + 28, 62, 0, 40);
        view._isInRow = true;
        view.Object.Active = false;
        return view;
    }

    /// <param name="side">0 for a left edge, 1 for a right one.</param>
    /// <param name="edge">How far it is from the screen's own edge.</param>
    public static OfferButtonView Add(SceneObject parent, int side, float y, float edge = 0)
    {
        float inwards = 1 - side * 2;
        var place = parent.AddRect("Offer");
        place.Rect.Fill();
        var view = place.Add<OfferButtonView>();
        view._tile = Kit.Tile(place, Glaze.Iris).At(side, 0, inwards * (edge - Hidden), y, Size, Size);
        view._shownAt = view._tile.Rect.AnchoredPosition;
        view._hiddenAt = view._shownAt - new Vector2(inwards * Size, 0);
        float middle = inwards * Hidden / 2;
        view._preview = Kit.Art(view._tile.Face, Emoji.WrappedGift, 124).At(.5f, 0, middle, 8);
        view._timer = TimerView.Bare(view._tile.Face, ground: Glaze.Iris).At(.5f, 1, middle, -14, 0, 34);
        view._tile.Rect.AnchoredPosition = view._hiddenAt;
        view._tile.Object.Active = false;
        return view;
    }

    /// <param name="services">Of the screen that has it.</param>
    public void Follow(Entity services, PlacingID placing)
    {
        var offers = services.OffersService;
        _tile.Clicked.Set(() =>
        {
            if (offers.Offer.CurrentValue is { } offer)
                services.LobbyUIManager.Show(new PersonalOffer(offer));
        });
        offers
            .Offer.Subscribe(offer =>
            {
                if (offer?.CheckScreenIsExcluded(placing) == false)
                {
                    if (services.SkinIndicatorFactory.GetDefinition(offer.Main.ItemID) is { } thing)
                        _preview.Picture = services.ResourceManager.Load<Sprite>(thing.PreviewPath) ?? (Picture)Emoji.WrappedGift;
                    _timer.Run(services.TimeProvider, offer.EndsAt);
                    Slide(true);
                }
                else
                    Slide(false);
            })
            .AddTo(this);
    }

    /// <summary>On a wide screen the other parts stand in the middle, but this at the edge of all.</summary>
    protected override void OnUpdate()
    {
        if (_isInRow || Object.GetInParents<Canvas>() is not { } screen || Object.Parent?.RectOrNull is not { } parent)
            return;
        float beside = (screen.Rect.Width - parent.Width) / 2;
        if (Math.Abs(Rect.Width - screen.Rect.Width) > .5f)
            Rect.Fill(-beside, 0, -beside, 0);
    }

    void Slide(bool isShown)
    {
        if (_isShown == isShown)
            return;
        _isShown = isShown;
        _tile.Interactable = isShown;
        if (_isInRow)
        {
            Object.Active = isShown;
            return;
        }
        if (isShown)
            _tile.Object.Active = true;
        _tile
            .Rect.SlideTo(isShown ? _shownAt : _hiddenAt, Pace.Screen)
            .By(Eases.OutCubic)
            .Then(() =>
            {
                if (!_isShown)
                    _tile.Object.Active = false;
            });
    }
}
