using Mercavia.Engine;

namespace Mercavia;

/// <summary>On the face of another player: whether he is heard. A press mutes him, or lets him speak again.</summary>
public sealed class RemotePlayerVoiceChatControlsView : Component
{
    const float Size = 44,
        Target = 64;

    TileButton _speakerButton = null!;
    bool? _isHeard;

    public static RemotePlayerVoiceChatControlsView AddTo(Component avatar)
    {
        var view = avatar.Object.AddRect("Voice").Add<RemotePlayerVoiceChatControlsView>();
        view.Rect.At(1, 1, 12, 10, Size, Size);
        view._speakerButton = Kit.IconButton(view.Object, Glaze.Night, Symbol.SpeakerHighFill, Size).Fill();
        var target = view._speakerButton.Object.AddRect("Target");
        target.Rect.At(.5f, .5f, 0, 0, Target, Target);
        target.Add<HitArea>();
        return view;
    }

    public void Bind(Action toggle) => _speakerButton.ClearBind(toggle);

    /// <param name="canChange">False while nobody at all is heard.</param>
    public void SetSpeakerButtonImage(bool isHeard, bool canChange)
    {
        _speakerButton.Interactable = canChange;
        if (_isHeard == isHeard)
            return;
        _isHeard = isHeard;
        _speakerButton.Icon.Picture = isHeard ? Symbol.SpeakerHighFill : Symbol.SpeakerSlashFill;
        _speakerButton.Glaze = isHeard ? Glaze.Night : Glaze.Coral;
    }
}
