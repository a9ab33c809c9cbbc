using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The player's own tools for talking: his microphone, and whom he hears. Each tells the key that does the same.</summary>
public sealed class LocalPlayerVoiceChatControlsView : Component
{
    const float Size = 64,
        Gap = 12;

    /// <summary>From the player's panel, with a row of tools between them.</summary>
    const float Distance = 96;

    TileButton _speakerButton = null!;
    Text _microphoneHotkey = null!,
        _speakerHotkey = null!;
    (VoiceChatMode, bool, bool)? _microphone;
    VoiceChatSpeakerMode? _mode;

    public TileButton MicrophoneButton { get; private set; } = null!;

    public static LocalPlayerVoiceChatControlsView AddTo(SceneObject panel)
    {
        var view = panel.AddRect("Voice").Add<LocalPlayerVoiceChatControlsView>();
        view.Rect.At(1, 0, 0, -Distance - Size, 2 * Size + Gap, Size);
        (view.MicrophoneButton, view._microphoneHotkey) = AddTool(Symbol.MicrophoneFill, Size + Gap);
        (view._speakerButton, view._speakerHotkey) = AddTool(Symbol.SpeakerHighFill, 0);
        return view;

        (TileButton, Text) AddTool(Picture icon, float x)
        {
            var button = Kit.IconButton(view.Object, Glaze.Night, icon, Size).Place(x, 0);
            var tag = Kit.Surface(button.Object, new PlateLook(SKColors.White, Radius.Tag)).At(0, 0, -8, -10, 28, 26);
            tag.TakesHits = tag.Object.Active = false;
            return (button, Kit.Text(tag.Object, TextStyle.Tiny with { Color = Ink.Text }).Aligned(Alignment.Center).Fill(2, 0, 2, 0));
        }
    }

    /// <param name="press">The microphone's tile goes down, or up again.</param>
    /// <param name="switchMicrophone">It was pressed by a key or a gamepad, which nobody wants to hold over it.</param>
    public void Bind(Action<bool> press, Action switchMicrophone, Action switchSpeakers)
    {
        MicrophoneButton.Object.Add<KeyPress>().Pressed = switchMicrophone;
        var pointer = MicrophoneButton.Object.GetOrAdd<PointerEvents>();
        pointer.Clear();
        pointer.Add(PointerKind.Down, _ => press(true));
        pointer.Add(PointerKind.Up, _ => press(false));
        _speakerButton.ClearBind(switchSpeakers);
    }

    /// <summary>Empty for a tool without a key.</summary>
    public void SetHotkeys(string microphone, string speaker)
    {
        foreach (var (hotkey, key) in new[] { (_microphoneHotkey, microphone), (_speakerHotkey, speaker) })
        {
            hotkey.Content = key;
            hotkey.Object.Parent!.Active = key.Length > 0;
        }
    }

    /// <summary>One that has to be held is ready for him while he can speak, and lights up while he does.</summary>
    public void SetMicrophoneButtonImage(VoiceChatMode mode, bool isOpen, bool canSpeak)
    {
        if (_microphone == (mode, isOpen, canSpeak))
            return;
        _microphone = (mode, isOpen, canSpeak);
        MicrophoneButton.Interactable = canSpeak;
        MicrophoneButton.Icon.Picture =
            mode == VoiceChatMode.PushToTalk && canSpeak ? Symbol.MicrophoneStageFill
            : isOpen ? Symbol.MicrophoneFill
            : Symbol.MicrophoneSlashFill;
        MicrophoneButton.Glaze = isOpen ? Glaze.Leaf : Glaze.Night;
    }

    public void SetSpeakerButtonImage(VoiceChatSpeakerMode mode)
    {
        if (_mode == mode)
            return;
        _mode = mode;
        _speakerButton.Icon.Picture = mode switch
        {
            VoiceChatSpeakerMode.Disabled => Symbol.SpeakerSlashFill,
            VoiceChatSpeakerMode.Team => Symbol.UsersThreeFill,
            _ => Symbol.SpeakerHighFill,
        };
        _speakerButton.Glaze = mode == VoiceChatSpeakerMode.Disabled ? Glaze.Coral : Glaze.Night;
    }

    sealed class KeyPress : Component, ISubmit
    {
        public Action Pressed { get; set; } = () => { };

        public void OnSubmit()
        {
            if (Object.Get<TileButton>()!.CanInteract)
                Pressed();
        }
    }
}
