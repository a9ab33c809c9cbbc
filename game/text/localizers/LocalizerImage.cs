using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows a picture that can differ by language: the text of the key is its path.</summary>
public sealed class LocalizerImage : Localizer
{
    public AssetLoader AssetsLoader { get; set; } = new AssetLoaderResources();

    protected override void UpdateValue(string? value)
    {
        if (AssetsLoader.Load<Sprite>(value ?? "") is { } sprite)
            Get<Image>()!.Sprite = sprite;
        else
            World.Log.Error($"Failed to load asset \"{value}\" for {Object.Name}");
    }
}
