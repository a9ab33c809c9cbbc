namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeSets()
    {
        ItemPictures.AddTo(World);
        void Add<T>(string name)
            where T : class => Context.Add(() => World.Assets.Load<T>(name)!);
        Add<DiceSet>("DiceSet");
        Add<CharacterSet>("CharacterSet");
        Add<EmojiSet>("EmojiSet");
        Add<BackgroundSet>("BackgroundSet");
        Add<BuildingsSkinsSet>("BuildingsSkinsSet");
        Add<MoneySkinsSet>("MoneySkinsSet");
        Add<BoosterSet>("BoosterSet");
        Add<ItemDefinitionsSet>("OtherItems");
        Add<CustomItemSet>("CustomItemSet");
    }

    partial void InitializeCharactersViewProvider() => Context.AddSingle(() => new CharactersViewProvider(Context));
}
