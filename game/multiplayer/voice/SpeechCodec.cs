using Concentus;
using Concentus.Enums;

namespace Mercavia;

/// <summary>The form in which speech travels: pieces of a fiftieth of a second, one channel, some 60 bytes each.</summary>
public static class SpeechCodec
{
    /// <summary>Samples in a second.</summary>
    public const int Rate = 24000;

    /// <summary>Samples in a piece.</summary>
    public const int PieceLength = Rate / 50;

    /// <summary>Samples of the longest piece that others may send.</summary>
    public const int MaxLength = Rate * 3 / 25;

    const int Bitrate = 24000;

    // The managed codec is fast enough for a table of four, and the same on every machine.
    static SpeechCodec() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    public static IOpusEncoder CreateEncoder()
    {
        var encoder = OpusCodecFactory.CreateEncoder(Rate, 1, OpusApplication.OPUS_APPLICATION_VOIP);
        (encoder.Bitrate, encoder.Complexity) = (Bitrate, 5);
        return encoder;
    }

    public static IOpusDecoder CreateDecoder() => OpusCodecFactory.CreateDecoder(Rate, 1);
}
