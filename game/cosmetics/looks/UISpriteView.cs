using Mercavia.Engine;

namespace Mercavia;

/// <summary>A place on a screen that shows one picture.</summary>
public interface IUISpriteView
{
    /// <param name="sprite">Null shows nothing.</param>
    void SetSprite(Sprite? sprite);
}

public sealed class UISpriteView : Component, IUISpriteView
{
    public required Image Image { get; init; }

    public void SetSprite(Sprite? sprite) => Image.Sprite = sprite;
}
