using Mercavia.Engine;

namespace Mercavia;

/// <summary>All styles in which the player can build.</summary>
public sealed class BuildingsSkinsCollectionView : BoardLooksView<BuildingsSkinsDefinition>
{
    /// <summary>The template of the tab.</summary>
    public const string Tab = "BuildingsTab";

    [Template(Tab)]
    static void Build(SceneObject root)
    {
        var view = root.Add<BuildingsSkinsCollectionView>();
        view.Lay(Large, new LocaleKey("build_txt_header_all"), new LocaleKey("buildingskin_txt_show_owned"));
        view.Card = BoardCaption.Add(view.Stage.Object);
    }
}
