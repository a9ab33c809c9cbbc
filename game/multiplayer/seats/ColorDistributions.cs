namespace Mercavia;

/// <summary>Deals the colours of a room's lobby. In a match a seat's colour is its own: see <see cref="RoomSettingsExtensions"/>.</summary>
public interface IPlayersColorsDistribution
{
    /// <summary>Deals anew.</summary>
    void Initialize();

    PlayerColor GetColor(int seat, int team);
}

/// <summary>Everybody for himself, by chance.</summary>
public sealed class PlayersColorsDistribution : IPlayersColorsDistribution
{
    readonly PlayerColor[] _colors = [PlayerColor.Blue, PlayerColor.Green, PlayerColor.Red, PlayerColor.Yellow];
    readonly Random _random;

    public PlayersColorsDistribution(Random random)
    {
        _random = random;
        Initialize();
    }

    public void Initialize() => _random.Shuffle(_colors);

    public PlayerColor GetColor(int seat, int team) => _colors[seat & 3];
}

/// <summary>Two sides of neighbours; chance says which is blue.</summary>
public sealed class PlayersColorsDistributionTwoWithTwo : IPlayersColorsDistribution
{
    readonly Random _random;
    PlayerColor[] _colors = [];

    public PlayersColorsDistributionTwoWithTwo(Random random)
    {
        _random = random;
        Initialize();
    }

    public void Initialize() =>
        _colors =
            _random.Next(2) == 0
                ? [PlayerColor.Blue, PlayerColor.Blue2, PlayerColor.Red, PlayerColor.Red2]
                : [PlayerColor.Red, PlayerColor.Red2, PlayerColor.Blue, PlayerColor.Blue2];

    public PlayerColor GetColor(int seat, int team) => _colors[seat];
}

/// <summary>Two blues in turns.</summary>
public sealed class PlayersColorsDistributionWithBet : IPlayersColorsDistribution
{
    public void Initialize() { }

    public PlayerColor GetColor(int seat, int team) => seat % 2 == 0 ? PlayerColor.Blue2 : PlayerColor.Blue;
}
