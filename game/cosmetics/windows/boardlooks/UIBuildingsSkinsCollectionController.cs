/*
 * Fits the base collection window to building skins and adds one step of its own: a skin that is
 * put on is told to the player's table.
 */
namespace Mercavia;

/// <summary>Lets the player choose how his houses look.</summary>
public sealed class UIBuildingsSkinsCollectionController(IContext context) : BaseCollectionController<BuildingsSkinsDefinition>(context)
{
    protected override IItemManagerActivator<BuildingsSkinsDefinition> ActivatedItemsProvider => BuildingsSkinsProvider;

    protected override ISelectedItemsProvider SelectedItemsProvider => SelectedBuildingsSkinsProvider;

    protected override ISetProvider<BuildingsSkinsDefinition> SetProvider => BuildingsSkinsSet;

    protected override IVariable<Dictionary<string, bool>?> FilterSettings => Variables.BuildingsSkinsSettings;

    /// <summary>
    /// A tab's template in either case, so Place has to be set before Initialize.
    /// </summary>
    protected override string ViewPrefabName => BuildingsSkinsCollectionView.Tab;

    protected override string Texts => "buildingskin";

    protected override LocaleKey OwnKey => "skins_txt_selected";

    protected override bool KeepsOnlyMine => false;

    /// <summary>
    /// The base calls this right after TrySelect. The table gets BuildingType as text, not the item
    /// id; without a room nothing is sent.
    /// </summary>
    protected override void OnWorn(BuildingsSkinsDefinition buildings) =>
        TellTable(nameof(RoomPlayerInfo.BuildingsType), $"{buildings.BuildingType}");
}
