using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Lets the player of this client talk, by tiles and, where they are listened to, by keys.</summary>
sealed class LocalPlayerVoiceChatControlsController : Entity
{
    readonly LocalPlayerVoiceChatControlsView _view;
    readonly VoiceChatService _voice;

    public LocalPlayerVoiceChatControlsController(IContext context, LocalPlayerVoiceChatControlsView view, VoiceChatService voice)
        : base(context)
    {
        (_view, _voice) = (view, voice);
        view.Bind(Press, Switch, Mute);
        UIEnableMicrophoneTooltipView.ShowOver(view.MicrophoneButton, Variables);
        if (VoiceKeys is { } keys)
            keys.PushToTalk.Path.CombineLatest(keys.Mute.Path, InputHelpHintManager.Of(World).CurrentInput, (_, _, input) => input)
                .Subscribe(input =>
                {
                    // A pad and fingers have no keys.
                    bool hasKeys = input == InputHelpHintVariant.Mouse;
                    view.SetHotkeys(hasKeys ? keys.PushToTalk.ToDisplayString() : "", hasKeys ? keys.Mute.ToDisplayString() : "");
                })
                .AddTo(view);
    }

    VoiceChatKeys? VoiceKeys => Context.Get<IKeysController>()?.VoiceChat;

    bool IsTyping => World.Selection.Current?.Get<InputField>() != null;

    /// <summary>Only one may do so: the keys are off when its view has gone, and two would switch the microphone on and off again.</summary>
    public void ListenToKeys()
    {
        if (VoiceKeys is not { } keys)
            return;
        keys.PushToTalk.Started.Where(_ => !IsTyping).Subscribe(_ => Press(true)).AddTo(_view);
        keys.PushToTalk.Cancelled.Subscribe(_ => Press(false)).AddTo(_view);
        keys.Mute.Performed.Where(_ => !IsTyping).Subscribe(_ => Mute()).AddTo(_view);
        keys.PushToTalk.Enable();
        keys.Mute.Enable();
        Disposable
            .Create(() =>
            {
                keys.PushToTalk.Disable();
                keys.Mute.Disable();
            })
            .AddTo(_view);
    }

    /// <summary>Shows what holds in this frame.</summary>
    public void Update(bool isShown)
    {
        _view.Object.Active = isShown;
        _view.SetMicrophoneButtonImage(_voice.Mode.CurrentValue, _voice.IsMicrophoneOpen, _voice.CanSpeak);
        _view.SetSpeakerButtonImage(_voice.SpeakerMode.CurrentValue);
    }

    void Mute()
    {
        Log.Info("#voice OnMutePerformed");
        _voice.SwitchSpeakerMode();
    }

    // A switch, or something to hold.
    void Press(bool isDown)
    {
        if (_voice.Mode.CurrentValue == VoiceChatMode.PushToTalk)
        {
            Log.Info(isDown ? "#voice OnPushToTalkStarted" : "#voice OnPushToTalkCanceled");
            _voice.ChangeMicrophoneState(isDown);
        }
        else if (isDown)
            Switch();
    }

    void Switch()
    {
        Log.Info("#voice OnMicrophoneButtonPefrormed");
        _voice.ChangeMicrophoneState(!_voice.IsMicrophoneOpen);
    }
}
