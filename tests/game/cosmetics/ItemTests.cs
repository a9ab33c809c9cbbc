/*
 * Checks the catalogues of cosmetic items: that the assets and words they name exist, how paths
 * and keys are built from numbers, how duplicates and platform ids resolve, and how a player's
 * choice becomes a pawn on the screen. xUnit makes a new instance of the class for each test, so
 * each starts with a game world of its own, which the constructor fills with pictures and services
 * before the test body runs. Changes to the world are made inside _game.Do, and _game.Step lets
 * time pass. Sets come from the assets through Load, or from JSON in the test where a special case
 * is needed.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Cosmetics;

public sealed class ItemTests : IDisposable
{
    readonly TestGame _game = new();

    public ItemTests() =>
        _game.Do(() =>
        {
            _game.Context.AddSingle<IResourceManager>(() => new ResourceManager(_game.World));
            BoardPictures.AddTo(_game.World);
            ItemPictures.AddTo(_game.World);
            _game.Context.Add(() => Load<CharacterSet>());
            _game.Context.Add(() => Load<DiceSet>());
            _game.Context.Add(() => Load<Smile3DCollection>());
            _game.Context.Add<ICharactersViewProvider>(() => new CharactersViewProvider(_game.Context, Load<CharacterSet>()));
        });

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The asset is looked up by the name of its type, so Load&lt;DiceSet&gt;() asks for "DiceSet".
    /// Renaming a set class therefore breaks the lookup unless its asset is renamed too.
    /// </summary>
    T Load<T>()
        where T : class => _game.World.Assets.Load<T>(typeof(T).Name)!;

    [Fact]
    public void Every_item_has_its_own_id_words_and_pictures() =>
        _game.Do(() =>
        {
            // The order matters at the end only: sets[..^1] below leaves out the last entry, the
            // custom items, when it asks for something that is always available. A new set that
            // must offer such an item belongs before it.
            IEnumerable<SkinItemDefinitionActivation>[] sets =
            [
                Load<CharacterSet>().Definitions,
                Load<DiceSet>().Definitions,
                Load<Smile3DCollection>().Definitions,
                Load<BackgroundSet>().Definitions,
                Load<BuildingsSkinsSet>().Definitions,
                Load<MoneySkinsSet>().Definitions,
                Load<MapCollection>().Definitions,
                Load<MapPresetCollection>().Definitions,
                Load<CustomItemDefinitionCollection>().Definitions,
            ];
            var items = sets.SelectMany(set => set).ToArray();
            // Ids are compared over all kinds together, so a die and a character with the same id
            // make the distinct count smaller than the length.
            Assert.Equal(items.Length, items.DistinctBy(item => item.ItemId).Count());
            // Everybody can play with something of each kind, and a party has four pawns.
            Assert.All(sets[..^1], set => Assert.Contains(set, item => item.IsAlwaysAvailable));
            Assert.True(Load<CharacterSet>().Definitions.Count(item => item.IsAlwaysAvailable) >= 4);
            foreach (var item in items)
            {
                // The key doubles as the failure message, so a missing word names itself.
                Assert.True(Localization.HasWord(item.NameLocaleKey), item.NameLocaleKey.Value);
                // The arms are tried from top to bottom and the first match wins; an item that
                // fits none of them needs only its preview.
                string[] pictures = item switch
                {
                    CharacterDefinition character =>
                    [
                        character.PreviewPath,
                        character.PortraitName,
                        character.GetPortraitName(PlayerColor.Undefined),
                    ],
                    ISkinItemDefinitionWithMapPreview style => [item.PreviewPath, style.MapPreviewPath],
                    BaseMapDefinition map => [map.PreviewPath, map.ScreenshotPath, map.FolderPath + "/Map"],
                    _ => [item.PreviewPath],
                };
                Assert.All(pictures, picture => Assert.NotNull(_game.World.Assets.Load<Sprite>(picture)));
                // A var pattern matches null as well, so a character without a pawn name is not
                // skipped but goes on to the lookup.
                if (item is CharacterDefinition { PawnName: var pawn })
                    Assert.NotNull(_game.World.Assets.Load<Template>(pawn));
                if (item is BackgroundDefinition { LocationBackgroundPath: var field })
                    Assert.NotNull(_game.World.Assets.Load<Template>(field));
                if (item is DiceDefinition dice)
                {
                    // Exactly six sprites are wanted, one for each face; an atlas with a spare one
                    // fails too.
                    Assert.Equal(6, _game.World.Assets.Load<Atlas>(dice.DiceValuesPath)!.Sprites.Count);
                    // A die may have no effect: an empty name passes without a template, while a
                    // null one throws at Length and fails the test.
                    Assert.All([dice.TailEffect, dice.EndEffect], effect =>
                        Assert.True(effect!.Length == 0 || _game.World.Templates.Get(effect) != null, effect)
                    );
                }
            }
        });

    [Fact]
    public void Names_follow_from_set_and_number()
    {
        // ElementAt counts from zero, so index 2 is the item whose paths say Character03.
        var third = Load<CharacterSet>().DefinitionsInSet("Skin02")!.ElementAt(2);
        Assert.Equal("SteamItems/Characters/Skin02/Character03/Preview", third.PreviewPath);
        // The same set is written Skin02 in paths but skin_02 in locale keys.
        Assert.Equal("characters_txt_skin_02_character_03_description", third.DescriptionLocaleKey.Value);
        // The colour ends up as a number in the path: Red gives Color3.
        Assert.Equal("SteamItems/Characters/Skin02/Character03/Avatars/Avatar03Color3", third.GetPortraitName(PlayerColor.Red));
        Assert.Equal("skins_txt_skin_02_name", Load<CharacterSet>().GetSetDefinition("Skin02")!.KeySet.Value);
        Assert.Equal(
            "SteamItems/Dice/Effects/star_tail",
            Load<DiceSet>().Definitions.First(dice => dice.DiceTailEffect == DiceTailEffects.Stars).TailEffect
        );
    }

    [Fact]
    public void An_item_can_be_called_otherwise_on_a_platform() =>
        _game.Do(() =>
        {
            var json = _game.World.Assets.Json;
            // Each call parses the text anew, so that a fresh collection can be compared with one
            // read under an earlier platform.
            DiceCollection Read() =>
                json.Read<DiceCollection>(
                    """{"_skinId": "Skin10", "_diceDefinitions": [{"_itemId": "own", "_itemNumber": "01", "_overriddenIds": {"Steam": "other", "Google": ""}}]}"""
                );
            Assert.Equal("own", Read().GetAnyDefinition().ItemId);
            // The platform is static state of the class, not of a collection or of _game, so it
            // holds for whatever is resolved afterwards.
            SerializedSkinItemDefinition.SetSocialType(SocialType.Steam);
            var built = Read();
            Assert.Equal("other", built.GetAnyDefinition().ItemId);
            SerializedSkinItemDefinition.SetSocialType(SocialType.Google);
            // An id that has been resolved stays: the collection built under Steam still says
            // "other", while one read now goes by the entry for Google.
            Assert.Equal(("other", ""), (built.GetAnyDefinition().ItemId, Read().GetAnyDefinition().ItemId));
        });

    /// <summary>Sets can come in parts that name one style twice, or items that several have.</summary>
    [Fact]
    public void The_first_of_a_name_counts()
    {
        // Skin01 comes twice, and the id "b" stands both in Skin02 with number 02 and in the
        // second Skin01 with number 03.
        var set = _game.World.Assets.Json.Read<DiceSet>(
            """
            {"_definitionSet": [
              {"_skinId": "Skin01", "_diceDefinitions": [{"_itemId": "a", "_itemNumber": "01"}]},
              {"_skinId": "Skin02", "_diceDefinitions": [{"_itemId": "b", "_itemNumber": "02"}]},
              {"_skinId": "Skin01", "_diceDefinitions": [{"_itemId": "b", "_itemNumber": "03"}]}]}
            """
        );
        // The list of skins keeps order and repetitions; only lookups by name settle on the first.
        Assert.Equal(["Skin01", "Skin02", "Skin01"], set.Skins);
        // The later part of Skin01 is not merged in: its "b" is missing here.
        Assert.Equal("a", Assert.Single(set.DefinitionsInSet("Skin01")!).ItemId);
        // The earlier "b" wins, hence number 02, and an unknown id falls back to "a", the first
        // definition of all.
        Assert.Equal(("02", "a"), (set.GetDefinition("b")!.ItemNumber, set.GetDefinitionOrDefault("unknown").ItemId));
        // An unknown set gives null, not an empty list, so callers have to tell the two apart.
        Assert.Null(set.DefinitionsInSet("Skin03"));
    }

    [Fact]
    public void A_seat_shows_what_its_player_chose() =>
        _game.Do(() =>
        {
            var look = new PlayerAttributes();
            var told = new List<string>();
            look.CharacterChanged += _ => told.Add("character");
            look.CharacterColorChanged += (_, _) => told.Add("color");
            look.DiceChanged += _ => told.Add("dice");
            var screen = new SceneObject(_game.World, "screen");
            var place = screen.AddChild("pawn");
            var seats = new PlayerAttributeProvider(_game.Context, _game.Context.Get<ICharactersViewProvider>()!);
            // Nothing has been chosen yet, so binding the seat must not create a pawn.
            seats.Initialize([new PlayerAttributesConfig(UISource.None, look, place, null, null)]);
            Assert.Empty(place.Children);

            look.SetAttributes("character_01_02", PlayerColor.Red, "0");
            look.SetAttributes("character_01_02", PlayerColor.Red, "0");
            var pawn = Assert.Single(place.Children);
            // A new colour alone repaints the pawn that is there; only a new character replaces
            // the object.
            look.SetAttributes("character_01_02", PlayerColor.Green, "0");
            Assert.Same(pawn, Assert.Single(place.Children));
            Assert.Equal("Color2", pawn.GetInChildren<Skeleton>()!.Skin);
            look.SetAttributes("never heard of", PlayerColor.Blue, "0");
            Assert.NotSame(pawn, Assert.Single(place.Children));
            // The first call tells character and dice, its repetition nothing, green only color.
            // The unknown id tells only character, although blue came with it.
            Assert.Equal(["character", "dice", "color", "character"], told);

            look.Release();
            Assert.Empty(place.Children);
            // The screen is gone, and the lobby's model still speaks.
            place.Destroy();
            look.SetAttributes("character_01_01", PlayerColor.Blue, "0");
            look.Release();
        });

    [Fact]
    public void A_pawn_tells_when_it_has_arrived()
    {
        ICharacterView pawn = null!;
        int arrived = 0;
        _game.Do(() =>
        {
            pawn = _game.Context.Get<ICharactersViewProvider>()!.CreateCharacterView("character_01_01", PlayerColor.Blue, isUi: false);
            pawn.MovementDone += () => arrived++;
            // With a duration of zero the pawn arrives within this very call, so the handler has
            // to be attached before Move.
            pawn.Move(new(1, 0, 0), 0);
        });
        Assert.Equal((1, 1f), (arrived, pawn.Position.X));
        // A move of .3 is still under way after two steps and over after four, and it tells so
        // just once.
        _game.Do(() => pawn.Move(new(3, 0, 0), .3f));
        _game.Step(2);
        Assert.Equal(1, arrived);
        _game.Step(2);
        Assert.Equal((2, 3f), (arrived, pawn.Position.X));
    }
}
