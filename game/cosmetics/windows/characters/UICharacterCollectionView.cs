/*
 * Builds the character screen from one template; the base controller then fills the grid, stage,
 * card and slots and wires their clicks.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>All pawns, one of them large, and the four places of the player's party.</summary>
public sealed class UICharacterCollectionView : UIBaseCollectionView<CharacterDefinition>
{
    /// <summary>
    /// The base reads Selection at each slot's index, so the selection needs at least this many
    /// entries.
    /// </summary>
    const int PartySize = 4;

    [Template(WindowNames.UICharacterCollectionView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UICharacterCollectionView>();
        var pier = view.Lay(Locales.GameSkins.CharactersTxtHeaderAll, new LocaleKey("characters_txt_show_owned"), true, stageY: 540);
        view.Stage = SelectedCharacterPreview.Add(pier, 4.2f);
        view.Card = CollectionPlate.Add(root).Place(1232, 702);
        // The slots start at 1232, 1400, 1568 and 1736.
        view.Slots = [.. Enumerable.Range(0, PartySize).Select(place => CollectionSlot.Add(root).Place(1232 + place * 168, 822))];
        view.Offer = OfferButtonView.Add(root, side: 1, y: 136);
    }
}
