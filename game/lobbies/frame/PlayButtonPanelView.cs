using Mercavia.Engine;

namespace Mercavia;

/// <summary>The one large button of a lobby.</summary>
public sealed class PlayButtonPanelView : ScreenElementView
{
    public const string Name = "PlayButtonPanel";

    TileButton _playButton = null!;
    PricePill _stake = null!;

    public void Bind(IUIBinder binder) => _playButton.BindSource(binder, EventSource.LobbyPlayButton, "");

    public void SetPlayButtonInteractable(bool isInteractable) => _playButton.Interactable = isInteractable;

    /// <summary>Where keys and gamepads come from the button, if not to the nearest control.</summary>
    public void Lead(Direction way, Selectable control) => _playButton.Object.GetOrAdd<NavigationElement>().Leads[way] = control;

    /// <summary>Says on the button what a press stakes.</summary>
    /// <param name="chips">0 for nothing.</param>
    public void SetStake(int chips) => SetPrice(chips > 0 ? new Price(VirtualCurrency.Chips.ID, chips) : null);

    /// <param name="price">Null for nothing.</param>
    public void SetPrice(IPrice? price)
    {
        _stake.Object.Active = price != null;
        if (price != null)
            _stake.SetPrice(price);
    }

    /// <param name="isQuiet">It leads back, and doesn't call to be pressed.</param>
    public void SetPlayButtonText(Phrase text, bool isQuiet)
    {
        _playButton.Say(text);
        if (isQuiet)
            _playButton.At(.5f, 1, 0, 0, 300, 84);
        else
            _playButton.Fill();
        _playButton.Glaze = isQuiet ? Glaze.Shell : Glaze.Sun;
        _playButton.Icon.Picture = isQuiet ? Symbol.XBold : Symbol.PlayFill;
    }

    [Template(Name)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<PlayButtonPanelView>();
        view._playButton = Kit.Button(root, Glaze.Sun, Locales.GameUI.CreateroomBtnCreateMatchmaking, Symbol.PlayFill).Fill();
        view._playButton.Object.Add(new NavigationElement { KeepsFocus = true });
        view._stake = Kit.PricePill(view._playButton.Face, coin: Coins.Chip, height: 58);
        view.SetStake(0);
    }
}
