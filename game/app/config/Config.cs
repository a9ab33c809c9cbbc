using Mercavia.Engine;
using Newtonsoft.Json;

namespace Mercavia;

/// <summary>
/// The switches, addresses and delays that tune the game. The values here hold where neither the game's own config.json nor one in
/// the user's data folder says otherwise.
/// </summary>
public sealed class Config : ConfigBase
{
    /// <summary>The file that the game ships with.</summary>
    public const string Path = "Config/config";

    /// <summary>The file with which a tester or operator overrides single values.</summary>
    public static string AppendPath => System.IO.Path.Combine(DataSaver.PersistentDataPath, "config.json");

    /// <summary>Names this game to the backend.</summary>
    [JsonProperty("titleID")]
    public string TitleID { get; set; } = "3EC7";

    /// <summary>The server on which everybody plays who gets this game, such as https://mercavia.example.org; none for one of his own.</summary>
    [JsonProperty("serverAddress")]
    public string? ServerAddress { get; set; }

    /// <summary>All addresses of one server, former ones too: whoever comes by any of them finds his account.</summary>
    [JsonProperty("serverNames")]
    public List<string> ServerNames { get; set; } = [];

    /// <summary>Makes another player on the same machine: settings and account are kept under it.</summary>
    [JsonProperty("customID")]
    public string? CustomID { get; set; }

    [JsonProperty("cloudScriptRevisionOption")]
    public CloudScriptRevisionOption? CloudScriptRevisionOption { get; set; }

    [JsonProperty("cloudScriptRevision")]
    public int? CloudScriptRevision { get; set; }

    /// <summary>Pause before a failed call of the backend is made again.</summary>
    [JsonProperty("cloudScriptRetryDelay")]
    public TimeSpan CloudScriptRetryDelay { get; set; } = TimeSpan.FromSeconds(1);

    /// <summary>Where the support button leads. The three addresses are replaced by the backend's once it has answered.</summary>
    [JsonProperty("discordUrl")]
    public string? DiscordUrl { get; set; }

    [JsonProperty("termsOfUseUrl")]
    public string? TermsOfUseUrl { get; set; }

    [JsonProperty("privacyPolicyUrl")]
    public string? PrivacyPolicyUrl { get; set; }

    /// <summary>Who gets the letters of players whose match couldn't be settled; without one they write none.</summary>
    [JsonProperty("supportEmail")]
    public string? SupportEmail { get; set; }

    /// <summary>A service that tells by the address of who asks where he is; without one nobody is asked.</summary>
    [JsonProperty("geolocationUrl")]
    public string? GeolocationUrl { get; set; }

    /// <summary>Web addresses of which one always answers while the player is online; without any the system is asked.</summary>
    [JsonProperty("pingAddresses")]
    public List<string> PingAddresses { get; set; } = [];

    [JsonProperty("version")]
    public string Version { get; set; } = typeof(Config).Assembly.GetName().Version?.ToString(3) ?? "";

    [JsonProperty("commitHash")]
    public string CommitHash { get; set; } = "NONE";

    [JsonProperty("platform")]
    public string Platform { get; set; } = "UNDEFIEND";

    [JsonProperty("levelTimeNormal")]
    public int? LevelTimeNormal { get; set; }

    [JsonProperty("levelTimeQuick")]
    public int? LevelTimeQuick { get; set; }

    [JsonProperty("maxLogFilesCount")]
    public int MaxLogFilesCount { get; set; } = 20;

    [JsonProperty("maxLogFileSizeInKb")]
    public int MaxLogFileSizeInKb { get; set; } = 256;

    [JsonProperty("mainWindowTitle")]
    public string MainWindowTitle { get; set; } = "Mercavia";

    /// <summary>How long each logo stands at the start.</summary>
    [JsonProperty("splashTime")]
    public TimeSpan SplashTime { get; set; } = TimeSpan.FromSeconds(2);

    [JsonProperty("splashSkipable")]
    public bool SplashSkipable { get; set; }

    [JsonProperty("alwaysSkipSplashes")]
    public bool AlwaysSkipSplashes { get; set; }

    [JsonProperty("advancedFpsCounter")]
    public bool AdvancedFPSCounter { get; set; }

    [JsonProperty("ingameDebugConsole")]
    public bool IngameDebugConsole { get; set; }

    /// <summary>What players do is told to the analytics service, if there is one.</summary>
    [JsonProperty("analytics")]
    public bool Analytics { get; set; }

    /// <summary>
    /// A file of the player's own, by its path or its name in his data folder, that stands for services which count players and gather crash
    /// reports. Without one nobody is told anything.
    /// </summary>
    [JsonProperty("eventsFile")]
    public string? EventsFile { get; set; }

    /// <summary>F2 opens a panel with the commands of those who develop the game.</summary>
    [JsonProperty("cheats")]
    public bool Cheats { get; set; }

    /// <summary>Gamepads have nine fixed places, and are read by the names of their controls.</summary>
    [JsonProperty("namedGamepads")]
    public bool NamedGamepads { get; set; }

    [JsonProperty("fakeFriends")]
    public bool FakeFriends { get; set; }

    [JsonProperty("focusTimeCollection")]
    public bool FocusTimeCollection { get; set; } = true;

    /// <summary>The lobby of two friends can start a program for the friend: it gets an invitation to the table as its argument.</summary>
    [JsonProperty("debugInviteFriends")]
    public bool DebugInviteFriends { get; set; }

    [JsonProperty("logAchievements")]
    public bool LogAchievements { get; set; }

    [JsonProperty("logCommands")]
    public bool LogCommands { get; set; } = true;

    [JsonProperty("logCloudScript")]
    public bool LogCloudScript { get; set; } = true;

    [JsonProperty("logDecisions")]
    public bool LogDecisions { get; set; }

    [JsonProperty("logPhoton")]
    public bool LogPhoton { get; set; } = true;

    /// <summary>More about each sign-in; never a secret.</summary>
    [JsonProperty("logUnsafeData")]
    public bool LogUnsafeData { get; set; }

    [JsonProperty("logAudio")]
    public bool LogAudio { get; set; }

    [JsonProperty("showAllNews")]
    public bool ShowAllNews { get; set; }

    [JsonProperty("testSoloLobbyWithFriendEnabled")]
    public bool TestSoloLobbyWithFriendEnabled { get; set; }

    [JsonProperty("offersRequestRepeatOnFailure")]
    public TimeSpan OffersRequestRepeatOnFailure { get; set; } = TimeSpan.FromSeconds(10);

    [JsonProperty("minBetForSoloOneVsOne")]
    public int MinBetForSoloOneVsOne { get; set; } = 50000;

    [JsonProperty("leaguesUpdateDelay")]
    public TimeSpan LeaguesUpdateDelay { get; set; } = TimeSpan.FromMinutes(3);

    [JsonProperty("leaguesQuestsBatchPeriod")]
    public TimeSpan LeaguesQuestsBatchPeriod { get; set; } = TimeSpan.FromMinutes(1);

    /// <summary>How many emoji a player can throw in a match.</summary>
    [JsonProperty("smilesInitialAmount")]
    public int SmilesInitialAmount { get; set; } = 5;

    /// <summary>The running world's configuration, read on the first call.</summary>
    public static Config Read() =>
        (World.Current ?? throw new InvalidOperationException("A config belongs to a world, and none is running here")).Item(Load);

    static Config Load(World world)
    {
        var config = new Config();
        if (world.Assets.Load<string>(Path) is { } own)
            config.Fill(own);
        else
            world.Log.Error("The game's own config is missing");

        world.Log.Info("Searching for append config at path: " + AppendPath);
        if (DataSaver.TryReadAllText(AppendPath, out string? json))
        {
            world.Log.Info($"Append config was found: \n\n{json}\n\n");
            config.AppendConfig(json);
        }
        else
            world.Log.Info("Append config was NOT found");
        world.Log.Info($"App config: \n{JsonParser.Serialize(config, true)}\n");
        return config;
    }
}
