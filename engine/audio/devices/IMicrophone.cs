namespace Mercavia.Engine;

/// <summary>An open microphone, to be read once in a while and disposed when nobody listens any more.</summary>
public interface IMicrophone : IDisposable
{
    /// <summary>Takes what was recorded since the last time, as much as fits, and tells how many samples that is.</summary>
    int Read(Span<float> samples);
}

/// <summary>The microphones of a machine. A test or a program without devices puts its own in their place.</summary>
public interface IMicrophones
{
    /// <summary>Names of the devices that are there now, the machine's usual one first, to be shown and to be opened by.</summary>
    IReadOnlyList<string> Names { get; }

    /// <summary>Opens a microphone, or the machine's usual one; null when it can't be had.</summary>
    /// <param name="rate">Samples in a second.</param>
    IMicrophone? Open(string? name, int rate, int channels = 1);
}
