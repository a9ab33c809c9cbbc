namespace Mercavia;

/// <summary>Tells speech from silence by its loudness, and doesn't take the pause between two words for its end.</summary>
public sealed class SpeechDetector
{
    /// <summary>Pieces of silence that still belong to what was said before.</summary>
    public const int Patience = 25;

    int _left;

    /// <summary>The amplitude from which on somebody speaks.</summary>
    public float Threshold { get; set; }

    /// <param name="amplitude">Of the next piece.</param>
    public bool Hear(float amplitude)
    {
        _left = amplitude > 0 && amplitude >= Threshold ? Patience : Math.Max(0, _left - 1);
        return _left > 0;
    }

    public void Reset() => _left = 0;
}
