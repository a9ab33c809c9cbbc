using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.RegularExpressions;

namespace Mercavia.Services;

/// <summary>What whoever runs a server may settle for it. The game's own content holds for whatever his file leaves out.</summary>
public sealed partial record ServerSettings
{
    static readonly JsonSerializerOptions Format = new(BackendJson.Options)
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };

    /// <summary>Only games that name themselves so, by the titleID of their config.json, may sign in; null for all.</summary>
    public string? TitleId { get; init; }

    /// <summary>New accounts that one address may open. The machine's own has no limit.</summary>
    public int SignUpsPerDay { get; init; } = Content.Get<int>("SignUpsPerDay");

    /// <summary>The same in files from before it was counted by days: who has raised it lets that many in.</summary>
    public int SignUpsPerHour
    {
        init => SignUpsPerDay = value;
    }

    /// <summary>Ids of players who may not come in any more.</summary>
    public IReadOnlyList<string> ShutOut { get; init; } = [];

    /// <summary>What a new player gets: amounts by currency or item.</summary>
    public IReadOnlyDictionary<string, int> StartSet { get; init; } = Content.Get<Dictionary<string, int>>("StartSet");

    public IReadOnlyList<PromoCode> PromoCodes { get; init; } = Content.Get<List<PromoCode>>("PromoCodes");

    public IReadOnlyList<Coupon> Coupons { get; init; } = Content.Get<List<Coupon>>("Coupons");

    public IReadOnlyList<TitleNews> News { get; init; } = Content.Get<List<TitleNews>>("News");

    /// <summary>Where the rooms of regions are, if not at the address at which players signed in. Servers that share the regions name all.</summary>
    public IReadOnlyDictionary<string, Uri> RoomServers { get; init; } = new Dictionary<string, Uri>();

    /// <summary>Hosts from which players may have their pictures. Without any they choose among those of the game.</summary>
    public IReadOnlyList<string> PortraitHosts { get; init; } = [];

    /// <summary>Takes {"content": "…"} for each report of a player, as webhooks of chats do. Who knows it can write there.</summary>
    public Uri? ReportAddress { get; init; }

    public ServerLimits Limits { get; init; } = new();

    /// <summary>
    /// Chips that a player can win from residents in a day: an evening of matches for 2500 hardly brings more. Then he plays with them for honour. Where
    /// he only plays among his own, nobody minds what he wins.
    /// </summary>
    [JsonIgnore]
    public long ChipsFromResidents { get; init; } = 50_000;

    /// <summary>Bots sit down with people who wait alone.</summary>
    [JsonIgnore]
    public bool HasResidents { get; init; } = true;

    /// <summary>How many times as fast as life the time of rooms goes by, and with it the games that play there.</summary>
    [JsonIgnore]
    public int Pace { get; init; } = 1;

    /// <summary>When that began.</summary>
    [JsonIgnore]
    public DateTimeOffset PacedSince { get; init; }

    /// <exception cref="IOException">The file can't be read, or something in it makes no sense.</exception>
    public static ServerSettings Read(string path)
    {
        try
        {
            var settings = JsonSerializer.Deserialize<ServerSettings>(File.ReadAllText(path), Format)
                ?? throw new JsonException("It's empty.");
            settings.Check();
            return settings;
        }
        catch (JsonException e)
        {
            throw new IOException($"{path} can't be used: {Explain(e)}", e);
        }
        catch (NullReferenceException e)
        {
            throw new IOException($"{path} can't be used: something in it is null.", e);
        }
        catch (UnauthorizedAccessException e)
        {
            throw new IOException($"{path} can't be read by the user {Environment.UserName}.", e);
        }
    }

    /// <summary>The parser speaks to programmers, and counts lines from 0.</summary>
    static string Explain(JsonException e)
    {
        if (e.LineNumber is not { } line)
            return e.Message;
        string name = e.Path?.TrimStart('$', '.') ?? "";
        string words =
            e.Message.Contains("does not contain any JSON", StringComparison.Ordinal) ? "something is missing here, or the file is empty."
            : e.Message.Contains("invalid end of a number", StringComparison.Ordinal) ? "a comma or a bracket is missing behind a number."
            : e.Message.Contains("could not be mapped", StringComparison.Ordinal) ? $"there is no setting {name}."
            : e.Message.Contains("could not be converted", StringComparison.Ordinal) && name == "" ? "all settings stand between { and }."
            : e.Message.Contains("could not be converted", StringComparison.Ordinal) ? $"{name} can't have this value."
            : MissingMembers().Match(e.Message) is { Success: true } missing ? $"{name} lacks {missing.Groups[1]}."
            : e.Message.Split(" Path: ")[0];
        return $"line {line + 1}: {words}";
    }

    [GeneratedRegex("missing required properties including: (.*?)\\.")]
    private static partial Regex MissingMembers();

    /// <summary>Nothing here may fail only when a player comes.</summary>
    void Check()
    {
        if (SignUpsPerDay < 0)
            throw new JsonException("SignUpsPerDay is below 0.");
        foreach (var limit in typeof(ServerLimits).GetProperties())
            if (limit.GetValue(Limits) is < 1)
                throw new JsonException($"{limit.Name} is below 1.");
        if (Limits.SpareDecisions < 20 || Limits.LogEntries < 100)
            throw new JsonException("With SpareDecisions below 20 or LogEntries below 100, who is cut off a few times couldn't play on.");
        if (Limits.RoomPropertyLength < 100)
            throw new JsonException("With a RoomPropertyLength below 100 no match could say how it's played.");
        foreach (var (good, amount) in PromoCodes.SelectMany(code => code.Rewards).Concat(StartSet))
            if (amount < 0 || Currencies.Find(good) == null && Catalogue.Find(good) == null)
                throw new JsonException($"{amount} of {good} can't be given.");
        if (Coupons.SelectMany(coupon => coupon.Items).FirstOrDefault(item => Catalogue.Find(item) == null) is { } unknown)
            throw new JsonException($"There is no item {unknown}.");
        if (ShutOut.FirstOrDefault(player => player.Length != 16 || !player.All(char.IsAsciiHexDigitUpper)) is { } name)
            throw new JsonException($"ShutOut takes the ids of players, like 0123456789ABCDEF, and {name} is none.");
        if (PortraitHosts.FirstOrDefault(host => Uri.CheckHostName(host) == UriHostNameType.Unknown) is { } stranger)
            throw new JsonException($"{stranger} is no host.");
        if (ReportAddress is not (null or { IsAbsoluteUri: true, Scheme: "http" or "https" }))
            throw new JsonException("ReportAddress is no web address.");
        foreach (var (region, address) in RoomServers)
            if (!RoomRegions.Codes.Contains(region) || address is not { IsAbsoluteUri: true, Scheme: "http" or "https" })
                throw new JsonException($"{region} is no region, or {address} no whole address, with https:// before it.");
    }
}
