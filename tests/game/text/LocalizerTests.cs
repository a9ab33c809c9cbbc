/*
 * Puts localizers on an object made from a template, inside a running TestGame, and checks what
 * they show as key, language and activity change. Place builds the object and steps the game once,
 * so a test begins with a localizer that has lived through a frame. Failed lookups don't throw
 * here: the tests look for them in the log, _game.Lines.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Text;

public sealed class LocalizerTests : IDisposable
{
    readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    T Place<T>(Action<T, SceneObject> set)
        where T : Localizer, new()
    {
        // Holds the template's own localizer at first and the clone's after Instantiate; only the
        // clone is handed out.
        T? localizer = null;
        _game.Do(() =>
        {
            var template = new Template("Thing", root =>
            {
                localizer = new T();
                set(localizer, root);
                root.Add(localizer);
            });
            localizer = template.Instantiate(_game.World).Get<T>();
        });
        _game.Step();
        return localizer!;
    }

    [Fact]
    public void Texts_follow_their_key_and_the_language_even_while_hidden()
    {
        var localizer = Place<LocalizerText>(
            (text, root) =>
            {
                root.Add<Engine.Text>();
                text.Key = "gui_btn_yes";
            }
        );
        string Shown() => localizer.Get<Engine.Text>()!.Content;
        _game.Do(() =>
        {
            Assert.Equal(Localization.GetTranslation("gui_btn_yes"), Shown());
            localizer.Object.Active = false;
            localizer.Key = "gui_btn_no";
            // A new key isn't shown while the object is inactive; the language change below writes
            // the text even so.
            Assert.Equal(Localization.GetTranslation("gui_btn_yes"), Shown());
            Localization.SetLanguage("de-DE");
            Assert.Equal("Nein", Shown());
            localizer.IsUpperCase = true;
            Localization.SetLanguage("tr-TR");
            Assert.Equal("HAYIR", Shown());

            localizer.Object.Active = true;
            localizer.Key = " ";
            Assert.Contains("The localization key is not installed on gameobject Thing(Clone)", _game.Lines);
            // A destroyed localizer must not answer to the language any more. If it threw, the
            // exception would be found in the log below.
            localizer.Object.Destroy();
            Localization.SetLanguage("en-EN");
        });
        Assert.DoesNotContain(_game.Lines, line => line.Contains("Exception"));
    }

    [Fact]
    public void A_board_can_say_a_text_in_its_own_way()
    {
        _game.Do(() =>
            TextOverrider.Config = _game.World.Assets.Json.Read<TextOverrideConfig>("""{"_textPairs": {"gui_btn_yes": "gui_btn_no"}}""")
        );
        string Say(string key) =>
            Place<LocalizerText>(
                (text, root) =>
                {
                    root.Add<Engine.Text>();
                    root.Add<TextOverrider>();
                    text.Key = key;
                }
            ).Key;
        // The first key has a pair and is replaced; the second has none and stays as it is.
        Assert.Equal(("gui_btn_no", "btn_update"), (Say("gui_btn_yes"), Say("btn_update")));
        _game.Do(() => Assert.Equal("gui_btn_no", TextOverrider.Of("gui_btn_yes")));
    }

    [Fact]
    public void Pictures_keep_what_they_show_when_a_language_has_none()
    {
        _game.Do(() => Context.Instance.AddSingle<IResourceManager>(() => new ResourceManager(_game.World)));
        var localizer = Place<LocalizerImage>(
            (image, root) =>
            {
                root.Add<Image>();
                image.Key = "logotype_image";
            }
        );
        _game.Do(() =>
        {
            var logo = localizer.Get<Image>()!.Sprite;
            Assert.NotNull(logo);
            // The translation of this key, "Yes", is taken for the picture's name. No such picture
            // loads, so the log tells of it and the old sprite stays.
            localizer.Key = "gui_btn_yes";
            Assert.Same(logo, localizer.Get<Image>()!.Sprite);
        });
        Assert.Contains(_game.Lines, line => line.StartsWith("Failed to load asset \"Yes\""));
    }
}
