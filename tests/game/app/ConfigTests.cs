/*
 * Checks how JSON files in the data folder overlay the values that the configuration classes start
 * with. A test writes the file first, then runs a game on that folder and reads the configuration
 * inside the game. What was refused shows in the game's log, which is looked at afterwards. The
 * game is disposed at the end of the test method, before xUnit disposes the folder it uses.
 */
namespace Mercavia.Tests.App;

public sealed class ConfigTests : IDisposable
{
    readonly DataFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void A_file_in_the_data_folder_overlays_single_values()
    {
        // Names match whatever their case, and a value is converted to its property's type: the
        // number 7 becomes the text "7", "00:01:30" becomes 90 seconds.
        _folder["config.json"] = """
            {"MAXLOGFILESCOUNT": 5, "logCommands": false, "leaguesUpdateDelay": "00:01:30", "cloudScriptRevisionOption": "latest",
             "customID": 7, "smilesInitialAmount": "many", "maxLogFileSizeInKb": null, "version": null, "nonsense": 1}
            """;
        using var game = _folder.Run();
        game.Do(() =>
        {
            var config = Config.Read();
            Assert.Equal(
                (5, false, 90, CloudScriptRevisionOption.Latest, "7"),
                (
                    config.MaxLogFilesCount,
                    config.LogCommands,
                    config.LeaguesUpdateDelay.TotalSeconds,
                    config.CloudScriptRevisionOption,
                    config.CustomID
                )
            );
            // "many" and null are no whole numbers, so 5 and 256 stay; the file doesn't mention
            // the platform.
            Assert.Equal((5, 256, "DESKTOP"), (config.SmilesInitialAmount, config.MaxLogFileSizeInKb, config.Platform));
            Assert.NotNull(config.Version);
            // A second read must return the same object and not report the refused values again,
            // so the count of lines stays as it is.
            int lines = game.Lines.Count;
            Assert.Same(config, Config.Read());
            Assert.Equal(lines, game.Lines.Count);
        });
        Assert.Contains("<color=aqua>Can't find config property 'nonsense' for appending value</color>", game.Lines);
        Assert.Contains(game.Lines, line => line.StartsWith("Config property 'smilesInitialAmount' keeps its value"));
        Assert.Contains(game.Lines, line => line.StartsWith("Config property 'maxLogFileSizeInKb' keeps its value"));
    }

    [Theory]
    [InlineData("""{"logCommands": fal""")]
    [InlineData("")]
    [InlineData("[1, 2]")]
    public void A_broken_overlay_is_reported_and_changes_nothing(string json)
    {
        // The three cases are JSON that breaks off, an empty file, and valid JSON that is no
        // object.
        _folder["config.json"] = json;
        using var game = _folder.Run();
        game.Do(() => Assert.True(Config.Read().LogCommands));
        Assert.Contains(game.Lines, line => line.StartsWith("The config can't be read"));
    }

    [Fact]
    public void The_backend_s_keys_are_all_named_and_can_be_overlaid()
    {
        // The file is named after the configuration's type in lower case, and again the key's case
        // doesn't matter.
        _folder["titledatakeysconfig.json"] = """{"RATINGAWARDS": "other"}""";
        using var game = _folder.Run();
        game.Do(() =>
        {
            var title = new ConfigKeys<TitleDataKeysConfig>(game.Context).Config;
            var user = new ConfigKeys<UserDataKeysConfig>(game.Context).Config;
            Assert.Equal("other", title.RatingAwards);
            Assert.All([.. title.ToTable(), .. user.ToTable()], entry => Assert.NotEqual("", entry.Value));
        });
    }
}
