using Mercavia.Engine;

namespace Mercavia;

/// <summary>The player's microphone. While it is open it measures how loud he is, and hands on what is speech.</summary>
public sealed class PhotonMicrophone(World world) : IDisposable
{
    /// <summary>Pieces from before the first loud one that belong to the word all the same.</summary>
    const int Lead = 2;

    readonly SpeechDetector _detector = new();
    readonly float[] _piece = new float[SpeechCodec.PieceLength];
    readonly Queue<float[]> _before = new();
    IMicrophone? _device;
    int _filled;
    float _gain = 1;

    /// <summary>Samples of a piece of speech, louder or softer as the player wants it.</summary>
    public event Action<ReadOnlyMemory<float>>? Spoken;

    /// <summary>How loud it is just now, from 0 to 1: what <see cref="UpdateSensitivity"/> is compared with.</summary>
    public float Amplitude { get; private set; }

    public bool IsRecording => _device != null;

    public bool IsSpeaking { get; private set; }

    /// <summary>Opens a device, in place of the present one.</summary>
    /// <returns>False when it can't be had: taken away, in use, or kept back by the system.</returns>
    public bool StartRecording(string name)
    {
        StopRecording();
        world.Log.Info($"#voice microphone set device: {name}");
        _device = world.Audio.Microphones.Open(name, SpeechCodec.Rate);
        if (_device == null)
            world.Log.Warning($"#voice the microphone \"{name}\" can't be opened");
        else
            world.Log.Info("#voice microphone recording: True");
        return IsRecording;
    }

    public void StopRecording()
    {
        if (_device != null)
            world.Log.Info("#voice microphone recording: False");
        _device?.Dispose();
        _device = null;
        (_filled, Amplitude, IsSpeaking) = (0, 0, false);
        _detector.Reset();
        _before.Clear();
    }

    public void UpdateGain(float factor)
    {
        world.Log.Info($"#voice microphone gain updated: {factor} ({Decibell.FromAmplitude(factor)})");
        _gain = factor;
    }

    /// <param name="amplitude">What is softer isn't speech.</param>
    public void UpdateSensitivity(float amplitude)
    {
        world.Log.Info($"#voice microphone sensivity updated: {amplitude}");
        _detector.Threshold = amplitude;
    }

    /// <summary>Takes what was recorded since the last frame.</summary>
    public void Update()
    {
        while (_device?.Read(_piece.AsSpan(_filled)) is > 0 and var count)
        {
            _filled += count;
            if (_filled < _piece.Length)
                continue;
            _filled = 0;
            Take();
        }
    }

    void Take()
    {
        float sum = 0;
        foreach (ref float sample in _piece.AsSpan())
        {
            sample = Math.Clamp(sample * _gain, -1, 1);
            sum += sample * sample;
        }
        Amplitude = MathF.Sqrt(sum / _piece.Length);
        IsSpeaking = _detector.Hear(Amplitude);
        if (IsSpeaking)
        {
            while (_before.TryDequeue(out float[]? earlier))
                Spoken?.Invoke(earlier);
            Spoken?.Invoke(_piece);
            return;
        }
        if (_before.Count == Lead)
            _before.Dequeue();
        _before.Enqueue([.. _piece]);
    }

    public void Dispose() => StopRecording();
}
