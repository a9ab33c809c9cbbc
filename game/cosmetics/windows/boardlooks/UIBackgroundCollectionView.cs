using Mercavia.Engine;

namespace Mercavia;

/// <summary>All waters for a board, and a board that lies in one of them.</summary>
public sealed class UIBackgroundCollectionView : UIBaseCollectionView<BackgroundDefinition>
{
    [Template(WindowNames.UIBackgroundCollectionView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIBackgroundCollectionView>().Center();
        view.Grid = CollectionGrid
            .Add(
                root,
                new TileShape(3, 238, 140),
                Locales.GameSkins.BackgroundTxtHeaderAll,
                new LocaleKey("background_txt_show_owned"),
                true
            )
            .Place(Space.Screen, 136, 840, 916);
        view.Stage = SelectedMapItemPreview<BackgroundDefinition>.Add(root).Place(892, 136, 1000, 567);
        view.Card = CollectionCard.Add(root).Place(1062, 770);
    }
}
