namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeSets()
    {
        ItemPictures.AddTo(World);
        void Add<T>(string path)
            where T : class => Context.Add(() => ResourceManager.Load<T>(path)!);
        Add<DiceSet>("Configs/dice/DiceCollection");
        Add<CharacterSet>("Configs/characters/CharactersCollection");
        Add<BoosterSet>("Boosters/Boosters");
        Add<Smile3DCollection>("Configs/Smile3DCollection");
        Add<BackgroundSet>("Configs/Backgrounds/BackgroundSet");
        Add<ItemDefinitionsSet>("Configs/OtherItems/OtherItemDefinitions");
        Add<BuildingsSkinsSet>("Configs/BuildingsSkins/BuildingsSkinsSet");
        Add<MoneySkinsSet>("Configs/MoneySkins/MoneySkinsSet");
        Add<CustomItemDefinitionCollection>("Configs/CustomItemSet");
    }

    partial void InitializeCharactersViewProvider() => Context.AddSingle(() => new CharactersViewProvider(Context));
}
