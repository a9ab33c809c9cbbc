using Mercavia.Engine;

namespace Mercavia;

/// <summary>All boards side by side, each with its picture and what it is about.</summary>
public sealed class UIMapSelectionView : UIWindowCommonView
{
    const float Width = 1240,
        CardWidth = 380,
        CardHeight = 448,
        PictureHeight = 214;

    readonly List<(Choice Tile, IAggregatedItemInfo Info)> _maps = [];
    SceneObject _row = null!;

    public Choice Add(IAggregatedItemInfo info)
    {
        var tile = Kit.Choice(_row).Sized(CardWidth, CardHeight);
        if (info.Preview is { } picture)
            Kit.Surface(tile.Body, new FramedLook(picture)).At(.5f, 0, 0, 16, CardWidth - 32, PictureHeight);
        Kit.Text(tile.Body, TextStyle.Heading).Translate(info.KeyHeader).Aligned(Alignment.Center).At(.5f, 0, 0, 244, CardWidth - 36, 44);
        Kit.Body(tile.Body).Translate(info.KeyDescription).Aligned(Alignment.Upper).At(.5f, 0, 0, 292, CardWidth - 48, 140);
        _maps.Add((tile, info));
        return tile;
    }

    /// <summary>Marks the board that is chosen now.</summary>
    public void Refresh()
    {
        foreach (var (tile, info) in _maps)
            tile.Chosen = info.Status == ItemStatus.Selected;
    }

    [Template(WindowNames.UIMapSelectionView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIMapSelectionView>();
        var body = view.Frame(Locales.GameSkins.MapTxtHeaderAll, Width).Body;
        view._row = body.AddRect("Maps");
        var row = view._row.Add<RowLayout>();
        (row.Spacing, row.Alignment) = (Space.Gutter, Alignment.Center);
    }
}
