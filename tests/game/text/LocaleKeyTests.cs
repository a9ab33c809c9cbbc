/*
 * Reads an asset from JSON, where keys stand as bare strings both in a field and as dictionary
 * values, and checks that the field is written back in the same form.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Text;

public class LocaleKeyTests
{
    sealed class Config : Asset
    {
        public LocaleKey Title = "";
        public Dictionary<int, LocaleKey> Names = [];
    }

    [Fact]
    public void Configuration_assets_hold_keys_as_plain_strings()
    {
        using var world = new World();
        var config = world.Assets.Json.Read<Config>("""{"Title": "city", "Names": {"1": "gui_btn_ok"}}""");
        Assert.Equal("city", config.Title);
        Assert.Equal("gui_btn_ok", config.Names[1]);
        Assert.Contains("\"Title\":\"city\"", world.Assets.Json.Write(config));
    }
}
