namespace Mercavia;

/// <summary>Registers everything that can be collected. Each set is read when it is first asked for.</summary>
public sealed class CollectionsAndSetsFactory(IContext context, IResourceManager resourceManager)
{
    public void CreateAndAddToContext()
    {
        Add<DiceSet>("Configs/dice/DiceCollection");
        Add<CharacterSet>("Configs/characters/CharactersCollection");
        Add<BoosterSet>("Boosters/Boosters");
        Add<Smile3DCollection>("Configs/Smile3DCollection");
        Add<MapCollection>("MapCollection");
        Add<BackgroundSet>("Configs/Backgrounds/BackgroundSet");
        Add<ItemDefinitionsSet>("Configs/OtherItems/OtherItemDefinitions");
        Add<BuildingsSkinsSet>("Configs/BuildingsSkins/BuildingsSkinsSet");
        Add<MoneySkinsSet>("Configs/MoneySkins/MoneySkinsSet");
        Add<LootboxSet>("Configs/lootboxes/LootboxesCollection");
        Add<CustomItemDefinitionCollection>("Configs/CustomItemSet");
    }

    // The loader keeps what it has loaded, and tries again what it hasn't found.
    void Add<T>(string path)
        where T : class => context.Add(() => resourceManager.Load<T>(path)!);
}
