/*
 * Shows an announcement of three pages and checks that pictures of later pages are requested at
 * once. The test class is itself the texture provider, so LoadImage notes the address and delivers
 * no picture.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Menus;

public sealed class NewsTests : IExternalTextureProvider
{
    readonly HashSet<string> _asked = [];

    void IExternalTextureProvider.LoadImage(string url, float longest, Action<Sprite>? callback, Action? onFailure) => _asked.Add(url);

    [Fact]
    public void Pictures_of_later_pages_come_while_the_first_one_is_read()
    {
        using var world = new World();
        var news = AnnouncementsBlock.Add(new Template("Canvas", static root => root.Add<Canvas>()).Instantiate(world));
        world.Do(() => news.Tell("Regatta", [new("[img]a[/img]"), new("Only words"), new("[img]b[/img]")], this));
        Assert.Equal(["a", "b"], _asked.Order());
    }
}
