/*
 * Tests the voice chat from end to end: a VoiceTable sends real tones from player to player, and
 * its Listen tells who hears whom. The usual test changes one thing with Game.Do, inside the game
 * of the player concerned, and compares the new text with the expected one. "0<1" means that the
 * first player hears the second. Changes add up within a test, so the order of the steps matters.
 */
using Mercavia.Services;
using R3;

namespace Mercavia.Tests.Multiplayer;

public class VoiceTests
{
    [Fact]
    public void Players_hear_each_other_in_matches_only_and_never_whom_they_muted()
    {
        using var table = new VoiceTable(3);
        var ann = table.Players[0];
        Assert.Equal("0<1 0<2 1<0 1<2 2<0 2<1", table.Listen());
        // Muting works on the listener's side: "0<2" goes, while USER2 still hears ANN.
        ann.Game.Do(() => ann.Voice.ChangeMutedStateForNetPlayer("USER2", true));
        Assert.Equal("0<1 1<0 1<2 2<0 2<1", table.Listen());
        // Player "2" is heard and has a level; "3" is muted and shows 0 although he is speaking.
        Assert.Equal(
            (true, 0),
            (ann.Voice.GetLevel(ann.Room.RoomPlayersSettings.GetRoomPlayerInfo("2")!) > .1f, ann.Voice.GetLevel(new() { Id = "3" }))
        );

        table.End();
        Assert.Equal("", table.Listen());
        // The end of a match must also release the microphone, not just stop the sending.
        Assert.All(table.Players, player => Assert.Null(player.Microphones.Opened));
        table.Begin();
        // The muting outlasts the end of the match, so "0<2" is still missing.
        Assert.Equal("0<1 1<0 1<2 2<0 2<1", table.Listen());
        ann.Game.Do(() => ann.Voice.ChangeMutedStateForNetPlayer("USER2", false));
        // Without teams a switch takes ANN out of the talk in both directions, and a second one
        // brings her back.
        ann.Game.Do(ann.Voice.SwitchSpeakerMode);
        Assert.Equal("1<2 2<1", table.Listen());
        ann.Game.Do(ann.Voice.SwitchSpeakerMode);
        Assert.Equal("0<1 0<2 1<0 1<2 2<0 2<1", table.Listen());
    }

    /// <summary>
    /// The pairs are 0 with 1 and 2 with 3. ANN's switch to All changes nothing by itself; "0&lt;2"
    /// and "2&lt;0" appear when CAT has switched too, so both sides have to be open. BOB and the
    /// fourth player haven't switched and hear just their partners.
    /// </summary>
    [Fact]
    public void Partners_talk_among_themselves_until_one_talks_to_all()
    {
        using var table = new VoiceTable(4, inTeams: true);
        Assert.Equal("0<1 1<0 2<3 3<2", table.Listen());
        var (ann, cat) = (table.Players[0], table.Players[2]);
        ann.Game.Do(ann.Voice.SwitchSpeakerMode);
        Assert.Equal(VoiceChatSpeakerMode.All, ann.Voice.SpeakerMode.CurrentValue);
        Assert.Equal("0<1 1<0 2<3 3<2", table.Listen());
        cat.Game.Do(cat.Voice.SwitchSpeakerMode);
        Assert.Equal("0<1 0<2 1<0 2<0 2<3 3<2", table.Listen());
    }

    [Fact]
    public void Only_speech_is_sent_and_only_when_its_player_wants()
    {
        using var table = new VoiceTable(2);
        var ann = table.Players[0];
        string Listen(Action change)
        {
            ann.Game.Do(change);
            return table.Listen();
        }
        // Too quiet to count as speech, so BOB no longer hears ANN.
        Assert.Equal("0<1", Listen(() => ann.Microphones.Loudness = .001f));
        // 40 dB multiplies the amplitude by 100, from .001 to .1, so the gain must be applied
        // before speech is detected.
        Assert.Equal("0<1 1<0", Listen(() => ann.Voice.SetGain(new Decibell(40))));
        // In this mode loudness no longer matters: ANN is silent until her microphone is switched
        // on.
        Assert.Equal("0<1", Listen(() => ann.Voice.SetMode(VoiceChatMode.PushToTalk)));
        Assert.Equal("0<1 1<0", Listen(() => ann.Voice.ChangeMicrophoneState(true)));
        Assert.Equal("0<1", Listen(() => ann.Voice.ChangeMicrophoneState(false)));
        Assert.Equal("0<1", Listen(() => ann.Voice.SetNoMicrophone(true)));
        Assert.Null(ann.Microphones.Opened);
        // Switching the chat off ends listening as well, unlike going without a microphone.
        Assert.Equal("", Listen(() => ann.Voice.SetEnabled(false)));
    }

    [Fact]
    public void A_machine_without_a_microphone_listens_until_one_is_plugged_in()
    {
        using var table = new VoiceTable(2);
        var ann = table.Players[0];
        // Changes the list of devices and reports it, then gives the selected name and who is
        // heard; with no device the name is empty.
        string Plug(params string[] names)
        {
            ann.Microphones.Names = names;
            ann.Game.Do(ann.Game.World.Audio.ChangeDevices);
            return ann.Voice.SelectedMicrophone.CurrentValue + ": " + table.Listen();
        }
        Assert.Equal("Camera: 0<1 1<0", Plug("Camera"));
        Assert.Equal(": 0<1", Plug());
        Assert.False(ann.Voice.CanSpeak);
        // After a time without devices the first in the list is taken, not the Camera used before.
        Assert.Equal("Headset: 0<1 1<0", Plug("Headset", "Camera"));
        ann.Microphones.AreRefused = true;
        Assert.Equal("Camera: 0<1", Plug("Camera"));
        // A refused device still counts as one to speak with; it just isn't open. When access is
        // allowed again, the test switches the microphone on to get it opened.
        Assert.Equal((true, false), (ann.Voice.CanSpeak, ann.Voice.IsMicrophoneOpen));
        ann.Microphones.AreRefused = false;
        ann.Game.Do(() => ann.Voice.ChangeMicrophoneState(true));
        Assert.Equal("0<1 1<0", table.Listen());
    }

    [Fact]
    public void Who_may_use_no_microphone_is_told_so_and_stays_without_one()
    {
        using var table = new VoiceTable(2);
        var ann = table.Players[0];
        var windows = new UIManager<LogicAtomWindowLobby>(ann.Game.World);
        // Registered before the microphone is asked for, so that the refusal can be handled with a
        // window and a permission check.
        ann.Game.Context.Add<IUIManager<LogicAtomWindowLobby>>(() => windows);
        ann.Game.Context.Add<IPermissionsChecker>(() => new DesktopPermissions(ann.Game.World));
        ann.Game.Do(() => ann.Voice.SetNoMicrophone(true));
        ann.Microphones.AreRefused = true;
        bool isSwitchRight = false;
        using var following = ann.Voice.WithoutMicrophone.Subscribe(value => isSwitchRight = value);
        // Subscribing delivers the current value at once, which is true here. Clearing the flag
        // makes sure that the next true comes from the refusal, so that a switch on the screen is
        // set back.
        isSwitchRight = false;
        ann.Game.Do(() => ann.Voice.SetNoMicrophone(false));
        Assert.True(isSwitchRight);
        ann.Microphones.AreRefused = false;
        ann.Game.Do(() => ann.Voice.SetNoMicrophone(false));
        Assert.Equal("0<1 1<0", table.Listen());
    }

    [Fact]
    public void Settings_outlive_the_program_until_they_are_reset()
    {
        using var table = new VoiceTable(1);
        var ann = table.Players[0];
        string Tell(VoiceChatService voice) =>
            $"{voice.Enabled} {voice.Mode} {voice.WithoutMicrophone} {voice.UIDisabled} {voice.SelectedMicrophone} "
            + $"{voice.Volume} {voice.Gain} {voice.Sensitivity}";
        // Plays a new start of the program: new Variables and a second service in the same
        // context, so the values must come from what was stored and not from the first service's
        // memory.
        string Restart()
        {
            string told = "";
            ann.Game.Do(() =>
            {
                ann.Game.Context.AddSingle(() => new Variables(ann.Game.Context));
                using var voice = new VoiceChatService(
                    ann.Game.Context,
                    ann.Voice.Definition,
                    new PhotonVoiceChatSubService(ann.Game.Context, ann.Client)
                );
                told = Tell(voice);
            });
            return told;
        }
        ann.Game.Do(() =>
        {
            // Each value differs from the one expected after the reset, so a setting that isn't
            // stored or isn't reset shows up. VoiceActivity was set by the table.
            ann.Voice.SetEnabled(false);
            ann.Voice.SetNoMicrophone(true);
            ann.Voice.SetUiDisabled(true);
            ann.Voice.SetDevice("Camera");
            ann.Voice.SetVolume(new Decibell(3));
            ann.Voice.SetGain(new Decibell(-4));
            ann.Voice.SetSensitivity(new Decibell(-20));
        });
        Assert.Equal("False VoiceActivity True True Camera 3 db -4 db -20 db", Restart());
        ann.Game.Do(ann.Voice.ResetVoiceChatSettings);
        Assert.Equal("True PushToTalk False False Headset -6 db 0 db -50 db", Restart());
    }

    /// <summary>
    /// ANN returns either into the running voice chat or with a new End and Begin; both must
    /// restore sound in both directions.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_comes_back_hears_and_is_heard(bool inNewMatch)
    {
        using var table = new VoiceTable(2);
        var ann = table.Players[0];
        Assert.Equal("0<1 1<0", table.Listen());
        ann.Client.Cut();
        Assert.Equal("", table.Listen());
        Assert.Equal(0, ann.Voice.GetLevel(ann.Room.RoomPlayersSettings.GetRoomPlayerInfo("1")!));
        ann.Game.Do(() => ann.Client.ReconnectAndRejoin());
        // Ten frames give the client time to get back into the room before the seats are set anew.
        table.Step(10);
        table.Sit();
        if (inNewMatch)
            ann.Game.Do(() =>
            {
                ann.Voice.End(ann.Room);
                ann.Voice.Begin(ann.Room);
            });
        Assert.Equal("0<1 1<0", table.Listen());
    }

    [Fact]
    public void Nobody_speaks_in_anothers_name_or_spoils_the_match_with_noise()
    {
        using var table = new VoiceTable(2);
        using var cheat = table.Enter("CHEAT");
        // Announces a speaker, then sends 200 pieces at two per frame. The answer tells whether
        // ANN lately heard something louder than .5, and how many complaints her log holds so far,
        // so the number grows from call to call.
        string Say(string announcement, Func<byte[]> piece)
        {
            cheat.SendEvent((byte)MessageCode.CreatePhotonVoiceView, announcement, EventReceivers.Others);
            table.Step(2);
            for (int i = 0; i < 200; i++)
            {
                cheat.SendVoice(0, piece());
                table.Step(i % 2);
            }
            var ann = table.Players[0];
            return $"{ann.Heard.TakeLast(4800).Any(sample => MathF.Abs(sample) > .5f)} {ann.Game.Lines.Count(line => line.Contains("isn't his"))}";
        }
        // With BOB silent, a loud sample can come only from the intruder.
        table.Players[1].Microphones.Loudness = 0;
        var encoder = SpeechCodec.CreateEncoder();
        // A square wave: 20 samples at -.9, then 20 at .9, well above the limit of .5.
        float[] shout = [.. Enumerable.Range(0, SpeechCodec.PieceLength).Select(i => i / 20 % 2 * 1.8f - .9f)];
        byte[] Shout()
        {
            byte[] packet = new byte[1000];
            return packet[..encoder.Encode(shout, shout.Length, packet, packet.Length)];
        }
        // A name that belongs to another and an unreadable announcement are both refused, and each
        // adds one line to the log.
        Assert.Equal("False 1", Say("""{"speakerID":1001,"playerID":"USER1"}""", Shout));
        Assert.Equal("False 2", Say("{", Shout));
        string own = """{"speakerID":3001,"playerID":"CHEAT"}""";
        // Without a seat nobody could mute him.
        Assert.Equal("False 2", Say(own, Shout));
        // Now ANN has a seat for the third member, so his voice, announced under his own name, is
        // let through without a complaint.
        table.Players[0].Room.RoomPlayersSettings.SetPlayerProperties(2, new RoomPlayerInfo { Id = "3" });
        Assert.Equal("True 2", Say(own, Shout));

        // A fixed seed makes the noise the same in each run. Five rounds send 1000 packets of 1 to
        // 199 bytes.
        var random = new Random(1);
        byte[] Noise()
        {
            byte[] noise = new byte[random.Next(1, 200)];
            random.NextBytes(noise);
            return noise;
        }
        for (int i = 0; i < 5; i++)
            Say("", Noise);
        Assert.DoesNotContain(table.Players[0].Game.Lines, line => line.Contains("Exception"));
        table.Players[1].Microphones.Loudness = .3f;
        // After all the noise the two players must still hear each other as before.
        Assert.Equal("0<1 1<0", table.Listen());
    }
}
