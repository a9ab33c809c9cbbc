using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>
/// A month of a club by the backend's own rules: what of the honest people's victories counts, how far the lists differ from what they have seen, and how
/// high somebody gets who has many accounts. Options, with what they are when left out: --people 12,500, --accounts 5,30 (of the cheat), --seed 7. With
/// --ladder his accounts lift the first of them, else all.
/// </summary>
sealed class RanksBenchmark : ICrowdBenchmark
{
    public object Run(string[] args)
    {
        int[] Option(string name, string usual) =>
            [.. (Array.IndexOf(args, "--" + name) is var place and >= 0 ? args[place + 1] : usual).Split(',').Select(int.Parse)];
        CloudFunctions.Register(typeof(RanksClub));
        int seed = Option("seed", "7")[0];
        var clubs =
            from people in Option("people", "12,500")
            from accounts in Option("accounts", "5,30")
            select (People: people, Accounts: accounts);
        return clubs
            .ToList()
            .AsParallel()
            .AsOrdered()
            .Select(club => new RanksClub(club.People, club.Accounts, args.Contains("--ladder"), seed).PlayMonth())
            .ToList();
    }
}
