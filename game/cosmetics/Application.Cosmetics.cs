namespace Mercavia;

public sealed partial class Application
{
    /// <summary>Before anything reads the definition of an item.</summary>
    partial void InitializeItemsDefinition() => SerializedSkinItemDefinition.SetSocialType(GameService.GetSocialType());

    partial void InitializeSets()
    {
        ItemPictures.AddTo(World);
        new CollectionsAndSetsFactory(Context, ResourceManager).CreateAndAddToContext();
    }

    partial void InitializeIconIdProviders() =>
        Context.AddSingle<IIconIdProvider>(
            () => new CharacterIconIdProvider(World, Context.Get<ISelectedItemsProvider>("SelectedCharactersProvider")!),
            "CharacterIconIdProvider"
        );

    partial void InitializeCharactersViewProvider() =>
        Context.AddSingle<ICharactersViewProvider>(() => new CharactersViewProvider(Context, CharacterSet));

    partial void InitializePlayerAttributeProvider() =>
        Context.AddSingle<IPlayerAttributeProvider>(() => new PlayerAttributeProvider(Context, CharactersViewProvider));
}
