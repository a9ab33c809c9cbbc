/*
 * Checks how game content is found by name and which cosmetic items count as skins. The first test
 * fills a temporary content folder with a loose file, a name index and asset packs, starts a game
 * on that folder and compares loaded texts and written lines. The second registers its own map
 * from item sets to picture names and asks about different inventories. Dispose deletes the folder
 * after the test.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Core;

public sealed class ResourceTests : IDisposable
{
    readonly DirectoryInfo _content = Directory.CreateTempSubdirectory("mercavia-content-");

    public void Dispose() => _content.Delete(recursive: true);

    void Write(string path, string text)
    {
        string file = Path.Combine(_content.FullName, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    [Fact]
    public void Assets_come_from_the_program_from_the_index_and_from_bundles()
    {
        Write("Configs/Own.txt", "own");
        // Short leads to the loose file Configs/Own, while Own leads to Extra/Own and is marked as
        // bundled, so the two similar names must end in different files.
        Write(
            "ResourcesData.json",
            """{"_data":[{"resourceName":"Short","relativePath":"Configs/Own"},{"resourceName":"Own","relativePath":"Extra/Own","isBundledResource":true}]}"""
        );
        // The late pack is listed here but gets no folder below, so that loading from it must
        // fail.
        Write(
            "AssetBundlesBelongingInfo.json",
            """
            {"_info":[{"BundleName":"StreamingAssets","PackName":"base"},{"BundleName":"extra_bundle","PackName":"base"},{"BundleName":"late_bundle","PackName":"late"}]}
            """
        );
        Write("AssetPacks/base/StreamingAssets/AssetBundleManifest.json", """{"_bundles":{"extra_bundle":[]}}""");
        Write("AssetPacks/base/extra_bundle/Own.txt", "bundled");
        using var game = new TestGame(new WorldOptions { ContentFolder = _content.FullName });
        game.Do(() =>
        {
            var resources = new ResourceManager(game.World);
            // The direct path and its short name give the loose text; the indexed name and the
            // full path give the bundled one.
            Assert.Equal(
                ["own", "own", "bundled", "bundled"],
                new[] { "Configs/Own", "Short", "Own", "Extra/Own" }.Select(resources.Load<string>)
            );
            Assert.Equal("bundled", Assert.Single(resources.LoadAll<string>("Extra")));
            Assert.Null(resources.Load<string>(null));
            // Must stand before the failing loads: neither the finds so far nor the null name may
            // write a line.
            Assert.Empty(game.Lines);

            Assert.Null(resources.Load<string>("Late/Own"));
            Assert.Null(resources.Load<string>("Extra/Other"));
            Assert.Null(resources.Load<string>("../../etc/passwd"));
            // Loading after this shows that an unloaded bundle is opened again on demand.
            resources.UnloadBundles();
            Assert.Equal("bundled", resources.Load<string>("Own"));
        });
        Assert.Contains("late is not downloaded yet! There's no handling for fast-follow & on-demand packs", game.Lines);
        // The folder part of the path selects the bundle: Late becomes late_bundle, as Extra
        // becomes extra_bundle.
        Assert.Contains("#resources no bundle found with name: late_bundle (asset name: Own, path: Late/Own)", game.Lines);
        Assert.Contains(
            "#resources unable to load asset of type String named 'Other' in bundle 'extra_bundle' at path: Extra/Other",
            game.Lines
        );
        Assert.Contains("Unloaded 1 bundles", game.Lines);
    }

    [Fact]
    public void Only_what_shows_in_pictures_is_there_to_dress_up_with()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            game.Context.Add<IReadOnlyDictionary<IDefinitionsCollection<IItemDefinition>, string>>(() =>
                new Dictionary<IDefinitionsCollection<IItemDefinition>, string>
                {
                    [game.World.Assets.Load<DiceSet>("DiceSet")!] = "LootboxItemIndicator",
                    [game.World.Assets.Load<CharacterSet>("CharacterSet")!] = "dicePreview",
                }
            );
            string dice = game.World.Assets.Load<DiceSet>("DiceSet")!.Definitions.Last().ItemId;
            string other = game.World.Assets.Load<CharacterSet>("CharacterSet")!.Definitions.First().ItemId;
            Assert.False(game.Context.HasSkinItems(null));
            // This item belongs to the set mapped to dicePreview, which doesn't count; adding a
            // die from the set mapped to LootboxItemIndicator turns the answer to true.
            Assert.False(game.Context.HasSkinItems(new Dictionary<string, ulong> { [other] = 1 }));
            Assert.True(game.Context.HasSkinItems(new Dictionary<string, ulong> { [other] = 1, [dice] = 2 }));
        });
    }
}
