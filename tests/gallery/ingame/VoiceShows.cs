using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>Players who talk while they play.</summary>
static class VoiceShows
{
    [Showcase("ingame-voice", At = [.35])]
    static void Talk(SceneObject root)
    {
        var panels = HudShows.Open(root).Panels;
        var own = LocalPlayerVoiceChatControlsView.AddTo(panels[0].Object);
        own.SetHotkeys("T", "M");
        own.SetMicrophoneButtonImage(isActive: true, canSpeak: true);
        own.SetSpeakerButtonImage(VoiceChatSpeakerMode.Team);
        foreach (int place in new[] { 1, 3 })
            RemotePlayerVoiceChatControlsView.AddTo(panels[place].Avatar).SetSpeakerButtonImage(isHeard: place == 1, canChange: true);
        var colors = new[] { PlayerColor.Blue, PlayerColor.Green };
        foreach (var (panel, color) in panels.Zip(colors))
        {
            var border = VoiceBorderAnimation.AddTo(panel.Object, panel.Avatar);
            border.SetColor(color.Glaze().Light);
            border.StartRoutine(Speak(border));
        }
    }

    static System.Collections.IEnumerator Speak(VoiceBorderAnimation border)
    {
        while (true)
        {
            border.SetAmplitude(.3f);
            yield return null;
        }
    }
}
