/*
 * Supplies the shared collection controller with what is particular to money: its providers, set,
 * filter settings, template and text keys. The flow itself lies in the base class.
 */
namespace Mercavia;

/// <summary>Lets the player choose how his money looks.</summary>
public sealed class MoneySkinsCollectionController(IContext context) : BaseCollectionController<MoneySkinsDefinition>(context)
{
    protected override IItemManagerActivator<MoneySkinsDefinition> ActivatedItemsProvider => MoneySkinsProvider;

    protected override ISelectedItemsProvider SelectedItemsProvider => SelectedMoneySkinProvider;

    protected override ISetProvider<MoneySkinsDefinition> SetProvider => MoneySkinsSet;

    protected override IVariable<Dictionary<string, bool>?> FilterSettings => Variables.MoneySkinsSettings;

    protected override string ViewPrefabName => MoneySkinsCollectionView.Tab;

    protected override string Texts => "moneyskin";

    protected override LocaleKey OwnKey => "skins_txt_selected";

    protected override bool KeepsOnlyMine => false;

    /// <summary>
    /// Sends the type as text, by the name of its enum member, so renaming a member changes what
    /// the table receives.
    /// </summary>
    protected override void OnWorn(MoneySkinsDefinition money) => TellTable(nameof(RoomPlayerInfo.MoneyType), $"{money.MoneyType}");
}
