/*
 * Build is the way to get a working tile: it creates the parts that the other methods use without
 * a null check. Afterwards the owner sets the state: IsInteractive and IsSpent meet in
 * UpdateButton, quantity and price in SetPill, where the later call replaces the earlier. The
 * caption's colour depends on both the shade and the glaze, so a change of either goes through
 * DressCaption.
 */
using System.Globalization;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// The tile of a booster: its picture and name, and in a pill below how many there are or what one costs. Waiting times shade it.
/// </summary>
public sealed class GadgetButton : Component, IGadgetButton
{
    const float PillHeight = 30,
        Coin = 20;

    Surface _pill = null!,
        _coin = null!;
    Text _price = null!,
        _caption = null!;
    CooldownShade _shade = null!;
    Glaze _worn = Glaze.Sea;
    LocaleKey _tip;
    bool _isTipShown;

    public TileButton Button { get; private set; } = null!;

    /// <summary>
    /// The initial true goes straight to the backing field and not through the setter, which would
    /// need a Button that isn't there yet.
    /// </summary>
    public bool IsInteractive
    {
        get;
        set
        {
            field = value;
            UpdateButton();
        }
    } = true;

    public bool IsSpent
    {
        get;
        set
        {
            field = value;
            UpdateButton();
        }
    }

    public void ShowGadget(bool isShown) => Object.Active = isShown;

    public void SetQuantity(int quantity) => SetPill("×" + quantity.ToString(CultureInfo.InvariantCulture), isGold: false);

    public void SetPrice(int price) => SetPill(Formatter.FormatInt(price), isGold: true);

    public void ShowTooltip(bool isShown) => _isTipShown = isShown;

    /// <summary>
    /// Both ends mean no shade: .25 is kept as it is, while 0, 1 and anything outside become 0. The
    /// caption follows, as its colour depends on the share.
    /// </summary>
    public void SetupProgressImage(float progress)
    {
        _shade.Share = progress is > 0 and < 1 ? progress : 0;
        DressCaption();
    }

    void DressCaption()
    {
        if (_shade.Share > 0)
            _caption.Color = SKColors.White;
        else
            _caption.On(_worn);
    }

    /// <summary>
    /// A spent tile can still be pressed though it looks dull: with IsInteractive false and IsSpent
    /// true, both Interactable and Dull are true.
    /// </summary>
    void UpdateButton() => (Button.Interactable, Button.Skin.Dull) = (IsInteractive || IsSpent, !IsInteractive);

    void SetPill(string text, bool isGold)
    {
        _price.Content = text;
        _coin.Object.Active = Button.Spends = isGold;
        float coin = isGold ? Coin : 0;
        // The text keeps 12 free on either side, and 20 more on the left for a coin. The pill adds
        // 2 to spare: a text 30 wide makes it 56 for a quantity and 76 for a price.
        _price.Fill(12 + coin, 0, 12, 0);
        _pill.Rect.At(.5f, 1, 0, PillHeight - 14, World.Fonts.Measure(text, TextStyle.Label.Size, Weight.Extra) + 26 + coin, PillHeight);
    }

    /// <param name="look">What lies on the tile.</param>
    /// <param name="tip">Explains the booster while it can be used.</param>
    internal static GadgetButton Build(SceneObject parent, Look look, LocaleKey name, LocaleKey tip, float width = 98)
    {
        var tile = Kit.Tile(parent, Glaze.Sea).Sized(width, 118);
        (tile.Skin.Radius, tile.Skin.Edge, tile.IsFinal) = (Radius.Button, Edge.Button, true);
        var gadget = tile.Object.Add<GadgetButton>();
        gadget.Button = tile;
        gadget._tip = tip;
        // Evaluated anew whenever the hint is asked for, so ShowTooltip needs only to set the
        // flag.
        tile.Hinted(() => gadget._isTipShown ? Localization.GetTranslation(gadget._tip) : "");
        gadget._shade = tile.Face.AddRect("Shade").Add<CooldownShade>().Fill();
        gadget._shade.TakesHits = false;
        var picture = Kit.Surface(tile.Face, look).At(.5f, 0, 0, 6, 90, 72);
        picture.TakesHits = false;
        gadget._caption = Kit.Text(tile.Face, TextStyle.Label with { Weight = Weight.Extra }, name).Aligned(Alignment.Center);
        gadget._caption.At(.5f, 1, 0, -12, width - 12, 28);
        // Needs the shade and the caption, which DressCaption reads. The glaze is remembered so
        // that the caption can return to its colour when the shade goes.
        tile.Skin.Dress(worn =>
        {
            gadget._worn = worn;
            gadget.DressCaption();
            picture.Opacity = worn == Glaze.Slate ? .5f : 1;
        });
        gadget._pill = Kit.Surface(tile.Object, new PlateLook(Paper.White, PillHeight / 2, Shadow: new Shadow(2, 3, .3f)));
        gadget._pill.TakesHits = false;
        gadget._coin = Kit.Surface(gadget._pill.Object, new ArtLook(Coins.Gold)).At(0, .5f, 7, 0, Coin, Coin);
        gadget._price = Kit.Text(gadget._pill.Object, TextStyle.Label with { Weight = Weight.Extra, Color = Ink.Dark })
            .Aligned(Alignment.Center);
        // Comes last, since SetPill touches the button, coin, price and pill. It gives the pill a
        // text and a size before the owner sets either.
        gadget.SetQuantity(0);
        return gadget;
    }

    /// <summary>Shades a tile from its foot up.</summary>
    sealed class CooldownShade : Graphic
    {
        /// <summary>From 0 to 1.</summary>
        public float Share
        {
            get;
            set
            {
                if (field == value)
                    return;
                field = value;
                Repaint();
            }
        }

        public override void Paint(SKCanvas canvas, float opacity)
        {
            if (Share <= 0)
                return;
            var area = canvas.OnPixels(Rect.Picture);
            // Measured from the bottom edge: with an area 120 high, a share of .25 darkens the
            // lowest 30. The clip keeps the box within the tile's round corners.
            canvas.Inside(area, Radius.Button, () =>
                canvas.Box(area with { Top = area.Bottom - area.Height * Share }, 0, Ink.Dark.Faint(.45f))
            );
        }
    }
}
