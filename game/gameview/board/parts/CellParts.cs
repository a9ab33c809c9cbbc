using System.Numerics;

namespace Mercavia;

/// <summary>A part of a cell that has a place in the drawing order.</summary>
public interface IOrderableView
{
    /// <summary>Its own place above the order of its cell.</summary>
    int Order { get; }

    /// <summary>It floats over the board, where arrows, bubbles and dice come before all that belongs to cells.</summary>
    bool HasSeparateLayer => false;

    /// <param name="order">Its place among everything on the board.</param>
    void SetOrder(int order);
}

/// <summary>A part that turns grey when the lights go out.</summary>
public interface IBlackAndWhiteView
{
    void SetBlackAndWhite(bool isBlack);
}

/// <summary>A part that has to know when its cell is scaled; cells of the mirrored sides are, by -1.</summary>
public interface IScaleableView
{
    void Scale(Vector3 scale);
}

/// <summary>Something that happens once when it is told to.</summary>
public interface IPlayableView
{
    void Play();
}

/// <summary>Something that can be shown and hidden.</summary>
public interface IElementView
{
    void SetVisible(bool isVisible);
}
