using System.Globalization;

namespace Mercavia;

/// <summary>Where the player is, as far as anybody needs to know.</summary>
public interface IGeolocation
{
    string City { get; }

    string Country { get; }

    /// <summary>One of the callbacks runs, once.</summary>
    void Refresh(Action onComplete, Action onFailure);
}

/// <summary>Goes by the system's region: no address is looked up, and nobody is asked.</summary>
public sealed class Geolocation : IGeolocation
{
    public string City => "";

    public string Country { get; private set; } = "";

    public void Refresh(Action onComplete, Action onFailure)
    {
        var culture = CultureInfo.InstalledUICulture;
        // A system may be set up without a region.
        if (!culture.IsNeutralCulture && !culture.Equals(CultureInfo.InvariantCulture))
            Country = new RegionInfo(culture.Name).EnglishName;
        onComplete();
    }
}
