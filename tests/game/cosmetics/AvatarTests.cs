/*
 * Checks how players' pictures are fetched, cached, resized and replaced by characters. A local
 * web server stands for the picture host: Serve answers with a generated photo and counts requests
 * in _asked, while the game runs against a backend in the same process. Show puts an avatar widget
 * on a fresh canvas, and Seen tells what it displays. Pictures arrive while the game runs, so
 * tests wait with Until before they compare.
 */
using System.Net;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;
using SkiaSharp;

namespace Mercavia.Tests.Cosmetics;

public sealed class AvatarTests : IDisposable
{
    readonly BackendService _backend = new();
    readonly GameRun _run;
    readonly HttpListener _web = new();
    readonly string _address;
    /// <summary>
    /// Requests that Serve has answered, failed ones included.
    /// </summary>
    int _asked;

    public AvatarTests()
    {
        _run = new GameRun(new BackendLine(_backend));
        _run.Until(() => _run.IsReady);
        // Port 0 lets the system choose a free port. It has to be released again before the web
        // server, which needs a fixed number, can take it.
        using (var free = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            _address = $"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}/";
        }
        _web.Prefixes.Add(_address);
        _web.Start();
    }

    public void Dispose()
    {
        // Closing the server also ends the loop in Serve, whose pending wait then throws.
        _web.Close();
        _run.Dispose();
        _backend.Dispose();
    }

    /// <summary>Answers everything with a photo, but the first few requests with an error.</summary>
    async void Serve(int failures = 0)
    {
        // The width of 30 is what later tests expect of a picture in full size.
        using var photo = SKImage.Create(new SKImageInfo(30, 20, SKColorType.Rgba8888, SKAlphaType.Opaque));
        byte[] bytes = photo.Encode(SKEncodedImageFormat.Jpeg, 80).ToArray();
        try
        {
            while (true)
            {
                // The loop goes on without the caller's context, so it can answer while the test
                // waits for the picture.
                var context = await _web.GetContextAsync().ConfigureAwait(false);
                // With 3 failures, requests 1 to 3 get an error and the fourth gets the photo.
                bool fails = ++_asked <= failures;
                context.Response.StatusCode = fails ? 500 : 200;
                if (!fails)
                    context.Response.OutputStream.Write(bytes);
                context.Response.Close();
            }
        }
        catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
        {
            // The test is over.
        }
    }

    /// <summary>What a widget shows: a photo, a character or nothing.</summary>
    static string? Seen(Avatar widget) => ((AvatarLook)widget.Look!).Figure?.Name;

    /// <summary>
    /// The figure character_01_02, a penguin, is what appears when the photo can't be shown.
    /// </summary>
    Avatar Show(string? url, AvatarBehaviours behaviour = AvatarBehaviours.Gameplay)
    {
        Avatar widget = null!;
        _run.World.Do(() =>
        {
            widget = Kit.Avatar(new Template("Test", root => root.Add<Canvas>()).Instantiate(_run.World), Glaze.Sea, default);
            _run.Services.ShowAvatar(
                behaviour,
                new AvatarOrPortraitConfig("somebody", url, "character_01_02", PlayerColor.Red, widget.Object)
            );
        });
        return widget;
    }

    [Fact]
    public void A_player_shows_his_picture_or_else_his_character()
    {
        Serve();
        string photo = _address + "me.jpg";
        Avatar one = Show(photo),
            two = Show(photo),
            person = Show(photo, AvatarBehaviours.OtherPlayer),
            row = Show(photo, AvatarBehaviours.DynamicAvatar),
            faceless = Show(null),
            left = Show(photo);
        // Somebody else takes the seat before the picture has come.
        _run.World.Do(() =>
            _run.Services.ShowAvatar(
                AvatarBehaviours.Gameplay,
                new AvatarOrPortraitConfig("other", null, "character_01_02", PlayerColor.Red, left.Object)
            )
        );
        // The character fills the seat until the photo has come.
        Assert.Equal("penguin", Seen(one));
        _run.Until(() => new[] { one, two, person, row }.All(widget => Seen(widget) == photo));
        // One request serves every widget with the same address. The late photo must not replace
        // the player who took the seat of left meanwhile.
        Assert.Equal((1, "penguin", "penguin"), (_asked, Seen(faceless), Seen(left)));
        // A portrait address from the character set shows that character's figure.
        Assert.Equal("bear", Seen(Show(_run.Services.CharacterSet.GetDefinition("character_01_04")!.PortraitUrl)));

        // Hiding works on widgets already shown: the gameplay one falls back to its character, the
        // other two to a pawn.
        _run.World.Do(() => _run.Services.Variables.DoHideAvatars = true);
        Assert.Equal(("penguin", "chess-pawn", "chess-pawn"), (Seen(one), Seen(person), Seen(row)));
        _run.World.Do(() => _run.Services.Variables.DoHideAvatars = false);
        Assert.Equal((photo, photo, photo), (Seen(one), Seen(person), Seen(row)));
        // The setting changes again after the widget is gone, which must not raise an exception in
        // a listener left behind.
        _run.World.Do(one.Object.Destroy);
        _run.World.Do(() => _run.Services.Variables.DoHideAvatars = true);
        Assert.DoesNotContain(_run.Lines, line => line.Kind == LogKind.Exception);
    }

    /// <summary>A hundred letters with photos would fill the memory.</summary>
    [Fact]
    public void Pictures_of_letters_and_news_are_kept_as_large_as_they_are_shown()
    {
        Serve();
        var widths = new List<float>();
        _run.World.Do(() =>
        {
            // The same photo is wanted for a small and a large place.
            foreach (float place in (float[])[5, 96])
                _run.Services.ExternalTextureProvider.LoadImage(_address, place, picture => widths.Add(picture.Size.X));
        });
        _run.Until(() => widths.Count == 2);
        // Sorted, since either may come first. The place of 5 gets a picture 10 wide; the place of
        // 96 gets the full 30, as the photo isn't enlarged.
        Assert.Equal([10, 30], widths.Order());
    }

    /// <summary>Thousands of files that wait to be unpacked would, too.</summary>
    [Fact]
    public async Task Faces_come_by_a_few_lines()
    {
        // Serve isn't started here, so requests stay open and keep their lines busy.
        _run.World.Do(() =>
        {
            for (int i = 0; i < 9; i++)
                _run.Services.PlayerAvatarsManager.RequestPlayerAvatar(_address + i);
        });
        for (int i = 0; i < 4; i++)
            await _web.GetContextAsync();
        // With four of the nine requests unanswered, no fifth may arrive.
        await Assert.ThrowsAsync<TimeoutException>(() => _web.GetContextAsync().WaitAsync(TimeSpan.FromSeconds(.3)));
    }

    /// <summary>Whoever has seen many pictures still has memory left.</summary>
    [Fact]
    public void Pictures_that_came_last_stay() =>
        _run.World.Do(() =>
        {
            // A picture of this size takes about 4 MB at four bytes a pixel, so forty would take
            // 160 MB.
            using var surface = SKSurface.Create(new SKImageInfo(1000, 1000));
            var cache = _run.Services.TextureCache;
            for (int i = 0; i < 40; i++)
                cache.AddTextureToCache($"{i}", Sprite.FromImage($"{i}", surface.Snapshot()));
            // Some must have been dropped, yet at least half must remain.
            Assert.InRange(Enumerable.Range(0, 40).Count(i => cache.GetTextureFromCache($"{i}") != null), 20, 39);
            Assert.NotNull(cache.GetTextureFromCache("39"));
        });

    [Fact]
    public void A_picture_that_can_t_be_had_is_asked_for_three_times_and_later_again()
    {
        Serve(failures: 3);
        var answers = new List<string>();
        void Ask() =>
            _run.World.Do(() =>
                _run.Services.PlayerAvatarsManager.RequestPlayerAvatar(
                    _address,
                    texture => answers.Add($"{texture.Size.X}"),
                    () => answers.Add("none")
                )
            );
        Ask();
        // Asked while the first request is under way: both callers get an answer, but the server
        // sees three attempts in all, not six.
        Ask();
        _run.Until(() => answers.Count == 2);
        Assert.Equal((3, "none", "none"), (_asked, answers[0], answers[1]));
        // The failure isn't remembered for good: this starts a fourth request, which succeeds.
        Ask();
        _run.Until(() => answers.Count == 3);
        Assert.Equal("30", answers[2]);
        Ask();
        // No waiting here, because a cached picture is answered within the call.
        Assert.Equal(4, answers.Count);
    }

    /// <summary>
    /// Ids are read as hexadecimal: 3E8 is 1000, and 1000 % 7 is 6. An id that isn't a number gives
    /// 0. Where null is given, the expected index is computed from PlayerID.
    /// </summary>
    [Theory]
    [InlineData("3E8", 7, 6)]
    [InlineData("5", 7, 5)]
    [InlineData("FFFFFFFFFFFFFFFF", 7, 1)]
    [InlineData("A1B2C3D4E5F60718", 37, null)]
    [InlineData("nobody", 4, 0)]
    public void A_number_always_has_the_same_name_and_face(string id, int length, int? expected) =>
        _run.World.Do(() =>
        {
            var info = new PrecreatedPlayerInfoProvider(id, _run.Services.CharacterSet);
            // The absolute value of the remainder keeps the index between 0 and length - 1 for
            // negative numbers too.
            Assert.Equal(expected ?? (int)Math.Abs(info.PlayerID % length), info.GetFakeIndex(length));
            Assert.NotEmpty(info.GetPlayerName());
            // The face must be in the cache already, without any request.
            Assert.True(_run.Services.PlayerAvatarsManager.TryGetTextureFromCache(info.GetPlayerAvatar(), out _));
        });
}
