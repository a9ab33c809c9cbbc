/*
 * Holds interleaved 16-bit samples and carries them between floats, memory and disk. `From` rounds
 * floats into samples, `Save` puts them behind a fixed header of 44 bytes, and `Read` accepts only
 * that layout, so the two must change together. An instance keeps the very array it is given, so
 * whoever writes into `Samples` changes the sound.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Mercavia.Engine;

/// <summary>Samples of 16 bits, those of several channels in turn.</summary>
sealed class Wave(short[] samples, int rate, int channels)
{
    const int HeaderSize = 44;

    public short[] Samples { get; } = samples;

    public int Rate { get; } = rate;

    public int Channels { get; } = channels;

    public int Frames => Samples.Length / Channels;

    public float Length => Frames / (float)Rate;

    public static Wave From(ReadOnlySpan<float> samples, int rate, int channels)
    {
        // Leaves out an unfinished frame at the end: 7 floats in 2 channels give 7 / 2 * 2 = 6
        // samples.
        var rounded = new short[samples.Length / channels * channels];
        // 1 becomes 32767 and -1 becomes -32767; anything louder stops at the limits, where a bare
        // cast could turn it into a loud crack.
        for (int i = 0; i < rounded.Length; i++)
            rounded[i] = (short)Math.Clamp(MathF.Round(samples[i] * short.MaxValue), short.MinValue, short.MaxValue);
        return new Wave(rounded, rate, channels);
    }

    /// <summary>A WAV file as <see cref="Save"/> writes it; null for any other.</summary>
    public static Wave? Read(string file)
    {
        using var stream = File.OpenRead(file);
        Span<byte> header = stackalloc byte[HeaderSize];
        // The size at byte 40 must match the rest of the file exactly, so a file cut short, or one
        // with further chunks after its samples, gives null.
        if (
            stream.ReadAtLeast(header, HeaderSize, throwOnEndOfStream: false) < HeaderSize
            || !header[..4].SequenceEqual("RIFF"u8)
            || !header[36..40].SequenceEqual("data"u8)
            || BinaryPrimitives.ReadInt32LittleEndian(header[40..]) != stream.Length - HeaderSize
        )
            return null;
        int channels = BinaryPrimitives.ReadInt16LittleEndian(header[22..]),
            rate = BinaryPrimitives.ReadInt32LittleEndian(header[24..]);
        if (channels is not (1 or 2) || rate <= 0)
            return null;
        // Straight to where they stay: a copy of all music would wait long for the collector.
        var samples = new short[(stream.Length - HeaderSize) / sizeof(short)];
        stream.ReadExactly(MemoryMarshal.AsBytes(samples.AsSpan()));
        return new Wave(samples, rate, channels);
    }

    /// <summary>Writes a WAV file, whole or not at all.</summary>
    public void Save(string file)
    {
        Span<byte> header = stackalloc byte[HeaderSize];
        var data = MemoryMarshal.AsBytes(Samples.AsSpan());
        "RIFF"u8.CopyTo(header);
        // RIFF counts what follows this number, so the first 8 bytes are left out.
        BinaryPrimitives.WriteInt32LittleEndian(header[4..], data.Length + HeaderSize - 8);
        "WAVEfmt "u8.CopyTo(header[8..]);
        BinaryPrimitives.WriteInt32LittleEndian(header[16..], 16);
        BinaryPrimitives.WriteInt16LittleEndian(header[20..], 1);
        BinaryPrimitives.WriteInt16LittleEndian(header[22..], (short)Channels);
        BinaryPrimitives.WriteInt32LittleEndian(header[24..], Rate);
        // Bytes in a second: 32000 * 2 * 2 = 128000 for stereo at 32000.
        BinaryPrimitives.WriteInt32LittleEndian(header[28..], Rate * Channels * 2);
        BinaryPrimitives.WriteInt16LittleEndian(header[32..], (short)(Channels * 2));
        BinaryPrimitives.WriteInt16LittleEndian(header[34..], 16);
        "data"u8.CopyTo(header[36..]);
        BinaryPrimitives.WriteInt32LittleEndian(header[40..], data.Length);
        string fresh = file + ".new";
        using (var stream = File.Create(fresh))
        {
            stream.Write(header);
            stream.Write(data);
        }
        // Moved only once the stream is closed and complete; a write that fails halfway leaves the
        // earlier file as it was.
        File.Move(fresh, file, overwrite: true);
    }
}
