using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Lets the player of this client talk, by tiles and by keys.</summary>
sealed class LocalPlayerVoiceChatControlsController : Entity
{
    readonly LocalPlayerVoiceChatControlsView _view;
    readonly VoiceChatService _voice;

    public LocalPlayerVoiceChatControlsController(IContext context, LocalPlayerVoiceChatControlsView view, VoiceChatService voice)
        : base(context)
    {
        (_view, _voice) = (view, voice);
        view.Bind(Press, Mute);
        UIEnableMicrophoneTooltipView.ShowOver(view.MicrophoneButton, Variables);
        if (Context.Get<IKeysController>()?.VoiceChat is not { } keys)
            return;
        keys.PushToTalk.Started.Where(_ => !IsTyping).Subscribe(_ => Press(true)).AddTo(view);
        keys.PushToTalk.Cancelled.Subscribe(_ => Press(false)).AddTo(view);
        keys.Mute.Performed.Where(_ => !IsTyping).Subscribe(_ => Mute()).AddTo(view);
        keys.PushToTalk.Path.CombineLatest(keys.Mute.Path, (_, _) => Unit.Default)
            .Subscribe(_ => view.SetHotkeys(keys.PushToTalk.ToDisplayString(), keys.Mute.ToDisplayString()))
            .AddTo(view);
        keys.PushToTalk.Enable();
        keys.Mute.Enable();
        Disposable
            .Create(() =>
            {
                keys.PushToTalk.Disable();
                keys.Mute.Disable();
            })
            .AddTo(view);
    }

    bool IsTyping => World.Selection.Current?.Get<InputField>() != null;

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
        {
            Log.Info("#voice OnMicrophoneButtonPefrormed");
            _voice.ChangeMicrophoneState(!_voice.IsMicrophoneOpen);
        }
    }
}
