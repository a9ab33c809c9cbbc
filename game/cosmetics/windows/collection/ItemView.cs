using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The tile of an item in a collection, with its name below. What is still packed has a parcel on it.</summary>
public sealed class ItemView : DynamicScrollObject<IAggregatedItemInfo>
{
    /// <summary>Below the tile, for the name.</summary>
    public const float FootRoom = 34;

    Item _tile = null!;
    Art _parcel = null!;
    TileButton _infoButton = null!,
        _previewButton = null!;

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
        _parcel.Object.Active = status == ItemStatus.Deactivated;
    }

    /// <summary>Only the tile that is pointed at offers more; keys and gamepads get a tooltip.</summary>
    void ShowButtons()
    {
        bool isPointedAt = _tile.State.HasFlag(ControlState.Hover);
        _infoButton.Object.Active = isPointedAt && OnInfoButtonClick != null;
        _previewButton.Object.Active = isPointedAt && Try != null;
    }

    /// <param name="width">Of the tile itself, as its height.</param>
    public static ItemView Build(SceneObject root, float width, float height)
    {
        root.Rect.Size = new(width, height + FootRoom);
        var view = root.Add<ItemView>();
        var tile = view._tile = Kit.Item(root, Glaze.Shell, default).Fill(0, 0, 0, FootRoom);
        // Long names keep their distance.
        tile.Foot.Rect.SizeDelta -= new Vector2(Space.Small, 0);
        tile.Clicked.Keep(() => view.Pick?.Invoke(view.CachedData));
        tile.StateChanged += _ => view.ShowButtons();
        view._parcel = Kit.Art(tile.Face, Emoji.Package, 52).At(0, 1, 6, -10);
        view._infoButton = Kit.IconButton(tile.Object, Glaze.Sea, Symbol.InfoFill, 56).At(1, 0, 6, -12);
        view._previewButton = Kit.IconButton(tile.Object, Glaze.Sea, Symbol.PlayFill, 56).At(0, 0, -6, -12);
        view._infoButton.TakesFocus = view._previewButton.TakesFocus = false;
        view._infoButton.Clicked.Keep(() => view.OnInfoButtonClick?.Invoke(view.CachedData));
        view._previewButton.Clicked.Keep(() => view.Try?.Invoke(view.CachedData));
        view.ShowButtons();
        return view;
    }
}
