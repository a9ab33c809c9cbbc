using Concentus;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Plays the voice of one other player.</summary>
public sealed class VoiceSpeaker : Component
{
    /// <summary>Seconds after his last word in which he still counts as speaking.</summary>
    const float Pause = .1f;

    readonly IOpusDecoder _decoder = SpeechCodec.CreateDecoder();
    readonly SampleStream _stream = new(SpeechCodec.Rate);
    readonly float[] _samples = new float[SpeechCodec.MaxLength];
    float _level;
    double _heardAt;

    /// <summary>How loud he is just now, from 0 to 1.</summary>
    public float Level => World.Clock.RealTime - _heardAt < Pause ? _level : 0;

    /// <param name="group">The mixer's channel for voices.</param>
    public void Open(AudioGroup? group)
    {
        var source = Object.Add<AudioSource>();
        (source.Stream, source.Group) = (_stream, group);
        source.Play();
    }

    /// <summary>Plays a piece of speech as it came. What isn't speech is passed over.</summary>
    public void Hear(byte[] piece)
    {
        int count;
        try
        {
            count = _decoder.Decode(piece, _samples, _samples.Length, decode_fec: false);
        }
        catch (OpusException)
        {
            return;
        }
        var samples = _samples.AsSpan(0, count);
        float sum = 0;
        foreach (float sample in samples)
            sum += sample * sample;
        (_level, _heardAt) = (MathF.Sqrt(sum / Math.Max(1, count)), World.Clock.RealTime);
        _stream.Write(samples);
    }
}
