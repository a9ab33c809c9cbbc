/*
 * Tells the shared collection controller what is special about dice: where they and the chosen
 * ones come from, which filter settings and view belong to them, and which are hidden.
 */
namespace Mercavia;

/// <summary>Lets the player choose the dice that he throws in matches.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndChooseDice)]
public sealed class UIDicesCollectionController(IContext context) : BaseCollectionController<DiceDefinition>(context)
{
    protected override IItemManagerActivator<DiceDefinition> ActivatedItemsProvider => DiceDataProvider;

    protected override ISelectedItemsProvider SelectedItemsProvider => SelectedDiceProvider;

    protected override ISetProvider<DiceDefinition> SetProvider => DiceSet;

    protected override IVariable<Dictionary<string, bool>?> FilterSettings => Variables.DiceFilterSettings;

    protected override string ViewPrefabName => WindowNames.UIDiceCollectionView;

    protected override string Texts => "dice";

    protected override LocaleKey OwnKey => "profile_txt_choicedices";

    /// <summary>
    /// The key is the name of the member itself, "DiceId", so renaming that member changes what the
    /// table is told.
    /// </summary>
    protected override void OnWorn(DiceDefinition dice) => TellTable(nameof(RoomPlayerInfo.DiceId), dice.ItemId);

    protected override bool IsHidden(DiceDefinition dice) => dice.DoHideIfUnavailable;
}
