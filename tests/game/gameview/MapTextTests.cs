/*
 * Loads the texts of three maps and checks them for gaps: two known keys are compared exactly,
 * then each type but None is looked up with the numbers 1 to 4 and must yield a word, and None
 * itself must fall back to "none".
 */
using Mercavia.Engine;

namespace Mercavia.Tests.GameView;

public class MapTextTests
{
    [Theory]
    [InlineData("MapTexts_Classic", "resort_txt_count4", "chance_card9_name")]
    [InlineData("MapTexts_Fantasy", "resort_txt_count4", "chance_card9_name_fantasy")]
    [InlineData("MapTexts_Wonderland", "resort_txt_count4", "chance_card18_name_wonderland")]
    public void Every_map_has_words_for_everything(string name, string resorts, string blackout)
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var texts = game.World.Assets.Load<MapLocalizationConfig>(name)!;
            Assert.Equal(
                (resorts, blackout),
                (texts.Get(LocalesTypes.Resort_count, 4).Value, texts.Get(LocalesTypes.Cards_Blackout_Header).Value)
            );
            foreach (var type in Enum.GetValues<LocalesTypes>().Except([LocalesTypes.None]))
                Assert.All([1, 2, 3, 4], number => Assert.True(Localization.HasWord(texts.Get(type, number)), $"{type} {number}"));
            Assert.Equal("none", texts.Get(LocalesTypes.None).Value);
        });
        // The lookup of None has to be the last thing that logs, so nothing that writes a line may
        // come between it and this.
        Assert.Equal("no fallback locale found for: None", game.Lines[^1]);
    }
}
