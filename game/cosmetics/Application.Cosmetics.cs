/*
 * Registers the services around the player's cosmetic items with Context: managers over the item
 * sets, providers of the selected items, and helpers for avatars, icons and characters. Most steps
 * hand AddSingle a factory, and what a factory reads, such as DiceSet, is read when it runs and
 * not when the step does. The selection providers share one interface and are told apart by name.
 * InitializeCurrentItems asks them for fresh data, so they must be there before it is called.
 */
namespace Mercavia;

public sealed partial class Application
{
    /// <summary>Before anything reads the definition of an item.</summary>
    partial void InitializeItemsDefinition() => SerializedSkinItemDefinition.SetSocialType(GameService.GetSocialType());

    /// <summary>
    /// Does its work at once instead of handing over a factory.
    /// </summary>
    partial void InitializeSets()
    {
        ItemPictures.AddTo(World);
        new CollectionsAndSetsFactory(Context, ResourceManager).CreateAndAddToContext();
    }

    /// <summary>
    /// Dice need no manager class of their own, so the compiler infers the plain activator as the
    /// registered type.
    /// </summary>
    partial void InitializeDiceDataProvider() => Context.AddSingle(() => new ItemManagerActivator<DiceDefinition>(Context, DiceSet));

    /// <summary>
    /// The type argument matters: without it the compiler would infer SmileActivatedManager, and
    /// the service would be registered under that type instead of the general one.
    /// </summary>
    partial void InitializeSmile3DDataProvider() =>
        Context.AddSingle<ItemManagerActivator<EmojiDefinition>>(() => new SmileActivatedManager(Context, Smiles3DSet));

    /// <summary>
    /// The manager takes one collection, so the composite joins MapSet with two more sources that
    /// are built from Context.
    /// </summary>
    partial void InitializeMapDataProvider() =>
        Context.AddSingle<ItemManagerActivator<MapDefinition>>(() =>
            new MapActivatedManager(
                Context,
                new CompositeDefinitionCollection<MapDefinition>(
                    MapSet,
                    new CustomMapLastPlayedSlotProvider(Context),
                    new CustomMapCollection(Context)
                )
            )
        );

    /// <summary>
    /// The collection is loaded inside the factory, so only when the manager is built.
    /// </summary>
    partial void InitializeMapPresetDataProvider() =>
        Context.AddSingle<ItemManagerActivator<MapPresetDefinition>>(() =>
            new MapPresetActivatedManager(Context, ResourceManager.Load<MapPresetCollection>("MapPresetCollection")!)
        );

    partial void InitializeBackgroundDataProvider() =>
        Context.AddSingle<ItemManagerActivator<BackgroundDefinition>>(() => new BackgroundActivatedManager(Context, BackgroundSet));

    partial void InitializeBuildingsSkinsDataProvider() =>
        Context.AddSingle<ItemManagerActivator<BuildingsSkinsDefinition>>(() =>
            new BuildingsSkinsActivatedManager(Context, BuildingsSkinsSet)
        );

    partial void InitializeMoneySkinsDataProvider() =>
        Context.AddSingle<ItemManagerActivator<MoneySkinsDefinition>>(() => new MoneySkinsActivatedManager(Context, MoneySkinsSet));

    /// <summary>
    /// Works on CharacterDefinitionProvider, not on CharacterSet itself, so that provider must be
    /// registered by the time this factory runs.
    /// </summary>
    partial void InitializeCharactersDataProvider() =>
        Context.AddSingle(() => new ItemManagerActivator<CharacterDefinition>(Context, CharacterDefinitionProvider));

    partial void InitializeCharacterDefinitionProvider() => Context.AddSingle(() => new CharacterDefinitionProvider(Context, CharacterSet));

    partial void InitializeBoosterDefinitionsProvider() =>
        Context.AddSingle<IDefinitionsCollection<BoosterDefinition>>(() => new BoosterDefinitionsProvider(Context, BoosterSet));

    partial void InitializeItemDefinitionsProvider() =>
        Context.AddSingle<IDefinitionsCollection<ItemDefinition>>(() => new ItemDefinitionProvider(Context, ItemsSet));

    partial void InitializeSelectedCharactersProvider() =>
        AddSelection("SelectedCharactersProvider", () => new SelectedCharacterProvider(Context));

    partial void InitializeSelectedDiceProvider() => AddSelection("SelectedDiceProvider", () => new SelectedDiceProvider(Context));

    partial void InitializeSelectedSmile3DProvider() => AddSelection("SelectedSmile3DProvider", () => new SelectedSmile3DProvider(Context));

    partial void InitializeSelectedMapProvider() => AddSelection("SelectedMapProvider", () => new SelectedMapProvider(Context));

    partial void InitializeSelectedBackgroundProvider() =>
        AddSelection("SelectedBackgroundProvider", () => new SelectedBackgroundProvider(Context));

    partial void InitializeSelectedBuildingsSkinsProvider() =>
        AddSelection("SelectedBuildingsSkinsProvider", () => new SelectedBuildingsSkinsProvider(Context));

    /// <summary>
    /// The registered name says "Skin" where the method says "Skins"; a lookup by name has to use
    /// the string as it is spelled here.
    /// </summary>
    partial void InitializeSelectedMoneySkinsProvider() =>
        AddSelection("SelectedMoneySkinProvider", () => new SelectedMoneySkinProvider(Context));

    /// <summary>
    /// Needs no Context, and InitializeCurrentItems doesn't ask it for data.
    /// </summary>
    partial void InitializeSelectedMapPresetProvider() => AddSelection("SelectedMapPresetProvider", () => new SelectedMapPresetProvider());

    /// <summary>
    /// The type of the factory makes ISelectedItemsProvider the registered type whatever class is
    /// built, so every provider needs a name of its own.
    /// </summary>
    void AddSelection(string name, Func<ISelectedItemsProvider> build) => Context.AddSingle(build, name);

    /// <summary>What the player chose on whatever machine he played last.</summary>
    void InitializeCurrentItems()
    {
        // The cast gives the list its element type. A new kind of selection is refreshed here only
        // once it is added to the list.
        foreach (
            var selection in (ISelectedItemsProvider[])
                [
                    SelectedCharactersProvider,
                    SelectedDiceProvider,
                    SelectedSmile3DProvider,
                    SelectedMapProvider,
                    SelectedBackgroundProvider,
                    SelectedMoneySkinProvider,
                    SelectedBuildingsSkinsProvider,
                ]
        )
            selection.RequestUpdatedData();
    }

    partial void CancelTemporaryBackground() => SelectedBackgroundProvider.CancelTemporarySelection();

    partial void InitializeTextureCache()
    {
        Mercavia.AvatarProviderFactory.AddTo(Context);
        Context.AddSingle(() => new PawnAvatar(Context));
        // Hands over a function that fetches the avatar from Context, which is why the
        // registration comes first.
        NeedBeforeLogin(() => Context.Get<PawnAvatar>());
    }

    partial void InitializeIconIdProviders() =>
        Context.AddSingle<IIconIdProvider>(
            () => new CharacterIconIdProvider(World, SelectedCharactersProvider, Variables.ShownPawn),
            "CharacterIconIdProvider"
        );

    partial void InitializeCharactersViewProvider() =>
        Context.AddSingle<ICharactersViewProvider>(() => new CharactersViewProvider(Context, CharacterSet));

    /// <summary>
    /// Reads CharactersViewProvider when the factory runs, so that service must be registered
    /// before the first attribute provider is built.
    /// </summary>
    partial void InitializePlayerAttributeProvider() =>
        Context.AddSingle<IPlayerAttributeProvider>(() => new PlayerAttributeProvider(Context, CharactersViewProvider));
}
