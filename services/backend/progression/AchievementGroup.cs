using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>What an achievement counts. Several may count the same, and differ by their goals.</summary>
[JsonConverter(typeof(JsonStringEnumConverter<AchievementGroup>))]
public enum AchievementGroup
{
    TripleMonopoly,
    LineMonopoly,
    Resorts,
    LastPlayer,
    Traveler,

    /// <summary>Darkened cities.</summary>
    Light,

    /// <summary>Away from the island at the first try.</summary>
    Lucky,

    /// <summary>Rents raised tenfold.</summary>
    Multiplier,

    /// <summary>Arrests for three doubles in a row.</summary>
    PairTriple,

    PairDouble,

    /// <summary>Free places bought.</summary>
    Builder,

    StartPass,
    CardDraw,
    ThreeSum,
    FourSum,
    FiveSum,
    SixSum,
    SevenSum,
    EightSum,
    NineSum,
    TenSum,
    ElevenSum,
    AnyPair,
    OneOnePair,
    TwoTwoPair,
    ThreeThreePair,
    FourFourPair,
    FiveFivePair,
    SixSixPair,
    Odd,
    Even,
    TournamentsOrganizer,
    HotelsBuilder,
    DiceThrower,
    BankruptcyInstigator,
    BasicMonopolyBuilder,

    /// <summary>Buildings of others wrecked or darkened.</summary>
    EstateRuiner,

    /// <summary>Money paid to other players.</summary>
    Investor,

    /// <summary>Money got from other players.</summary>
    Billionaire,

    /// <summary>Matches won.</summary>
    Practice,

    /// <summary>The lesson.</summary>
    GetSet,

    /// <summary>Emoji thrown.</summary>
    Patron,

    /// <summary>Landings on a tournament.</summary>
    LoyalFan,

    /// <summary>Tables of others, to which they had invited.</summary>
    FriendlyMarket,

    /// <summary>Wins at the player's own table.</summary>
    MyGame,

    AverageWin,
    LongwayWin,
    DeliberateWin,

    /// <summary>Boosters used.</summary>
    GadgetMan,

    /// <summary>Chips won.</summary>
    Capitalist,

    /// <summary>Other achievements.</summary>
    Mercavia,
}
