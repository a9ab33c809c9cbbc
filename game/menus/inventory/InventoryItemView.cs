using Mercavia.Engine;

namespace Mercavia;

/// <summary>Something that lies in the inventory. Where there are spare ones, the tile sparkles.</summary>
public sealed class InventoryItemView : DynamicScrollObject<InventoryStack>
{
    const float Width = 150,
        Height = 164,
        FootRoom = 50;

    Item _tile = null!;
    Art? _sparkles;

    public override void UpdateScrollObject(InventoryStack item, int index)
    {
        _tile.Show(item.Thing);
        _tile.Foot.Content = item.Thing.Story?.Invoke().Name ?? "";
        _tile.Clicked.Set(item.Open);
        if (item.Spare != null)
            _sparkles ??= Kit.Art(_tile.Object, Emoji.Sparkles, 54).At(0, 0, -10, -10);
        _sparkles?.Object.Active = item.Spare != null;
    }

    public static void Build(SceneObject root)
    {
        root.Rect.Size = new(Width, Height + FootRoom);
        var tile = root.Add<InventoryItemView>()._tile = Kit.Item(root, Glaze.Shell, default).Fill(0, 0, 0, FootRoom);
        // Long names break before they get too small to read.
        var name = tile.Foot.Aligned(Alignment.Upper);
        (name.Wrap, name.Unbroken, name.LineSpacing) = (true, .9f, .85f);
        (name.Rect.SizeDelta, name.Rect.AnchoredPosition) = (new(-Space.Hair, FootRoom - Space.Tight), new(0, -Space.Tight));
    }
}
