using Mercavia.Engine;

namespace Mercavia;

/// <summary>All dice, and a pair of them that is thrown again and again.</summary>
public sealed class UIDiceCollectionView : UIBaseCollectionView<DiceDefinition>
{
    const float DieEdge = 84;

    [Template(WindowNames.UIDiceCollectionView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIDiceCollectionView>();
        var pier = view.Lay(Locales.GameSkins.DiceTxtHeaderAll, new LocaleKey("dice_txt_show_owned"), hasFilters: true);
        view.Stage = SelectedDicePreview.Add(pier, DieEdge);
        view.Card = CollectionCard.Add(root).Place(1232, 836);
    }
}
