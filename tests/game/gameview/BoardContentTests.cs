/*
 * Walks through the configuration of a board for each theme and loads whatever it refers to, so
 * that a missing picture, template or name fails here and not in a match. Pictures and templates
 * are registered first, then the configuration is followed from money through buildings, cells and
 * feedback to sounds. At the end the lines logged by the game are searched for complaints.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.GameView;

public sealed class BoardContentTests
{
    /// <summary>Whatever the configuration of a board names is there: pictures, templates, sounds and words.</summary>
    [Theory]
    [InlineData(CellSkin.Classic)]
    [InlineData(CellSkin.Fantasy)]
    [InlineData(CellSkin.Wonderland)]
    public void A_board_has_all_that_it_names(CellSkin theme)
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var assets = game.World.Assets;
            BoardPictures.AddTo(game.World);
            game.World.Templates.AddFrom(typeof(BoardPictures).Assembly);
            var config = assets.Load<GameViewConfig>("GameViewConfig_" + theme)!;
            Assert.NotNull(assets.Load<LocationBackground>(config.FieldPrefabName));
            foreach (var kind in Enum.GetValues<BoardDecorationMoney>())
            {
                Assert.True(config.MoneyConfig.TryGetDecorationData(kind, out var money));
                Assert.NotNull(money.CellSaleEffect);
                Assert.NotNull(assets.Load<GafMoneyInventory>(money.MoneyPrefab!.Name));
            }
            // The two loops together cover each necessary group in each style. Levels count from
            // zero, and a level needs a sprite in each player colour.
            foreach (var style in Enum.GetValues<BoardDecorationBuilding>())
            foreach (var group in BuildingsConfig.NecessaryGroups)
            {
                Assert.True(config.BuildingsConfig.TryGetDecorationData(style, out var buildings));
                Assert.True(buildings.TryGetBuildingData(group, out var data));
                Assert.NotNull(assets.Load<BuildingContainer>(data.GetContainerName(style)));
                for (int level = 0; level < data.LevelBuildingNames.Count; level++)
                    foreach (var color in PlayerColorExtensions.All)
                        Assert.NotNull(assets.Load<Sprite>(data.GetSpriteData(level, color).SpriteName));
            }
            var cells = assets.Load<CellsConfigsCatalog>("CellsCatalog")!;
            foreach (var type in Enum.GetValues<CellType>())
            {
                Assert.NotNull(assets.Load<CellView>(cells.GetSpecialCellViewName(type, theme)!));
                // Cells for buildings need a skin in each suit but Service; other cells have just
                // the Service one.
                foreach (
                    var suit in type.IsBuilding() ? Enum.GetValues<CellSuit>().Where(suit => suit != CellSuit.Service) : [CellSuit.Service]
                )
                    Assert.NotNull(assets.Load<Sprite>(cells.GetBasicCellSkinName(type, suit, theme)!));
            }
            foreach (var type in Enum.GetValues<FeedbackLocale>().Where(type => type != FeedbackLocale.None))
                Assert.NotNull(assets.Load<Sprite>("pictures/fluent-emoji/" + config.Feedbacks.Get(type)!.Art));
            // GetValue(null) works because the fields are static; a sound added to Sounds is
            // covered without a change here.
            string[] sounds = [.. typeof(Sounds).GetFields().Select(sound => (string)sound.GetValue(null)!)];
            // The first argument is the larger set. OfType drops the nulls, so a sound may be left
            // without a name, but a name that is given must be one of the known sounds.
            Assert.Subset(sounds.ToHashSet(), sounds.Select(config.MapSoundConfig.GetSoundName).OfType<string>().ToHashSet());

            // A value set on a copy must not reach the configuration it came from, yet a copy of
            // the copy has to take it over.
            var copy = new ShallowGameViewConfig(config) { EnforcedBackgroundId = "of the event" };
            Assert.NotEqual(copy.EnforcedBackgroundId, config.EnforcedBackgroundId);
            Assert.Equal(copy.EnforcedBackgroundId, new ShallowGameViewConfig(copy).EnforcedBackgroundId);
        });
        // A failure that is only logged is caught here. The search goes by pieces of text, so even
        // a harmless line containing "no " fails the test.
        Assert.DoesNotContain(game.Lines, line => line.Contains("no ") || line.Contains("Could not") || line.Contains("can't"));
    }
}
