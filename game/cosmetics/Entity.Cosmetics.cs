/*
 * Gives entities, and extension methods that take one as their services, a typed way to the
 * definition sets, selections and avatar services registered in the context. Nothing is stored
 * here: a read asks the context again, by type alone or by type and name where several
 * registrations share an interface. The exclamation mark only quiets the compiler, so a missing
 * registration comes back as null and fails where the caller uses it. Registration must therefore
 * come before the first read. The properties are virtual, so a subclass can supply its own.
 */
namespace Mercavia;

public partial class Entity
{
    public virtual DiceSet DiceSet => Context.Get<DiceSet>()!;

    /// <summary>
    /// FindCharacter matches addresses against the PortraitUrl of these definitions, and
    /// GetPortraitName falls back on their DefaultColor when a configuration has no colour.
    /// </summary>
    public virtual CharacterSet CharacterSet => Context.Get<CharacterSet>()!;

    public virtual Smile3DCollection Smiles3DSet => Context.Get<Smile3DCollection>()!;

    public virtual BackgroundSet BackgroundSet => Context.Get<BackgroundSet>()!;

    public virtual BuildingsSkinsSet BuildingsSkinsSet => Context.Get<BuildingsSkinsSet>()!;

    public virtual MoneySkinsSet MoneySkinsSet => Context.Get<MoneySkinsSet>()!;

    public virtual BoosterSet BoosterSet => Context.Get<BoosterSet>()!;

    /// <summary>Things that belong to no collection.</summary>
    public virtual ItemDefinitionsSet ItemsSet => Context.Get<ItemDefinitionsSet>()!;

    public virtual CustomItemDefinitionCollection CustomItemDefinitionProvider => Context.Get<CustomItemDefinitionCollection>()!;

    /// <summary>The game's own boards.</summary>
    public virtual MapCollection MapSet => Context.Get<MapCollection>()!;

    /// <summary>
    /// The type argument tells this lookup from those of the other activators, so no name is
    /// needed.
    /// </summary>
    public virtual ItemManagerActivator<DiceDefinition> DiceDataProvider => Context.Get<ItemManagerActivator<DiceDefinition>>()!;

    public virtual ItemManagerActivator<EmojiDefinition> Smile3DDataProvider => Context.Get<ItemManagerActivator<EmojiDefinition>>()!;

    /// <summary>All boards that the player can choose.</summary>
    public virtual ItemManagerActivator<MapDefinition> MapProvider => Context.Get<ItemManagerActivator<MapDefinition>>()!;

    public virtual ItemManagerActivator<MapPresetDefinition> MapPresetProvider => Context.Get<ItemManagerActivator<MapPresetDefinition>>()!;

    public virtual ItemManagerActivator<BackgroundDefinition> BackgroundProvider =>
        Context.Get<ItemManagerActivator<BackgroundDefinition>>()!;

    public virtual ItemManagerActivator<BuildingsSkinsDefinition> BuildingsSkinsProvider =>
        Context.Get<ItemManagerActivator<BuildingsSkinsDefinition>>()!;

    public virtual ItemManagerActivator<MoneySkinsDefinition> MoneySkinsProvider =>
        Context.Get<ItemManagerActivator<MoneySkinsDefinition>>()!;

    public virtual ItemManagerActivator<CharacterDefinition> CharactersDataProvider =>
        Context.Get<ItemManagerActivator<CharacterDefinition>>()!;

    public virtual CharacterDefinitionProvider CharacterDefinitionProvider => Context.Get<CharacterDefinitionProvider>()!;

    /// <summary>
    /// Asked for by its interface, a different key from the BoosterSet type above, so it needs a
    /// registration of its own.
    /// </summary>
    public virtual IDefinitionsCollection<BoosterDefinition> BoosterDefinitionProvider =>
        Context.Get<IDefinitionsCollection<BoosterDefinition>>()!;

    public virtual IDefinitionsCollection<ItemDefinition> ItemDefinitionsProvider => Context.Get<IDefinitionsCollection<ItemDefinition>>()!;

    /// <summary>
    /// All selections share one interface, and only the name tells them apart. It has to match the
    /// registered name letter for letter, or the result is null.
    /// </summary>
    public virtual ISelectedItemsProvider SelectedCharactersProvider => Context.Get<ISelectedItemsProvider>("SelectedCharactersProvider")!;

    public virtual ISelectedItemsProvider SelectedDiceProvider => Context.Get<ISelectedItemsProvider>("SelectedDiceProvider")!;

    public virtual ISelectedItemsProvider SelectedSmile3DProvider => Context.Get<ISelectedItemsProvider>("SelectedSmile3DProvider")!;

    public virtual ISelectedItemsProvider SelectedMapProvider => Context.Get<ISelectedItemsProvider>("SelectedMapProvider")!;

    /// <summary>
    /// GetChosenBackground reads the same name straight from the context and, unlike this property,
    /// copes with its absence.
    /// </summary>
    public virtual ISelectedItemsProvider SelectedBackgroundProvider => Context.Get<ISelectedItemsProvider>("SelectedBackgroundProvider")!;

    public virtual ISelectedItemsProvider SelectedBuildingsSkinsProvider =>
        Context.Get<ISelectedItemsProvider>("SelectedBuildingsSkinsProvider")!;

    /// <summary>
    /// Skin is singular in this name, but plural in the one for buildings.
    /// </summary>
    public virtual ISelectedItemsProvider SelectedMoneySkinProvider => Context.Get<ISelectedItemsProvider>("SelectedMoneySkinProvider")!;

    public virtual ISelectedItemsProvider SelectedMapPresetProvider => Context.Get<ISelectedItemsProvider>("SelectedMapPresetProvider")!;

    public virtual ITextureCache TextureCache => Context.Get<ITextureCache>()!;

    /// <summary>
    /// Its AvatarLoaded event reports pictures whoever asked for them, so listeners compare the
    /// address with their own before they show one.
    /// </summary>
    public virtual IPlayerAvatarManager PlayerAvatarsManager => Context.Get<IPlayerAvatarManager>()!;

    /// <summary>
    /// TakeProfile copies this source's Option into the display options when a platform profile is
    /// taken over.
    /// </summary>
    public virtual INativeAvatarSource NativeAvatarProvider => Context.Get<INativeAvatarSource>()!;

    /// <summary>
    /// Hands its option to a callback instead of returning it; GetChosenAvatar uses the picture's
    /// name only for Standard.
    /// </summary>
    public virtual IDisplayOptionsProvider AvatarDisplayOptionsProvider => Context.Get<IDisplayOptionsProvider>()!;

    /// <summary>
    /// Registered in AvatarProviderFactory.AddTo under this very name; change both together.
    /// </summary>
    public virtual IAvatarProviderFactory AvatarProviderFactory => Context.Get<IAvatarProviderFactory>("AvatarProviderFactory")!;

    /// <summary>Which of his characters this player shows.</summary>
    public virtual IIconIdProvider CharacterIconIdProvider => Context.Get<IIconIdProvider>("CharacterIconIdProvider")!;

    /// <summary>Makes pawns and portraits of what players chose.</summary>
    public virtual ICharactersViewProvider CharactersViewProvider => Context.Get<ICharactersViewProvider>()!;

    public virtual IPlayerAttributeProvider PlayerAttributeProvider => Context.Get<IPlayerAttributeProvider>()!;
}
