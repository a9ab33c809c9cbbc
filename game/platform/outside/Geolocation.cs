/*
 * Fills in where the player is, from the configured web service or, without one, from the system's
 * locale. Refresh chooses the way and runs one callback when the properties are set or the answer
 * was no good. Until then they hold what the last successful call left, or null.
 */
using System.Net;
using Mercavia.Engine;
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
        // TrimEnd lets the configured address end with a slash or not; one slash stands before
        // "json" either way.
        var answer = await World.Http.Get(Config.GeolocationUrl.TrimEnd('/') + "/json");
        if (answer.Ok && Read(answer.Text))
            onComplete();
        else
            onFailure();
    }

    /// <summary>
    /// The system gives only a code, so Country gets the same text as CountryCode, "DE" for
    /// instance, and not a full name. The other properties aren't touched.
    /// </summary>
    void ReadSystem()
    {
        // A system may be set up without a country.
        if (SystemLocale.Read().Country is { Length: > 0 } code)
            Country = CountryCode = code;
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
        // A key that is missing, or holds null or a number, gives null here.
        string? Text(string key) => answer[key] is JValue { Value: string text } ? text : null;
        // Both checks come before any property is written, so a refused answer leaves the old
        // values whole.
        if (Text("status") != "success" || !IPAddress.TryParse(Text("query"), out var address))
            return false;
        (Country, CountryCode, Region, RegionName) = (Text("country"), Text("countryCode"), Text("region"), Text("regionName"));
        (City, Zip, IPAddress) = (Text("city"), Text("zip"), address);
        return true;
    }
}
