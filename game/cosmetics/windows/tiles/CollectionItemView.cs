/*
 * Shows an item as a tile whose back, with header and description, can cover its face. Build makes
 * the parts and must come before Init, which stores the item, fills both sides and calls
 * UpdateState. Pointing at the tile or turning it over goes through ShowButtons, which picks the
 * small buttons to offer. The tile doesn't turn by itself: the info button only calls
 * OnInfoButtonClick, and ToggleInfoView does the turning.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The tile of an item in a collection, with its name below. It can be turned over, to read what the item is.</summary>
public class CollectionItemView : Component
{
    Text _infoHeader = null!,
        _infoDescription = null!;
    SceneObject _infoObject = null!;
    TileButton _infoButton = null!,
        _previewButton = null!;
    /// <summary>
    /// True while the back is shown; it decides about the count and both buttons.
    /// </summary>
    bool _infoViewToggle;

    /// <summary>The tile itself was pressed.</summary>
    public Action? OnItemSelectAction { get; set; }

    /// <summary>Something about the item has changed.</summary>
    public Action? OnUpdateStatus { get; set; }

    /// <summary>
    /// Without a handler the info button stays hidden. Setting one shows nothing yet; the buttons
    /// are looked at again when the tile's state changes or it is turned.
    /// </summary>
    public Action? OnInfoButtonClick { get; set; }

    public IAggregatedItemInfo CachedData { get; protected set; } = null!;

    public Item Tile { get; private set; } = null!;

    /// <summary>
    /// Needs an item, so Init has to come first. To be called again when availability or quantity
    /// has changed.
    /// </summary>
    public virtual void UpdateState()
    {
        ShowAvailability(CachedData.IsAvailable);
        ShowQuantity();
    }

    public virtual void Init(IAggregatedItemInfo parameter)
    {
        CachedData = parameter;
        var definition = parameter.Definition;
        // Without a factory, or if it describes nothing, the item's own preview picture stands in.
        if (Context.Instance.Get<SkinIndicatorFactory>()?.Describe(definition) is { } thing)
            Tile.Show(thing);
        else
            Tile.Picture = parameter.Preview;
        Tile.Foot.Translate(parameter.KeyHeader, [.. parameter.ArgsHeader]);
        _infoHeader.Translate(parameter.KeyHeader, [.. parameter.ArgsHeader]);
        _infoDescription.Translate(parameter.KeyDescription, [.. parameter.ArgsDescription]);
        // Comes last, as it reads CachedData; an override sees a tile that is already filled.
        UpdateState();
    }

    public virtual void ShowAvailability(bool isAvailable)
    {
        Tile.Mark = isAvailable ? ItemMark.None : ItemMark.Locked;
        Tile.Foot.Color = isAvailable ? Ink.Dark : Ink.Soft;
    }

    /// <summary>Turns the tile over.</summary>
    public virtual void ToggleInfoView(bool value)
    {
        // Has to be set before the two calls below, which both read it.
        _infoViewToggle = value;
        _infoObject.Active = value;
        ShowButtons();
        ShowQuantity();
    }

    /// <summary>
    /// A quantity of 3 gives "×3", while 1 or 0 gives nothing, and neither does the back. The
    /// pattern also holds for no item at all, which Build needs: it calls this before Init.
    /// </summary>
    void ShowQuantity() =>
        Tile.Count = CachedData is { Quantity: > 1 } && !_infoViewToggle ? "×" + Formatter.FormatInt(CachedData.Quantity) : "";

    /// <summary>Only the tile that is pointed at offers more; keys and gamepads get a tooltip.</summary>
    void ShowButtons()
    {
        bool isPointedAt = Tile.State.HasFlag(ControlState.Hover);
        // Once turned, the tile keeps this button even when no longer pointed at, so there is a
        // way back.
        _infoButton.Object.Active = OnInfoButtonClick != null && (isPointedAt || _infoViewToggle);
        // Offered only if someone listens to its clicks, and never on the back.
        _previewButton.Object.Active = _previewButton.Clicked.IsHeard && isPointedAt && !_infoViewToggle;
    }

    /// <summary>Shows what the item does.</summary>
    public void BindPreviewSource(IUIBinder binder, EventSource eventSource, string definitionId) =>
        BindButtonSource(binder, eventSource, definitionId, _previewButton);

    protected static void BindButtonSource(IUIBinder binder, EventSource eventSource, string definitionId, Button button) =>
        binder.BindSource(eventSource, new ButtonEventSource(button), definitionId);

    /// <summary>Builds the tile; its owner gives it a size.</summary>
    protected void Build()
    {
        Tile = Kit.Item(Object, Glaze.Shell, default).Fill();
        Tile.Clicked.Keep(() => OnItemSelectAction?.Invoke());
        Tile.StateChanged += _ => ShowButtons();
        // It fills the face and so hides the picture when active.
        _infoObject = Kit.Surface(Tile.Face, new PlateLook(Paper.White, Radius.Button)).Fill().Object;
        _infoHeader = Kit.Text(_infoObject, TextStyle.Tiny with { Color = Ink.Dark }).Beside().Place(10, 10, 0, 26);
        // Beside it stands the button that turned the tile.
        (_infoHeader.Rect.AnchorMax, _infoHeader.Rect.OffsetMax) = (Vector2.One, new(-52, -10));
        _infoDescription = Kit.Text(_infoObject, TextStyle.Tiny with { Weight = Weight.Medium, Color = Ink.Text, Wraps = true })
            .Aligned(Alignment.Center)
            .Fill(8, 32, 8, 6);
        // Both small buttons hang on the tile's object rather than its face, so the back doesn't
        // cover the one that turns it.
        _infoButton = Kit.IconButton(Tile.Object, Glaze.Sea, Symbol.InfoFill, 56).At(1, 0, 6, -12);
        _previewButton = Kit.IconButton(Tile.Object, Glaze.Sea, Symbol.PlayFill, 56).At(0, 0, -6, -12);
        _infoButton.TakesFocus = _previewButton.TakesFocus = false;
        _infoButton.Clicked.Keep(() => OnInfoButtonClick?.Invoke());
        // Starts face up. All parts that this touches have to exist by now.
        ToggleInfoView(false);
    }
}
