/*
 * Connects a player's panel to voice chat. InitializeVoiceChat adds the speaking border, then
 * picks one update action: that of the local controls for this client's player, or the one from
 * FollowRemotePlayer for another. Each game tick runs that action and feeds the border a level,
 * until the view is disposed of.
 */
using Mercavia.Engine;
using R3;

namespace Mercavia;

public sealed partial class PlayerPanelController
{
    /// <summary>
    /// Stays null for bots, remote players and unavailable voice chat, so ListenToKeys does nothing
    /// for them. InitializeVoiceChat has to run first.
    /// </summary>
    LocalPlayerVoiceChatControlsController? _voiceControls;

    /// <summary>Lets this client's player talk by keys, too, if the panel is his. Others may show him at the same time.</summary>
    public void ListenToKeys() => _voiceControls?.ListenToKeys();

    /// <summary>Shows that the player speaks, and lets this client's player choose whom he hears and who hears him.</summary>
    void InitializeVoiceChat()
    {
        if (VoiceChatService is not { IsAvailable: true } voice || Player.IsBot)
            return;
        Log.Info(
            $"#voice create {(Player.NetPlayer.IsMine ? "local" : "remote")} player voice level: {Player.NetPlayer.RoomInfo?.RTMultiplayerUserID}"
        );
        var border = VoiceBorderAnimation.AddTo(View.Object, View.Avatar);
        border.SetColor(Player.Color.Glaze().Light);
        if (Player.NetPlayer.IsMine)
            _voiceControls = new(Context, LocalPlayerVoiceChatControlsView.AddTo(View.Object), voice);
        var update = _voiceControls == null ? FollowRemotePlayer(voice) : _voiceControls.Update;

        // A named function, so that the same handler can be taken off Tick once the view goes;
        // otherwise the loop would keep calling into it.
        void OnTick(object? sender, double seconds)
        {
            var seat = Player.NetPlayer.RoomInfo;
            update(
                voice is { HasCompany: true, Enabled.CurrentValue: true, UIDisabled.CurrentValue: false }
                    && (Player.NetPlayer.IsMine || voice.FindUser(seat) != null)
            );
            // Without a seat the level is 0, which lets a lit border fade.
            border.SetAmplitude(seat == null ? 0 : voice.GetLevel(seat));
        }
        GameLoop.Tick += OnTick;
        Disposable.Create(() => GameLoop.Tick -= OnTick).AddTo(View);
    }

    Action<bool> FollowRemotePlayer(VoiceChatService voice)
    {
        var view = RemotePlayerVoiceChatControlsView.AddTo(View.Avatar);
        // False also when the player has no voice user.
        bool IsMuted() => voice.FindUser(Player.NetPlayer.RoomInfo) is { } user && voice.IsNetPlayerMutedByBlockList(user);
        view.Bind(() =>
        {
            if (voice.FindUser(Player.NetPlayer.RoomInfo) is { } user)
                voice.ChangeMutedStateForNetPlayer(user, !IsMuted());
        });
        return isShown =>
        {
            view.Object.Active = isShown;
            bool hearsAnybody = voice.SpeakerMode.CurrentValue != VoiceChatSpeakerMode.Disabled;
            // With speakers disabled, even an unmuted player gets the crossed-out icon, and his
            // button is locked.
            view.SetSpeakerButtonImage(hearsAnybody && !IsMuted(), hearsAnybody);
        };
    }
}
