/*
 * Fits the base collection window to backgrounds: it names the providers, the filter settings, the
 * texts and the view, while the base runs clicks, filters and previews.
 */
namespace Mercavia;

/// <summary>Lets the player choose the water round his board and behind his menus.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndBoardBackgrounds)]
public sealed class UIBackgroundsCollectionController(IContext context) : BaseCollectionController<BackgroundDefinition>(context)
{
    protected override IItemManagerActivator<BackgroundDefinition> ActivatedItemsProvider => BackgroundProvider;

    protected override ISelectedItemsProvider SelectedItemsProvider => SelectedBackgroundProvider;

    protected override ISetProvider<BackgroundDefinition> SetProvider => BackgroundSet;

    protected override IVariable<Dictionary<string, bool>?> FilterSettings => Variables.BackgroundFilterSettings;

    /// <summary>
    /// Place has to be set before Initialize, which reads this once to build either a tab inside
    /// Place or a window.
    /// </summary>
    protected override string ViewPrefabName => Place == null ? WindowNames.UIBackgroundCollectionView : UIBackgroundCollectionView.Tab;

    protected override string Texts => "background";

    protected override LocaleKey OwnKey => "background_txt_header_game";

    /// <summary>
    /// With false, the switch starts off at each opening and isn't stored.
    /// </summary>
    protected override bool KeepsOnlyMine => false;
}
