using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Grounds of the rows in which a city's levels are listed.</summary>
public interface IPurchaseableCellRowsColorsConfig
{
    SKColor DarkRowColor { get; }

    /// <summary>The levels below the one that the city has.</summary>
    SKColor GreenRowColor { get; }

    SKColor LightRowColor { get; }
}

public sealed class PurchaseableCellRowsColorsConfig : Asset, IPurchaseableCellRowsColorsConfig
{
    public SKColor GreenRowColor { get; private set; }

    public SKColor DarkRowColor { get; private set; }

    public SKColor LightRowColor { get; private set; }
}
