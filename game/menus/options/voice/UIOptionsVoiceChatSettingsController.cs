/*
 * Builds the voice chat page and ties its controls both ways to the service: what the player
 * changes goes to a setter, and what the service reports comes back through subscriptions.
 * Initialize lays out the page and sorts controls into two groups, those that only a match locks
 * and those in _ofMicrophone, which need an input device too. The helpers fill _ofMicrophone as
 * they build, so the loops that register locks have to come last. Apart from the locks, the
 * Enabled value decides whether anything but the main switch is shown.
 */
using System.Globalization;
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>The page of options for talking at the table. Its controls show what <see cref="VoiceChatService"/> holds.</summary>
/// <param name="rebind">Lets the player choose another key in place of this one.</param>
public sealed class UIOptionsVoiceChatSettingsController(IContext context, VoiceChatService voice, Action<IKeyController> rebind)
    : Entity(context)
{
    /// <summary>
    /// The place in this array is the line in the list of modes, so its order must match the
    /// captions in AddModes: 0 is voice activity, 1 is push to talk.
    /// </summary>
    static readonly VoiceChatMode[] Modes = [VoiceChatMode.VoiceActivity, VoiceChatMode.PushToTalk];

    /// <summary>What needs a microphone.</summary>
    readonly List<Selectable> _ofMicrophone = [];

    /// <summary>Fills a page of the options.</summary>
    /// <param name="window">Number of the window.</param>
    /// <param name="locks">In a match it shows everything, and lets nothing be changed.</param>
    public void Initialize(SceneObject page, IUIBinder binder, int window, OptionLocks locks)
    {
        // All but the first line is there only while people talk.
        var settings = new List<SceneObject>();
        // Whatever is opened through here is hidden while voice chat is off. The group with the
        // main switch is opened without it, or nobody could switch voice chat on again.
        OptionLines Lines(SceneObject place)
        {
            settings.Add(place);
            return new OptionLines(place, binder, window);
        }
        var stage = OptionStage.AddTo(UIOptionsWindow.ColumnOf(page, isRight: true), 340, Emoji.Parrot, middle: 440);
        // What gets hidden is the meter's own rect, not the stage around it. The call also puts
        // the sensitivity slider into _ofMicrophone.
        settings.Add(AddMeter(stage, locks));

        var people = UIOptionsWindow.AddGroup(page);
        var first = new OptionLines(people, binder, window);
        // Controls that work without a microphone; only a match locks them.
        var switches = new List<Selectable>
        {
            Follow(
                first.AddSwitch(
                    Symbol.ChatsCircleFill,
                    Locales.GameUI.OptionsTxtVoiceChatMainToggle,
                    false,
                    voice.SetEnabled,
                    Locales.GameUI.OptionsTxtVoiceChatDescription,
                    EventSource.WndOptionsMuteVoiceChat
                ),
                voice.Enabled
            ),
        };
        // A rect of its own within the first group, so that these two switches can vanish while
        // the main one above them stays.
        var lines = Lines(people.AddRect("More"));
        switches.Add(
            Follow(
                lines.AddSwitch(Symbol.HeadphonesFill, Locales.GameUI.OptionsTxtNoMicToggle, false, voice.SetNoMicrophone),
                voice.WithoutMicrophone
            )
        );
        switches.Add(
            Follow(
                lines.AddSwitch(Symbol.EyeSlashFill, Locales.GameUI.OptionsTxtHideVoiceChatUiToggle, false, voice.SetUiDisabled),
                voice.UIDisabled
            )
        );
        lines = Lines(UIOptionsWindow.AddGroup(page));
        AddDevices(lines);
        AddModes(lines);
        // Without a keys controller, or without voice chat keys in it, both lines are left out.
        if (Context.Get<IKeysController>()?.VoiceChat is { } keys)
        {
            AddKey(lines, Symbol.KeyboardFill, Locales.GameUI.OptionsTxtPushToTalkHotkeyLabel, keys.PushToTalk);
            AddKey(lines, Symbol.MicrophoneSlashFill, Locales.GameUI.OptionsTxtVoiceChatMuteHotkeyLabel, keys.Mute);
        }

        var levels = Lines(UIOptionsWindow.AddGroup(page, isRight: true));
        switches.Add(
            AddLevel(
                levels,
                Symbol.SpeakerHighFill,
                Locales.GameUI.OptionsTxtVoiceChatVolume,
                voice.Definition.Volume,
                voice.Volume,
                voice.SetVolume
            )
        );
        // Gain goes with the microphone, while the volume above stays open to those who only
        // listen.
        _ofMicrophone.Add(
            AddLevel(
                levels,
                Symbol.MicrophoneFill,
                Locales.GameUI.OptionsTxtMicrophoneGain,
                voice.Definition.Gain,
                voice.Gain,
                voice.SetGain
            )
        );
        var reset = levels.AddReset(voice.ResetVoiceChatSettings);
        switches.Add(reset);
        // A subscription starts with the current value, so the page opens in the right state. That
        // is why it comes after every part has been put into settings.
        voice
            .Enabled.Subscribe(isOn =>
            {
                foreach (var part in settings)
                    part.Active = isOn;
            })
            .AddTo(reset);

        foreach (var control in switches)
            locks.Add(control, () => !locks.IsPlaying);
        // With no device found, the gain, the meter, the modes and the keys are locked even
        // between matches, but volume and reset are not.
        foreach (var control in _ofMicrophone)
            locks.Add(control, () => !locks.IsPlaying && voice.Devices.CurrentValue.Count > 0);
    }

    /// <summary>
    /// The false that switches are built with lasts only until here, since subscribing delivers the
    /// service's value at once. The subscription is tied to the toggle.
    /// </summary>
    static Toggle Follow(Toggle toggle, ReadOnlyReactiveProperty<bool> value)
    {
        value.Subscribe(toggle.SetSilently).AddTo(toggle);
        return toggle;
    }

    SceneObject AddMeter(SceneObject stage, OptionLocks locks)
    {
        var room = stage.AddRect("Meter");
        room.Rect.Fill();
        var bubble = Kit.Surface(room, new BubbleLook(216, false, SkiaSharp.SKColors.White)).Place(96, 24, 256, 76);
        Kit.Text(bubble.Object, TextStyle.Name)
            .Aligned(Alignment.Center)
            .Fill(16, 0, 16, 0)
            .Translate((LocaleKey)"options_txt_we_hear_you");
        bubble.Object.Active = false;
        var note = Kit.Surface(room, new BubbleLook(270, false, SkiaSharp.SKColors.White)).Place(42, 16, 310, 84);
        Kit.Text(note.Object, TextStyle.Small with { Wraps = true })
            .Aligned(Alignment.Center)
            .Fill(16, 6, 16, 6)
            .Translate((LocaleKey)"options_txt_voice_between_matches");
        // The note is the reverse of the lock: it appears when the condition fails, in a match,
        // and tells why nothing can be moved.
        locks.Add(() => !locks.IsPlaying, isOpen => note.Object.Active = !isOpen);
        var meter = MicrophoneInputSensitivityMeasurer.Build(room);
        meter.Place(14, 178, 608, 150);
        meter.Answer = bubble;
        SetRange(meter.Slider, voice.Definition.Sensitivity, voice.Sensitivity, voice.SetSensitivity);
        meter.Initialize(voice);
        _ofMicrophone.Add(meter.Slider);
        return room;
    }

    static Slider AddLevel(
        OptionLines lines,
        Picture icon,
        Phrase name,
        VoiceChatDbRange range,
        ReadOnlyReactiveProperty<Decibell> value,
        Action<Decibell> set
    )
    {
        // The cast cuts towards zero, so 4.7 reads "+4" and −0.5 reads "0". The three parts of the
        // format are for levels above, below and at zero.
        static string Tell(float level) =>
            Localization.GetTranslation("options_txt_db_value_text", ((int)level).ToString("+0;−0;0", CultureInfo.InvariantCulture));
        // The callback does nothing because SetRange connects the slider to the setter.
        var slider = lines.AddSlider(icon, name, (range.Min.Value, range.Max.Value), value.CurrentValue.Value, static _ => { }, Tell);
        // Room for long names.
        slider.Sized(196, slider.Rect.Height);
        SetRange(slider, range, value, set);
        return slider;
    }

    /// <summary>
    /// Limits come first, so that the level is placed within the right range. The slider takes the
    /// service's value before its changes are listened to, so showing the first value doesn't send
    /// it back through set.
    /// </summary>
    static void SetRange(Slider slider, VoiceChatDbRange range, ReadOnlyReactiveProperty<Decibell> value, Action<Decibell> set)
    {
        (slider.Min, slider.Max) = (range.Min.Value, range.Max.Value);
        value.Subscribe(level => slider.Value = level.Value).AddTo(slider);
        slider.Changed.Keep(level => set(new Decibell(level)));
    }

    void AddDevices(OptionLines lines)
    {
        // Lines match devices one to one. Without devices the only line is the notice, and the
        // check keeps a choice of it from reading an empty list.
        var list = lines.AddList(Symbol.MicrophoneFill, Locales.GameUI.OptionsTxtInputDeviceDropdownLabel, [], 0, index =>
        {
            if (index < voice.Devices.CurrentValue.Count)
                voice.SetDevice(voice.Devices.CurrentValue[index]);
        });
        // Devices have long names.
        list.Sized(384, list.Rect.Height);
        list.Caption!.Object.Add<RunningText>();
        _ofMicrophone.Add(list);
        UIEnableMicrophoneTooltipView.ShowOver(list, Variables);
        Refresh(
            list,
            () =>
            {
                var devices = voice.Devices.CurrentValue;
                // The first device is reworded as the default one, not added again: A, B, C become
                // "default (A)", B, C, and every index still fits the service's list.
                list.SetOptions(
                    devices.Count == 0
                        ? [Localization.GetTranslation("options_txt_no_input_device_detected")]
                        : devices.Skip(1).Prepend(Localization.GetTranslation("options_txt_default_input_device", devices[0]))
                );
                list.SetSilently(Math.Max(0, devices.ToList().IndexOf(voice.SelectedMicrophone.CurrentValue)));
            },
            voice.Devices.AsUnitObservable(),
            voice.SelectedMicrophone.AsUnitObservable()
        );
    }

    void AddModes(OptionLines lines)
    {
        var list = lines.AddList(Symbol.HourglassMediumFill, Locales.GameUI.OptionsTxtVoiceChatModeDropdownLabel, [], 0, index =>
            voice.SetMode(Modes[index])
        );
        _ofMicrophone.Add(list);
        Refresh(
            list,
            () =>
            {
                // Same order as Modes. The texts are translated on each fill, which is why the
                // list is created empty.
                list.SetOptions([
                    Localization.GetTranslation("options_txt_voice_activation_mode"),
                    Localization.GetTranslation("options_txt_push_to_talk_mode"),
                ]);
                list.SetSilently(Array.IndexOf(Modes, voice.Mode.CurrentValue));
            },
            voice.Mode.AsUnitObservable()
        );
    }

    /// <summary>Fills a list now, whenever something changes, and in another language.</summary>
    static void Refresh(Component list, Action fill, params ReadOnlySpan<Observable<Unit>> changes)
    {
        // No separate first call is needed here: the sources passed in are reactive properties and
        // report their current value on subscribing. Each one runs the whole fill, so fill must
        // bear being repeated.
        foreach (var change in changes)
            change.Subscribe(_ => fill()).AddTo(list);
        OptionLines.RefillInOtherLanguages(list, fill);
    }

    /// <summary>
    /// Pressing the line only asks for another key by handing this one to rebind. The line counts
    /// as the microphone's and is locked along with it.
    /// </summary>
    void AddKey(OptionLines lines, Picture icon, Phrase name, IKeyController key) =>
        _ofMicrophone.Add(lines.AddKey(icon, name, key, () => rebind(key)));
}
