using Mercavia.Engine;

namespace Mercavia;

/// <summary>Names of the textures in which clips of the board can be dressed.</summary>
public interface IGAFConfig
{
    string City { get; }

    string Resort { get; }

    string PlayerArrow { get; }

    HotelTextures Hotels { get; }
}

/// <summary>The hotels of the countries.</summary>
public readonly record struct HotelTextures(
    string HotelAmerica,
    string HotelChina,
    string HotelEngland,
    string HotelFrance,
    string HotelGermany,
    string HotelIaly,
    string HotelRussia,
    string HotelSpain
);

public sealed class GAFConfig : Asset, IGAFConfig
{
    readonly string _city = "",
        _resort = "",
        _playerArrow = "";
    readonly HotelTextures _hotels = default;

    public string City => _city;

    public string Resort => _resort;

    public string PlayerArrow => _playerArrow;

    public HotelTextures Hotels => _hotels;
}
