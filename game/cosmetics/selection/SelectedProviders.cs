/*
 * Binds each kind of collectable to its key in the player's data, its number of slots and the
 * activator that says what he may use. Loading, saving and filling of slots all happen in
 * BaseSelectedItemsManager, which reads the activator through the overridden property when it
 * needs it. A changed key no longer finds choices saved under the old one. Map presets have no key
 * and live in memory only.
 */
namespace Mercavia;

/// <summary>The party from which the player's pawn is taken.</summary>
public sealed class SelectedCharacterProvider(IContext context) : BaseSelectedItemsManager<CharacterDefinition>(context, "currentParty", 4)
{
    /// <summary>
    /// A stored party must name exactly 4 ids; one with 3 is ignored as a whole.
    /// </summary>
    protected override ItemManagerActivator<CharacterDefinition> ItemManagerActivator => CharactersDataProvider;
}

/// <summary>
/// Even a single choice is stored as an array, with one id in it.
/// </summary>
public sealed class SelectedDiceProvider(IContext context) : BaseSelectedItemsManager<DiceDefinition>(context, "diceViewed", 1)
{
    protected override ItemManagerActivator<DiceDefinition> ItemManagerActivator => DiceDataProvider;
}

/// <summary>What the player throws at others.</summary>
public sealed class SelectedSmile3DProvider(IContext context) : BaseSelectedItemsManager<EmojiDefinition>(context, "SelectedSmile", 1)
{
    protected override ItemManagerActivator<EmojiDefinition> ItemManagerActivator => Smile3DDataProvider;
}

/// <summary>The board of his private matches.</summary>
public sealed class SelectedMapProvider(IContext context) : BaseSelectedItemsManager<MapDefinition>(context, "SelectedMap", 1)
{
    protected override ItemManagerActivator<MapDefinition> ItemManagerActivator => MapProvider;
}

public sealed class SelectedBackgroundProvider(IContext context)
    : BaseSelectedItemsManager<BackgroundDefinition>(context, "SelectedBackground", 1)
{
    protected override ItemManagerActivator<BackgroundDefinition> ItemManagerActivator => BackgroundProvider;
}

public sealed class SelectedBuildingsSkinsProvider(IContext context)
    : BaseSelectedItemsManager<BuildingsSkinsDefinition>(context, "SelectedBuildingsSkins", 1)
{
    protected override ItemManagerActivator<BuildingsSkinsDefinition> ItemManagerActivator => BuildingsSkinsProvider;
}

public sealed class SelectedMoneySkinProvider(IContext context)
    : BaseSelectedItemsManager<MoneySkinsDefinition>(context, "SelectedMoneySkin", 1)
{
    /// <summary>
    /// If the stored skin may no longer be used, the first usable one in the order of the
    /// definitions takes its place on loading.
    /// </summary>
    protected override ItemManagerActivator<MoneySkinsDefinition> ItemManagerActivator => MoneySkinsProvider;
}

/// <summary>The board with which the player begins his own. Nobody keeps it.</summary>
public sealed class SelectedMapPresetProvider(string selected = "") : StubSelectedItemsProvider(selected);
