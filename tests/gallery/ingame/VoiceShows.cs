/*
 * Shows the controls of voice chat on a hud, and offers a voice service to other scenes. Talk sets
 * the state of the views directly and needs no service. AddTo registers a game loop, keys and a
 * voice service over rooms in memory, with microphones that give a tone; the ticks of the loop
 * move the microphones' clock.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests;

namespace Mercavia.Gallery;

/// <summary>Players who talk while they play.</summary>
static class VoiceShows
{
    [Showcase("ingame-voice", At = [.35])]
    static void Talk(SceneObject root)
    {
        var hud = HudShows.Open(root);
        hud.ClaimVictory.Show(isShown: true, isReady: false);
        hud.ClaimVictory.SetTimerText(TimeSpan.FromSeconds(112));
        var panels = hud.Panels;
        var own = LocalPlayerVoiceChatControlsView.AddTo(panels[0].Object);
        own.SetHotkeys("T", "M");
        UIEnableMicrophoneTooltipView.StartShowingTooltip(own.MicrophoneButton, static () => { });
        own.SetMicrophoneButtonImage(VoiceChatMode.PushToTalk, isOpen: false, canSpeak: true);
        own.SetSpeakerButtonImage(VoiceChatSpeakerMode.Team);
        // Place 1 is heard and place 3 isn't, so both states of the speaker button are in the
        // picture.
        foreach (int place in new[] { 1, 3 })
            RemotePlayerVoiceChatControlsView.AddTo(panels[place].Avatar).SetSpeakerButtonImage(isHeard: place == 1, canChange: true);
        var colors = new[] { PlayerColor.Blue, PlayerColor.Green };
        // Zip ends with the two colors, so just the first two panels get a border.
        foreach (var (panel, color) in panels.Zip(colors))
        {
            var border = VoiceBorderAnimation.AddTo(panel.Object, panel.Avatar);
            border.SetColor(color.Glaze().Light);
            border.StartRoutine(Speak(border));
        }
    }

    /// <summary>Lets somebody hum into the microphone.</summary>
    public static void AddTo(IContext context)
    {
        var world = context.World;
        var loop = new SceneObject(world, "GameLoop").Add<GameLoop>();
        var microphones = new ToneMicrophones(440) { Loudness = .05f };
        world.Audio.Microphones = microphones;
        // The microphones' clock moves by the seconds of each tick. The handler is added before
        // Run, so that no tick is missed.
        loop.Tick += (_, seconds) => microphones.Now += seconds;
        loop.Run();
        // The factory hands out the loop made above, so its users share the clock that drives the
        // microphones.
        context.Add<IGameLoop>(() => loop);
        context.AddSingle<IKeysController>(() => new KeysController(world));
        var transport = new PhotonVoiceChatSubService(context, new InMemoryRooms().CreateClient("MARINA"));
        var defs = JsonParser.Deserialize<VoiceChatDefinition>(
            """
            {
              "gain": { "minDb": -20, "maxDb": 20 },
              "sensitivity": { "minDb": -80, "maxDb": 0 },
              "volume": { "minDb": -40, "maxDb": 10 },
              "platforms": ["Steam_windows", "Steam_mac"]
            }
            """
        )!;
        // Made at once and handed out by the factory below, so those who ask share one service.
        // The loop and the keys are in the context before its constructor gets it.
        var voice = new VoiceChatService(context, defs, transport);
        context.Add(() => voice);
    }

    /// <summary>
    /// Runs until its owner stops stepping it. The yield gives control back after each step;
    /// without it the first step would never return.
    /// </summary>
    static System.Collections.IEnumerator Speak(VoiceBorderAnimation border)
    {
        while (true)
        {
            border.SetAmplitude(.3f);
            yield return null;
        }
    }
}
