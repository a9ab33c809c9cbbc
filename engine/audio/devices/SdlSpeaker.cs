/*
 * Plays an `Audio` through a stream of SDL. `Open` gives SDL a handle to the audio together with
 * `Feed`, which SDL calls whenever it wants samples and which has them mixed block by block. The
 * stream, the handle and the start of `SdlAudio` live equally long, and `Dispose` ends them in
 * that order.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Mercavia.Engine;

/// <summary>Sends a world's sound to the machine's usual device, which asks for it on a thread of its own.</summary>
sealed unsafe class SdlSpeaker : IDisposable
{
    readonly SDL_AudioStream* _stream;
    readonly GCHandle _audio;

    SdlSpeaker(SDL_AudioStream* stream, GCHandle audio)
    {
        _stream = stream;
        _audio = audio;
    }

    /// <summary>Null on a machine without sound, which is no fault.</summary>
    public static SdlSpeaker? Open(Audio audio, Log log)
    {
        if (!SdlAudio.Start())
        {
            log.Info($"No sound: {SDL_GetError()}");
            return null;
        }
        // Native code can't hold a managed reference. The handle keeps the audio alive and lets
        // `Feed` find it again.
        var handle = GCHandle.Alloc(audio);
        var spec = new SDL_AudioSpec
        {
            format = SDL_AUDIO_F32,
            channels = 2,
            freq = Audio.Rate,
        };
        var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, &Feed, GCHandle.ToIntPtr(handle));
        if (stream == null)
        {
            log.Info($"No sound: {SDL_GetError()}");
            handle.Free();
            SdlAudio.Stop();
            return null;
        }
        SDL_ResumeAudioStreamDevice(stream);
        return new SdlSpeaker(stream, handle);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Feed(nint audio, SDL_AudioStream* stream, int needed, int total)
    {
        const int Block = 1024;
        float* samples = stackalloc float[Block];
        for (int left = needed / sizeof(float); left > 0; left -= Block)
        {
            // Rounded up to an even number, so that left and right stay paired: 5 become 6, and
            // 1500 are sent as 1024 and 476.
            int count = Math.Min(left + 1 & ~1, Block);
            ((Audio)GCHandle.FromIntPtr(audio).Target!).Mix(new Span<float>(samples, count));
            SDL_PutAudioStreamData(stream, (nint)samples, count * sizeof(float));
        }
    }

    public void Dispose()
    {
        // Must come before the handle is freed, since `Feed` looks the audio up through it.
        SDL_DestroyAudioStream(_stream);
        _audio.Free();
        SdlAudio.Stop();
    }
}
