using Mercavia.Engine;

namespace Mercavia.Tests.Platform;

public sealed class AudioManagerTests : IDisposable
{
    readonly TestGame _game = new();
    readonly Events _events = new();
    AudioManager _audio = null!;
    AudioSourceFactory _sources = null!;

    /// <summary>
    /// The services are registered before the manager is built from the same context, and Init
    /// comes last.
    /// </summary>
    public AudioManagerTests() =>
        _game.Do(() =>
        {
            var context = _game.Context;
            context.Add<IApplicationEvents>(() => _events);
            var config = new Config();
            context.Add(() => config);
            context.AddSingle(() => new Variables(context));
            context.AddSingle<IResourceManager>(() => new ResourceManager(_game.World));
            context.AddSingle<ICalendar>(() => new Calendar(new DateTime(2026, 6, 1)));
            context.AddSingle<IMusicProvider>(() => _game.World.Assets.Load<MusicConfig>("Configs/MusicConfig")!);
            _sources = new SceneObject(_game.World, "AudioSourceFactory").Add<AudioSourceFactory>();
            _audio = new AudioManager(context, _sources);
            _audio.Init();
        });

    public void Dispose() => _game.Dispose();

    AudioMixer Mixer => _game.World.Assets.Load<AudioMixer>("MasterMixer")!;

    /// <summary>
    /// The sources sit on the same scene object as the factory, so sources at rest are counted too.
    /// </summary>
    IEnumerable<AudioSource> Sources => _sources.Object.Components.OfType<AudioSource>();

    string?[] Playing => [.. Sources.Where(source => source.Playing).Select(source => source.Clip?.Name)];

    /// <summary>
    /// Single makes this a check as well: it throws if there is no source in the Track group or
    /// more than one.
    /// </summary>
    AudioSource Music => Sources.Single(source => source.Group?.Name == "Track");

    /// <summary>
    /// The levels fit 40 * log10(percent / 100): 50 gives -12.04 and 1 gives -80. Values below that
    /// stay at -80, and values above 100 stay at 0.
    /// </summary>
    [Theory]
    [InlineData(-5, -80)]
    [InlineData(1, -80)]
    [InlineData(50, -12.04)]
    [InlineData(100, 0)]
    [InlineData(300, 0)]
    public void Volumes_follow_the_ear(float percent, float level)
    {
        _audio.SetMusicVolume(percent);
        _audio.SetSfxVolume(percent);
        foreach (string parameter in new[] { "musicVol", "sfxVol", "unmutableSfxVol" })
            Assert.Equal(level, Mixer.Get(parameter)!.Value, 2);
        // Neither setter may touch the common level, which the focus handling uses.
        Assert.Equal(-.03f, Mixer.Get("CommonVol"));
    }

    [Fact]
    public void Effects_play_side_by_side_on_sources_that_are_used_again()
    {
        _game.Do(() =>
        {
            _audio.PlayFx("window_open");
            _audio.PlayFx("window_open");
            _audio.PlayUnmutableFx("window_open");
            // An unknown name must neither throw nor start a source, so three sources play and not
            // four.
            _audio.PlayFx("no_such_sound");
        });
        Assert.Equal(3, Playing.Length);
        // Stopping by name ends the two ordinary plays and leaves the unmutable one of the same
        // sound.
        _game.Do(() => _audio.StopPlayFx("window_open"));
        Assert.Equal("UnmutableFx", Sources.Single(source => source.Playing).Group!.Name);
        _game.Step(50);
        Assert.Empty(Playing);
        _game.Do(() => _audio.PlayFx("player_turn"));
        // Three sources existed before this play and three exist after it, so one at rest was
        // taken up again.
        Assert.Equal(3, Sources.Count());
    }

    [Fact]
    public void Silence_follows_the_focus_only_where_the_player_wants_it()
    {
        // Background sounds are allowed until the player says otherwise, so losing the focus
        // changes nothing yet.
        _events.Focus(false);
        Assert.Equal(-.03f, Mixer.Get("CommonVol"));
        _game.Do(() => _audio.SetEnableBackgroundSoundsPlayback(false));
        _events.Focus(false);
        Assert.Equal(-80, Mixer.Get("CommonVol"));
        _events.Focus(true);
        Assert.Equal(-.03f, Mixer.Get("CommonVol"));
        // A fresh Variables on the same context reads false, so the choice was stored and isn't
        // just held by the manager.
        _game.Do(() => Assert.False(new Variables(_game.Context).EnableBackgroundSoundsPlayback.Value));
    }

    [Fact]
    public void Music_steps_back_for_what_matters_only_and_returns()
    {
        // Hides the property of the same name: here it reads the duck level of the mixer, not a
        // source.
        float Music() => Mixer.Get("musicDuck")!.Value;
        _game.Do(() => _audio.PlayFx(Sounds.PlayerMoveStep));
        _game.Step(3);
        // An everyday sound such as a step leaves the music where it is, at 0.
        Assert.Equal(0, Music());
        _game.Do(() => _audio.PlayFx(Sounds.GameWin));
        _game.Do(() => _audio.DuckMusic(4, 1));
        _game.Step(20);
        // With both requests made, the music stands at -10 after 20 steps. It has to come back to
        // 0 by itself within the next 60.
        Assert.Equal(-10, Music());
        _game.Step(60);
        Assert.Equal(0, Music());
    }

    [Fact]
    public void A_heap_of_one_sound_is_no_louder_than_two_of_it()
    {
        _game.Do(() =>
        {
            for (int i = 0; i < 10; i++)
                _audio.PlayFx(Sounds.PrizeGold);
        });
        // At least 1, so the sound is heard in full, and at most 2, however many of the ten plays
        // fall together.
        Assert.InRange(Sources.Where(source => source.Playing).Sum(source => source.Volume), 1, 2);
        _game.Step(3);
        // The limit is for plays that come together. One that comes three steps later is expected
        // at full volume.
        _game.Do(() => _audio.PlayFx(Sounds.PrizeGold));
        Assert.Equal(2, Sources.Count(source => source is { Playing: true, Volume: 1 }));
    }

    [Fact]
    public void A_press_is_heard_by_what_it_does_or_else_by_itself()
    {
        var button = new SceneObject(_game.World, "button").AddRect("face").Add<Button>();
        void Press() => _game.Do(button.Click);
        Press();
        // The sound is looked for after a step, not right after the click, so what the click set
        // off has had its turn.
        _game.Step(1);
        Assert.Equal([Sounds.Press], Playing);
        // Lets the first sound run out, as Playing lists whatever still sounds and would show
        // both.
        _game.Step(10);
        button.Clicked.Set(() => _audio.PlayFx(Sounds.WindowOpen));
        Press();
        _game.Step(1);
        Assert.Equal([Sounds.WindowOpen], Playing);
    }

    [Fact]
    public void Tracks_fade_into_one_another_and_never_end()
    {
        int ended = 0;
        _audio.CurrentMusicEnded += (_, _) => ended++;
        _game.Do(() => _audio.PlayMusic("lagoon_morning"));
        Assert.Equal(1, Music.Volume);
        _game.Do(() => _audio.PlayMusic("evening_quay"));
        // The old track fades out before the next one starts: it is half way down after 50 steps.
        _game.Step(50);
        Assert.Equal(.5f, Music.Volume, 1);
        // Another one in the middle of it: the last word counts.
        _game.Do(() => _audio.PlayMusic("tiles_in_the_sun"));
        // After 75 steps the first track is still fading, and after 125 the third plays. The
        // second, asked for in between, is never heard.
        _game.Step(25);
        Assert.Equal(["lagoon_morning"], Playing);
        _game.Step(50);
        Assert.Equal(["tiles_in_the_sun"], Playing);
        // Asking for the track that already plays must not fade or restart it.
        _game.Do(() => _audio.PlayMusic("tiles_in_the_sun"));
        _game.Step(100);
        Assert.Equal(1, Music.Volume);
        // Changing tracks on request doesn't count as an end.
        Assert.Equal(0, ended);

        _game.Step(10_000);
        Assert.InRange(ended, 2, 50);
        Assert.Single(Playing);
        int before = ended;
        // Stopping does count as an end, once, and another track follows. Only ClearMusic brings
        // silence, until PlayMusic is called again.
        _game.Do(_audio.StopMusic);
        _game.Step(2);
        Assert.Equal(before + 1, ended);
        Assert.Single(Playing);
        _game.Do(_audio.ClearMusic);
        _game.Step(100);
        Assert.Empty(Playing);
        _game.Do(_audio.PlayMusic);
        Assert.Single(Playing);
    }

    [Fact]
    public void A_match_brings_its_own_music()
    {
        _game.Do(() => _audio.SetMusicCollection(["evening_quay"]));
        // The collection holds one track, so whatever follows a stop must be that one. Repeating
        // it makes a chance hit from a longer list unlikely.
        for (int i = 0; i < 5; i++)
        {
            _game.Do(_audio.StopMusic);
            _game.Step(3);
            Assert.Equal(["evening_quay"], Playing);
        }
        _game.Do(_audio.ReleaseMusicCollection);
        Assert.Contains("Releasing music collection", _game.Lines);
    }

    [Fact]
    public void Windows_are_heard_as_they_come_and_go_and_screens_are_not()
    {
        var windows = new UIManager<LogicAtomWindowLobby>(_game.World);
        void Show(LogicAtomWindowLobby id) => _game.Do(() => windows.ShowWindow(id));
        // Takes what sounds one step after the action, then waits 50 steps so that the next call
        // hears only its own sounds.
        string?[] Hear()
        {
            _game.Step(1);
            var heard = Playing;
            _game.Step(50);
            return heard;
        }
        _game.Do(() =>
        {
            foreach (
                var id in new[] { LogicAtomWindowLobby.WndStore, LogicAtomWindowLobby.WndOptions, LogicAtomWindowLobby.WndChestContent }
            )
                windows.AddWindow(id, new FakeWindow<LogicAtomWindowLobby>(_game.World));
            // The manager is put into the context before the listener is built from it.
            _game.Context.Add<IAudioManager>(() => _audio);
            _ = new LoobyWindowListener(_game.Context, windows);
        });
        Show(LogicAtomWindowLobby.WndStore);
        Assert.Empty(Hear());
        Show(LogicAtomWindowLobby.WndOptions);
        Assert.Equal([Sounds.WindowOpen], Hear());
        // One makes way for another: that is one thing, not two.
        _game.Do(() => windows.CloseWindow(LogicAtomWindowLobby.WndOptions));
        Show(LogicAtomWindowLobby.WndChestContent);
        Assert.Equal([Sounds.FortuneOpenReward], Hear());
        _game.Do(() => windows.CloseAllWindows());
        Assert.Equal([Sounds.WindowClose], Hear());
        _game.Do(() =>
        {
            // This source is bound after the listener was made, so the listener has to notice
            // later bindings too.
            windows.UIBinder.BindSource(EventSource.WndDiceThrowOddBtn, new SwipeEventSource("odd"));
            windows.UIBinder.GetBindedSource(EventSource.WndDiceThrowOddBtn, "0")!.Invoke();
        });
        Assert.Equal([Sounds.GadgetClick], Hear());
    }

    /// <summary>
    /// Only the focus event can be raised. The other two are never fired here, so their accessors
    /// drop the subscribers.
    /// </summary>
    sealed class Events : IApplicationEvents
    {
        public event EventHandler? ApplicationQuit
        {
            add { }
            remove { }
        }
        public event EventHandler<bool>? ApplicationPause
        {
            add { }
            remove { }
        }
        public event EventHandler<bool>? ApplicationFocusChanged;

        public void Focus(bool focused) => ApplicationFocusChanged?.Invoke(this, focused);
    }
}
