using Mercavia.Engine;

namespace Mercavia;

/// <summary>The tile of an item in a collection, with its name below. What is still packed has a parcel on it.</summary>
public sealed class ItemView : DynamicScrollObject<IAggregatedItemInfo>
{
    /// <summary>Below the tile, for the name.</summary>
    public const float FootRoom = 50;

    Item _tile = null!;
    Art? _parcel;
    TileButton? _infoButton,
        _previewButton;

    /// <summary>What the list's owner does with the item.</summary>
    public Action<IAggregatedItemInfo>? Pick { get; set; }

    /// <summary>Tells more of it.</summary>
    public Action<IAggregatedItemInfo>? OnInfoButtonClick { get; set; }

    /// <summary>Shows what it does, where that can't be seen without wearing it.</summary>
    public Action<IAggregatedItemInfo>? Try { get; set; }

    public IAggregatedItemInfo CachedData { get; private set; } = null!;

    public override void UpdateScrollObject(IAggregatedItemInfo item, int index)
    {
        if (CachedData != item)
        {
            CachedData = item;
            _tile.Show(Context.Instance.Get<SkinIndicatorFactory>()!.Describe(item.Definition));
            _tile.Foot.Translate(item.KeyHeader, [.. item.ArgsHeader]);
        }
        UpdateState();
    }

    /// <summary>Follows what changed about the item.</summary>
    public void UpdateState()
    {
        var status = CachedData.Status;
        _tile.Mark = status switch
        {
            ItemStatus.Missing => ItemMark.Locked,
            ItemStatus.Selected => ItemMark.InUse,
            _ => ItemMark.None,
        };
        _tile.Foot.Color = status == ItemStatus.Missing ? Ink.Soft : Ink.Dark;
        _tile.News = CachedData.IsNew ? Localization.GetTranslation("choicedices_txt_new") : "";
        _tile.Count = CachedData.Quantity > 1 ? "×" + Formatter.FormatInt(CachedData.Quantity) : "";
        if (status == ItemStatus.Deactivated)
            _parcel ??= Kit.Art(_tile.Face, Emoji.Package, 46).At(0, 1, -4, -14);
        _parcel?.Object.Active = status == ItemStatus.Deactivated;
    }

    /// <summary>Only the tile that is pointed at offers more; keys and gamepads get a tooltip.</summary>
    void ShowButtons()
    {
        bool isPointedAt = _tile.State.HasFlag(ControlState.Hover);
        if (isPointedAt && OnInfoButtonClick != null)
            _infoButton ??= AddButton(Symbol.InfoFill, side: 1, OnInfoButtonClick);
        if (isPointedAt && Try != null)
            _previewButton ??= AddButton(Symbol.PlayFill, side: 0, Try);
        _infoButton?.Object.Active = isPointedAt;
        _previewButton?.Object.Active = isPointedAt;
    }

    TileButton AddButton(Picture sign, int side, Action<IAggregatedItemInfo> press)
    {
        var button = Kit.IconButton(_tile.Object, Glaze.Sea, sign, 56).At(side, 0, 12 * side - 6, -12);
        button.TakesFocus = false;
        button.Clicked.Keep(() => press(CachedData));
        return button;
    }

    /// <param name="width">Of the tile itself, as its height.</param>
    public static ItemView Build(SceneObject root, float width, float height)
    {
        root.Rect.Size = new(width, height + FootRoom);
        var view = root.Add<ItemView>();
        var tile = view._tile = Kit.Item(root, Glaze.Shell, default).Fill(0, 0, 0, FootRoom);
        // Long names break before they get too small to read.
        var name = tile.Foot.Aligned(Alignment.Upper);
        (name.Wrap, name.Unbroken, name.LineSpacing) = (true, .9f, .85f);
        (name.Rect.SizeDelta, name.Rect.AnchoredPosition) = (new(-Space.Hair, FootRoom - Space.Tight), new(0, -Space.Tight));
        tile.Clicked.Keep(() => view.Pick?.Invoke(view.CachedData));
        tile.StateChanged += _ => view.ShowButtons();
        return view;
    }
}
