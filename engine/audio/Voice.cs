using System.Diagnostics;

namespace Mercavia.Engine;

/// <summary>One playing of a clip or stream. The world's thread sets its gain or ends it, the mixing thread does the rest.</summary>
/// <param name="form">Which of the clip's forms it plays.</param>
/// <param name="pace">How many times faster a clip is played than it was made.</param>
sealed class Voice(AudioClip? clip, int form, SampleStream? stream, bool loops, float gain, float pace = 1)
{
    /// <summary>Seconds in which a voice reaches another gain: at once would click.</summary>
    const float Ramp = .008f;

    readonly long _start = Stopwatch.GetTimestamp();

    /// <summary>What had to be worked out first joins in where it would be by now.</summary>
    readonly bool _late = clip != null && clip.Ready(form) == null;

    double _position = -1;
    float _gain = gain,
        _sample,
        _nextSample;
    volatile float _wanted = gain;
    volatile bool _stopped,
        _done;

    public float Gain
    {
        set => _wanted = value;
    }

    /// <summary>Nothing more will be heard of it.</summary>
    public bool Done => _done;

    public void Stop() => _stopped = true;

    /// <summary>Adds the next frames, left and right in turn.</summary>
    public void Mix(Span<float> into, int rate)
    {
        if (_done)
            return;
        float wanted = _stopped ? 0 : _wanted,
            step = 1 / (Ramp * rate);
        if (_stopped && _gain == 0)
        {
            _done = true;
            return;
        }
        if (stream != null)
            MixStream(into, rate, wanted, step);
        else if (clip!.Ready(form) is { } wave)
            MixWave(wave, into, rate, wanted, step);
        else if (_stopped)
            _done = true;
    }

    void MixWave(Wave wave, Span<float> into, int rate, float wanted, float step)
    {
        if (_position < 0)
        {
            _position = _late ? Stopwatch.GetElapsedTime(_start).TotalSeconds * wave.Rate * pace : 0;
            if (_late)
                _gain = 0;
            if (loops && wave.Frames > 0)
                _position %= wave.Frames;
        }
        var (samples, channels, frames) = (wave.Samples, wave.Channels, wave.Frames);
        double advance = (double)wave.Rate / rate * pace;
        for (int i = 0; i < into.Length; i += 2)
        {
            if (_position >= frames)
            {
                if (!loops || frames == 0)
                {
                    _done = true;
                    return;
                }
                _position -= frames;
            }
            int at = (int)_position;
            int next =
                at + 1 < frames ? at + 1
                : loops ? 0
                : at;
            float between = (float)(_position - at);
            _gain += Math.Clamp(wanted - _gain, -step, step);
            float scale = _gain / 32768;
            float left = samples[at * channels],
                right = samples[at * channels + channels - 1];
            into[i] += (left + (samples[next * channels] - left) * between) * scale;
            into[i + 1] += (right + (samples[next * channels + channels - 1] - right) * between) * scale;
            _position += advance;
        }
    }

    void MixStream(Span<float> into, int rate, float wanted, float step)
    {
        double advance = (double)stream!.Rate / rate;
        for (int i = 0; i < into.Length; i += 2)
        {
            for (_position += advance; _position >= 0; _position--)
                (_sample, _nextSample) = (_nextSample, stream.Next());
            _gain += Math.Clamp(wanted - _gain, -step, step);
            float sample = (_sample + (_nextSample - _sample) * (float)(_position + 1)) * _gain;
            into[i] += sample;
            into[i + 1] += sample;
        }
    }
}
