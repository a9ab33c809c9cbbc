using Mercavia.Engine;

namespace Mercavia.Tests.Cosmetics;

public sealed class ItemTests : IDisposable
{
    readonly TestGame _game = new();

    public ItemTests() => _game.Do(() =>
    {
        BoardPictures.AddTo(_game.World);
        ItemPictures.AddTo(_game.World);
        _game.Context.Add(() => Load<CharacterSet>());
        _game.Context.Add(() => Load<DiceSet>());
        _game.Context.Add(() => Load<Smile3DCollection>());
    });

    public void Dispose() => _game.Dispose();

    T Load<T>()
        where T : class => _game.World.Assets.Load<T>(typeof(T).Name)!;

    [Fact]
    public void Every_item_has_its_own_id_words_and_pictures() => _game.Do(() =>
    {
        IEnumerable<SkinItemDefinition>[] sets =
        [
            Load<CharacterSet>().Definitions, Load<DiceSet>().Definitions, Load<Smile3DCollection>().Definitions, Load<BackgroundSet>().Definitions,
            Load<BuildingsSkinsSet>().Definitions, Load<MoneySkinsSet>().Definitions,
        ];
        var items = sets.SelectMany(set => set).ToArray();
        Assert.Equal(items.Length, items.DistinctBy(item => item.ItemId).Count());
        // Everybody can play with something of each kind, and a party has four pawns.
        Assert.All(sets, set => Assert.Contains(set, item => item.IsAlwaysAvailable));
        Assert.True(Load<CharacterSet>().Definitions.Count(item => item.IsAlwaysAvailable) >= 4);
        foreach (var item in items)
        {
            Assert.True(Localization.HasWord(item.NameLocaleKey), item.NameLocaleKey.Value);
            string[] pictures = item switch
            {
                CharacterDefinition character => [character.PreviewPath, character.PortraitName, character.GetPortraitName(PlayerColor.Undefined)],
                ISkinItemDefinitionWithMapPreview style => [item.PreviewPath, style.MapPreviewPath],
                _ => [item.PreviewPath],
            };
            Assert.All(pictures, picture => Assert.NotNull(_game.World.Assets.Load<Sprite>(picture)));
            if (item is CharacterDefinition { PawnName: var pawn })
                Assert.NotNull(_game.World.Assets.Load<Template>(pawn));
            if (item is BackgroundDefinition { LocationBackgroundPath: var field })
                Assert.NotNull(_game.World.Assets.Load<Template>(field));
            if (item is DiceDefinition dice)
            {
                Assert.Equal(6, _game.World.Assets.Load<Atlas>(dice.DiceValuesPath)!.Sprites.Count);
                Assert.All([dice.TailEffect, dice.EndEffect], effect => Assert.True(effect.Length == 0 || _game.World.Templates.Get(effect) != null, effect));
            }
        }
    });

    [Fact]
    public void Names_follow_from_set_and_number()
    {
        var third = Load<CharacterSet>().DefinitionsInSet("Skin02")[2];
        Assert.Equal("SteamItems/Characters/Skin02/Character03/Preview", third.PreviewPath);
        Assert.Equal("characters_txt_skin_02_character_03_description", third.DescriptionLocaleKey.Value);
        Assert.Equal("SteamItems/Characters/Skin02/Character03/Avatars/Avatar03Color3", third.GetPortraitName(PlayerColor.Red));
        Assert.Equal("skins_txt_skin_02_name", Load<CharacterSet>().Skins[1].KeySet.Value);
        Assert.Equal("SteamItems/Dice/Effects/star_tail", Load<DiceSet>().Definitions.First(dice => dice.DiceTailEffect == DiceTailEffects.Stars).TailEffect);
    }

    [Fact]
    public void A_seat_shows_what_its_player_chose() => _game.Do(() =>
    {
        var look = new PlayerAttributes();
        var told = new List<string>();
        look.CharacterChanged += () => told.Add("character");
        look.CharacterColorChanged += () => told.Add("color");
        look.DiceChanged += () => told.Add("dice");
        var screen = new SceneObject(_game.World, "screen");
        var place = screen.AddChild("pawn");
        screen.Add(new PlayerAttributeView(new CharactersViewProvider(_game.Context), look, place));
        Assert.Empty(place.Children);

        look.SetAttributes("character_01_02", PlayerColor.Red, "0", "");
        look.SetAttributes("character_01_02", PlayerColor.Red, "0", "");
        var pawn = Assert.Single(place.Children);
        look.SetAttributes("character_01_02", PlayerColor.Green, "0", "");
        Assert.Same(pawn, Assert.Single(place.Children));
        Assert.Equal("Color2", pawn.GetInChildren<Skeleton>()!.Skin);
        look.SetAttributes("never heard of", PlayerColor.Blue, "0", "");
        Assert.NotSame(pawn, Assert.Single(place.Children));
        Assert.Equal(["character", "dice", "color", "character"], told);

        look.Release();
        Assert.Empty(place.Children);
        screen.Destroy();
        look.SetAttributes("character_01_01", PlayerColor.Blue, "0", "");
    });

    [Fact]
    public void A_pawn_tells_when_it_has_arrived()
    {
        CharacterView pawn = null!;
        int arrived = 0;
        _game.Do(() =>
        {
            pawn = new CharactersViewProvider(_game.Context).CreateCharacterView(new SceneObject(_game.World, "board"), "character_01_01", PlayerColor.Blue, isUi: false);
            pawn.MovementDone += () => arrived++;
            pawn.Move(new(1, 0, 0), 0);
        });
        Assert.Equal((1, 1f), (arrived, pawn.Position.X));
        _game.Do(() => pawn.Move(new(3, 0, 0), .3f));
        _game.Step(2);
        Assert.Equal(1, arrived);
        _game.Step(2);
        Assert.Equal((2, 3f), (arrived, pawn.Position.X));
    }
}
