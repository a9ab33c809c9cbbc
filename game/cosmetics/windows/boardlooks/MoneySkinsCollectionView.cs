using Mercavia.Engine;

namespace Mercavia;

/// <summary>All looks of the player's money.</summary>
public sealed class MoneySkinsCollectionView : BoardLooksView<MoneySkinsDefinition>
{
    /// <summary>The template of the tab.</summary>
    public const string Tab = "MoneyTab";

    [Template(Tab)]
    static void Build(SceneObject root)
    {
        var view = root.Add<MoneySkinsCollectionView>();
        view.Lay(Large, new LocaleKey("money_txt_header_all"), new LocaleKey("moneyskin_txt_show_owned"));
        view.Card = BoardCaption.Add(view.Stage.Object);
    }
}
