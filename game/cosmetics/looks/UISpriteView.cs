using Mercavia.Engine;

namespace Mercavia;

/// <summary>A place on a screen that shows one picture.</summary>
public interface IUISpriteView
{
    /// <param name="sprite">Null shows nothing.</param>
    void SetSprite(Sprite? sprite);
}

/// <summary>Sits beside an <see cref="Art"/>.</summary>
public sealed class UISpriteView : Component, IUISpriteView
{
    public void SetSprite(Sprite? sprite) => Get<Art>()!.Picture = sprite;
}
