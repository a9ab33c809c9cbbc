namespace Mercavia;

/// <summary>When the microphone opens.</summary>
public enum VoiceChatMode
{
    VoiceActivity = 0,
    PushToTalk = 1,
}
