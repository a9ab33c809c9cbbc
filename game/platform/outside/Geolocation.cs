using System.Globalization;
using System.Net;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mercavia;

/// <summary>
/// Asks the service that the configuration names. It names none by itself: then the system's region tells the country, and nobody is
/// asked.
/// </summary>
public sealed class Geolocation(IContext context) : Entity(context), IGeolocation
{
    public string? City { get; private set; }

    public string? Country { get; private set; }

    public string? CountryCode { get; private set; }

    public string? Region { get; private set; }

    public string? RegionName { get; private set; }

    public string? Zip { get; private set; }

    public IPAddress? IPAddress { get; private set; }

    public async void Refresh(Action onComplete, Action onFailure)
    {
        if (string.IsNullOrEmpty(Config.GeolocationUrl))
        {
            ReadSystem();
            onComplete();
            return;
        }
        var answer = await World.Http.Get(Config.GeolocationUrl.TrimEnd('/') + "/json");
        if (answer.Ok && Read(answer.Text))
            onComplete();
        else
            onFailure();
    }

    void ReadSystem()
    {
        var culture = CultureInfo.InstalledUICulture;
        // A system may be set up without a region.
        if (culture.IsNeutralCulture || culture.Equals(CultureInfo.InvariantCulture))
            return;
        var region = new RegionInfo(culture.Name);
        (Country, CountryCode) = (region.EnglishName, region.TwoLetterISORegionName);
    }

    bool Read(string json)
    {
        JObject answer;
        try
        {
            answer = JObject.Parse(json);
        }
        catch (JsonException)
        {
            return false;
        }
        string? Text(string key) => answer[key] is JValue { Value: string text } ? text : null;
        if (Text("status") != "success" || !IPAddress.TryParse(Text("query"), out var address))
            return false;
        (Country, CountryCode, Region, RegionName) = (Text("country"), Text("countryCode"), Text("region"), Text("regionName"));
        (City, Zip, IPAddress) = (Text("city"), Text("zip"), address);
        return true;
    }
}
