/*
 * Swaps one picture for another by a single dictionary lookup.
 */
using System.Diagnostics.CodeAnalysis;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Pictures that a board shows in place of others.</summary>
public interface IImageOverrideConfig
{
    bool TryGet(Sprite keyImg, [NotNullWhen(true)] out Sprite? newImg);
}

public sealed class ImageOverrideConfig : Asset, IImageOverrideConfig
{
    readonly Dictionary<Sprite, Sprite> _imagePairs = new();

    /// <summary>
    /// Replacements aren't chained: with A to B and B to C, A gives B.
    /// </summary>
    public bool TryGet(Sprite keyImg, [NotNullWhen(true)] out Sprite? newImg) => _imagePairs.TryGetValue(keyImg, out newImg);
}
