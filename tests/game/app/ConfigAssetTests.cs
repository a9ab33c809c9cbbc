/*
 * Checks configuration objects from two sources: assets that the game ships with, fetched through
 * a ResourceManager on the test game's world, and small ones that a test writes as JSON and has
 * that world's reader parse. The shipped assets are tested for agreement with each other, with the
 * enums and with the translations. The inline ones pin down lookup rules with numbers small enough
 * to follow by eye. xUnit creates the class anew for each test case, so a case has its own game,
 * and Dispose ends it.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Tests.App;

public sealed class ConfigAssetTests : IDisposable
{
    readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The exclamation mark checks nothing at run time, so callers for whom presence is the point
    /// compare the result with null themselves.
    /// </summary>
    T Load<T>(string path)
        where T : class => new ResourceManager(_game.World).Load<T>(path)!;

    T Read<T>(string json) => _game.World.Assets.Json.Read<T>(json);

    [Fact]
    public void What_the_game_ships_with_is_whole() =>
        _game.Do(() =>
        {
            BoardPictures.AddTo(_game.World);
            var config = Load<GameConfig>("Configs/GameConfig");
            Assert.Equal(
                (4, "Default[4]", 15, 30, 50),
                (
                    config.MaxPlayers,
                    config.CatalogVersion,
                    config.MaxGadgetsPerQuickGame,
                    config.MaxGadgetsPerLongGame,
                    config.MaxGadgetsPerTournamentGame
                )
            );
            // The comparison is strict: a match as long as one of its turns fails, whichever mode
            // it belongs to.
            Assert.All(Enum.GetValues<GameTimeMode>(), mode => Assert.True(config.GetMatchDuration(mode) > config.GetTurnDuration(mode)));

            Assert.All(Load<CreditsConfig>("Configs/CreditsConfig").GetCredits(), line =>
                Assert.True(Localization.HasWord(line.LocaleKey), line.LocaleKey.Value)
            );
            foreach (var skin in Enum.GetValues<CellSkin>())
            {
                var cells = Load<CellsConfigsCatalog>("CellsCatalog");
                Assert.Equal("UIInfoCityRow", cells.GetWindowViewsConfig(skin)!.PurchaseableCellInfoWindowData.PrefabName);
                // Buildings are left out. A new skin or other cell type fails here until it has
                // both a loadable sprite and a translated description.
                foreach (var type in Enum.GetValues<CellType>().Where(type => !type.IsBuilding()))
                {
                    Assert.NotNull(_game.World.Assets.Load<Sprite>(cells.GetSpecialCellsSkinsConfig(skin)!.GetSpriteName(type)!));
                    Assert.True(Localization.HasWord(cells.GetSpecialCellsSkinsConfig(skin)!.GetDescriptionLocaleKey(type)!));
                }
            }
            var customization = Load<TournamentCustomizationConfig>("TournamentCustomizationConfig");
            Assert.True(
                customization.TryGetBackgroundId("SunsetBay", out string? id)
                    && Load<BackgroundSet>("Configs/Backgrounds/BackgroundSet").GetDefinition(id) != null
            );
            Assert.True(
                customization.TryGetBuildingsConfigPath("Default", out string? path) && Load<BuildingsDecorationsConfig>(path) != null
            );
            Assert.True(customization.TryGetMoneyConfigPath("Default", out path) && Load<MoneyDecorationsConfig>(path) != null);
            // Keys are compared with their case: "Default" was found just above, "default" must
            // not be.
            Assert.False(customization.TryGetMoneyConfigPath("default", out _));
        });

    [Fact]
    public void Seats_have_the_look_s_colours_unless_others_are_laid_down()
    {
        var config = Read<ColorsConfig>(
            """
            {"_spriteColors":[{"Color":"Red","SpriteName":"a","Group":"card"},{"Color":"Red","SpriteName":"b","Group":"card"}],
             "_colorSets":[{"Color":-1,"Dark":"#010203","Light":"#040506"}]}
            """
        );
        // Red stands twice in the group "card", and the first entry wins.
        Assert.Equal("a", config.GetSpriteByGroupAndColor("card", PlayerColor.Red));
        Assert.Equal(
            "Key not found group:card plColor:Blue",
            Assert.Throws<KeyNotFoundException>(() => config.GetSpriteByGroupAndColor("card", PlayerColor.Blue)).Message
        );
        // The set with colour -1 answers for a seat without a colour, hence dark 1, 2, 3. Red has
        // no set of its own, so it gets the light tone of its glaze and not #040506.
        Assert.Equal(
            (new SKColor(1, 2, 3), PlayerColor.Red.Glaze().Light),
            (config.GetDarkColor(null), config.GetLightColor(PlayerColor.Red))
        );
    }

    [Theory]
    [InlineData(10, 0)]
    [InlineData(4999, 1)]
    [InlineData(5000, 2)]
    public void Chips_decide_on_the_league(int chips, int league)
    {
        // A league starts at exactly its requirement: 4999 is still league 1, 5000 is league 2.
        // Ten chips miss even the first requirement of 100 and still give league 0.
        Assert.Equal(
            league,
            Read<LeagueRequirementConfig>(
                    """{"_leagueSettingsArray":[{"ChipsRequirement":100},{"ChipsRequirement":1000},{"ChipsRequirement":5000}]}"""
                )
                .GetLeagueByChips(chips)
        );
        // Without leagues the answer is -1, whatever the chips.
        Assert.Equal(-1, new LeagueRequirementConfig().GetLeagueByChips(chips));
    }

    [Fact]
    public void Music_follows_season_and_board() =>
        _game.Do(() =>
        {
            var music = Load<MusicConfig>("Configs/MusicConfig");
            Assert.NotNull(music.GetRandomAvailableCompositionName(CalendarSeason.Common));
            music = Read<MusicConfig>("""{"_compositions":[{"Name":"a"},{"Name":"b"},{"Name":"snow","Type":"Winter"}]}""");
            // Fifty draws make it very unlikely that an available piece never comes up; sorting
            // makes the order of the draws irrelevant.
            string[] Played(CalendarSeason season) =>
                [.. Enumerable.Range(0, 50).Select(_ => music.GetRandomAvailableCompositionName(season)!).Distinct().Order()];
            Assert.Equal(["a", "b"], Played(CalendarSeason.Common));
            Assert.Equal(["a", "b", "snow"], Played(CalendarSeason.Winter));
            music.SetSpecificCollection(["b", "snow"]);
            // A specific collection is still filtered by season: of "b" and "snow" only "b" may
            // play outside winter.
            Assert.Equal(["b"], Played(CalendarSeason.Common));
            // This has to come before the next collection, whose fallback writes a line.
            Assert.Empty(_game.Lines);
            music.SetSpecificCollection(["snow"]);
            Assert.Equal(["a", "b"], Played(CalendarSeason.Common));
            Assert.Contains("Can't use overriden music collection, no music is available, using default", _game.Lines);
            Assert.Null(new MusicConfig().GetRandomAvailableCompositionName(CalendarSeason.Common));
        });
}
