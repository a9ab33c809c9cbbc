using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A picture of a cell that turns grey with it: its tile, or what stands on it.</summary>
public sealed class CellRenderer : Component, IBlackAndWhiteView, IOrderableView
{
    /// <summary>How things look where the lights are out.</summary>
    public static readonly ColorEffect Dark = new()
    {
        Grey = 1,
        Multiply = new Vector4(.62f, .64f, .68f, 1),
        Add = new Vector4(.03f, .04f, .09f, 0),
    };

    public required SpriteRenderer Renderer { get; init; }

    public int Order { get; init; }

    public Sprite? Sprite
    {
        get => Renderer.Sprite;
        set
        {
            Renderer.Sprite = value;
            Renderer.CanWait = true;
        }
    }

    public void SetBlackAndWhite(bool isBlack) => Renderer.Effect = isBlack ? Dark : null;

    public void SetOrder(int order) => Renderer.Order = order;
}

/// <summary>Several pictures that lie over one another and turn grey together.</summary>
public sealed class CellObjectsRenderer : Component, IBlackAndWhiteView, IOrderableView
{
    /// <summary>The lowest first.</summary>
    public required IReadOnlyList<SpriteRenderer> Images { get; init; }

    public int Order { get; init; }

    public void SetBlackAndWhite(bool isBlack)
    {
        foreach (var image in Images)
            image.Effect = isBlack ? CellRenderer.Dark : null;
    }

    public void SetOrder(int order)
    {
        for (int i = 0; i < Images.Count; i++)
            Images[i].Order = order + i;
    }
}
