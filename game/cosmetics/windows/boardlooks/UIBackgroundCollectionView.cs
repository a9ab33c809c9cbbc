using Mercavia.Engine;

namespace Mercavia;

/// <summary>All waters for a board, and a board that lies in one of them.</summary>
public sealed class UIBackgroundCollectionView : BoardLooksView<BackgroundDefinition>
{
    /// <summary>The template of the tab.</summary>
    public const string Tab = "BackgroundsTab";

    [Template(WindowNames.UIBackgroundCollectionView)]
    static void Build(SceneObject root)
    {
        var view = Add(root);
        root.Add<Entrance>();
        view.Card = CollectionCard.Add(root).Place(1062, 770);
    }

    [Template(Tab)]
    static void BuildTab(SceneObject root)
    {
        var view = Add(root);
        view.Card = BoardCaption.Add(view.Stage.Object);
    }

    static UIBackgroundCollectionView Add(SceneObject root)
    {
        var view = root.Add<UIBackgroundCollectionView>();
        view.Lay(new TileShape(3, 238, 136), Locales.GameSkins.BackgroundTxtHeaderAll, new LocaleKey("background_txt_show_owned"));
        return view;
    }
}
