/*
 * Maps each window that shows or sells cells to the name of its template, wrapped in a record.
 * Readers go through the interface, which has getters only, and the class supplies a name for each
 * entry from the start, so none is null by default. The names are plain strings that nothing here
 * checks against the templates.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <param name="PrefabName">Name of a window's template.</param>
public sealed record WindowViewConfigData(string PrefabName);

/// <summary>The templates of the windows that show and sell cells, which a board can have in its own style.</summary>
public interface IWindowViewsConfig
{
    WindowViewConfigData WindowBuyCityWindowData { get; }

    WindowViewConfigData WindowBuyoutWindowData { get; }

    WindowViewConfigData WindowBuyHotelWindowData { get; }

    WindowViewConfigData WindowBuyResortWindowData { get; }

    WindowViewConfigData WindowSpecialCellInfoWindowData { get; }

    WindowViewConfigData WindowInfoCityWindowData { get; }

    WindowViewConfigData WindowInfoResortWindowData { get; }

    /// <summary>One level in the list of a city's levels.</summary>
    WindowViewConfigData PurchaseableCellInfoWindowData { get; }

    WindowViewConfigData WindowBuyAliceRoomWindowData { get; }

    WindowViewConfigData WindowInfoAliceRoomWindowData { get; }
}

/// <summary>
/// The setters are private, so other classes can read an entry but not assign it.
/// </summary>
public sealed class WindowViewsConfig : Asset, IWindowViewsConfig
{
    /// <summary>
    /// This name and WindowBuyAliceRoom go without the UI prefix that the other defaults have, so a
    /// name can't be derived from its property.
    /// </summary>
    public WindowViewConfigData WindowBuyCityWindowData { get; private set; } = new("WindowBuyCity");

    public WindowViewConfigData WindowBuyoutWindowData { get; private set; } = new("UIWindowBuyout");

    public WindowViewConfigData WindowBuyHotelWindowData { get; private set; } = new("UIWindowBuyHotel");

    public WindowViewConfigData WindowBuyResortWindowData { get; private set; } = new("UIWindowBuyResort");

    public WindowViewConfigData WindowSpecialCellInfoWindowData { get; private set; } = new("UIWindowSpecialCellInfo");

    public WindowViewConfigData WindowInfoCityWindowData { get; private set; } = new("UIWindowInfoCity");

    public WindowViewConfigData WindowInfoResortWindowData { get; private set; } = new("UIWindowInfoResort");

    /// <summary>
    /// Names the template of a row, not of a whole window.
    /// </summary>
    public WindowViewConfigData PurchaseableCellInfoWindowData { get; private set; } = new("UIInfoCityRow");

    public WindowViewConfigData WindowBuyAliceRoomWindowData { get; private set; } = new("WindowBuyAliceRoom");

    public WindowViewConfigData WindowInfoAliceRoomWindowData { get; private set; } = new("UIWindowInfoAliceRoom");
}
