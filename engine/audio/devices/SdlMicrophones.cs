/*
 * Lists the recording devices and opens them as streams of floats that the caller polls. Each open
 * microphone holds one start of `SdlAudio` until its `Dispose`, while a listing holds one only as
 * long as it runs.
 */
using SDL;
using static SDL.SDL3;

namespace Mercavia.Engine;

/// <summary>The microphones that the system offers.</summary>
public sealed class SdlMicrophones : IMicrophones
{
    /// <summary>SDL counts who needs its sound, but not for several threads at once.</summary>
    static readonly Lock Gate = new();

    public IReadOnlyList<string> Names => Devices().Select(device => device.Name).ToArray();

    public unsafe IMicrophone? Open(string? name, int rate, int channels = 1)
    {
        // An unknown name finds the default tuple, whose id of 0 leads to null below. Of two
        // devices with the same name the first is taken.
        var device = name == null ? SDL_AUDIO_DEVICE_DEFAULT_RECORDING : Devices().FirstOrDefault(d => d.Name == name).Id;
        if (device == 0 || !SdlAudio.Start())
            return null;
        var spec = new SDL_AudioSpec
        {
            format = SDL_AUDIO_F32,
            channels = channels,
            freq = rate,
        };
        // With no callback, SDL gathers the samples until `Read` fetches them. The device starts
        // out paused, hence the resume below.
        var stream = SDL_OpenAudioDeviceStream(device, &spec, null, 0);
        if (stream == null)
        {
            SdlAudio.Stop();
            return null;
        }
        SDL_ResumeAudioStreamDevice(stream);
        return new Microphone(stream);
    }

    static List<(SDL_AudioDeviceID Id, string Name)> Devices()
    {
        using var gate = Gate.EnterScope();
        var found = new List<(SDL_AudioDeviceID, string)>();
        if (!SdlAudio.Start())
            return found;
        using (var devices = SDL_GetAudioRecordingDevices())
            for (int i = 0; i < devices?.Count; i++)
                found.Add((devices[i], SDL_GetAudioDeviceName(devices[i]) ?? $"{i + 1}"));
        string? usual = SDL_GetAudioDeviceName(SDL_AUDIO_DEVICE_DEFAULT_RECORDING);
        SdlAudio.Stop();
        // False sorts before true, which puts the usual device first; the others keep their order.
        return [.. found.OrderBy(device => device.Item2 != usual)];
    }

    sealed unsafe class Microphone(SDL_AudioStream* stream) : IMicrophone
    {
        SDL_AudioStream* _stream = stream;

        public int Read(Span<float> samples)
        {
            if (_stream == null)
                return 0;
            // SDL counts bytes and gives -1 on failure, which becomes 0 samples here.
            fixed (float* into = samples)
                return Math.Max(0, SDL_GetAudioStreamData(_stream, (nint)into, samples.Length * sizeof(float))) / sizeof(float);
        }

        public void Dispose()
        {
            if (_stream == null)
                return;
            SDL_DestroyAudioStream(_stream);
            // Marks it as closed: a second `Dispose` must not give back a start that somebody else
            // still needs.
            _stream = null;
            SdlAudio.Stop();
        }
    }
}
