namespace Mercavia;

/// <summary>Gives the seats of a room numbers by which their colours are dealt. The sides of a match follow from the seats alone.</summary>
public interface ITeamDistribution
{
    /// <summary>Deals anew.</summary>
    void Initialize();

    int GetTeamID(int seat);

    void ReturnID(int id, int seat);
}

/// <summary>Everybody for himself: 1, 2, 3 and so on.</summary>
public sealed class TeamDistribution : ITeamDistribution
{
    int _team;

    public void Initialize() { }

    public int GetTeamID(int seat) => ++_team;

    public void ReturnID(int id, int seat) { }
}

/// <summary>Two sides in turns.</summary>
public sealed class TeamDistributionWithBet : ITeamDistribution
{
    int _index;

    public void Initialize() { }

    public int GetTeamID(int seat) => _index++ % 2;

    public void ReturnID(int id, int seat) { }
}

/// <summary>Two sides of neighbours; chance says which is the first.</summary>
public sealed class TeamDistributionTwoWithTwo : ITeamDistribution
{
    readonly Random _random;
    int[] _teams = [];

    public TeamDistributionTwoWithTwo(Random random)
    {
        _random = random;
        Initialize();
    }

    public void Initialize() => _teams = _random.Next(2) == 0 ? [1, 1, 2, 2] : [2, 2, 1, 1];

    public int GetTeamID(int seat) => _teams[seat];

    public void ReturnID(int id, int seat) => _teams[seat] = id;
}
