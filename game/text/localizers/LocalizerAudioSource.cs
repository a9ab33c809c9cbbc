using Mercavia.Engine;

namespace Mercavia;

/// <summary>Plays what can be said differently by language: the text of the key is the path of the sound.</summary>
public sealed class LocalizerAudioSource : Localizer
{
    public AssetLoader AssetsLoader { get; set; } = new AssetLoaderResources();

    protected override void UpdateValue(string? value)
    {
        var source = Get<AudioSource>()!;
        bool wasPlaying = source.Playing;
        source.Stop();
        source.Clip = AssetsLoader.Load<AudioClip>(value ?? "");
        if (wasPlaying)
            source.Play();
    }
}
