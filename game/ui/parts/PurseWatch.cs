using Mercavia.Engine;

namespace Mercavia;

/// <summary>Knows the purses of a world, and how many prizes they wait for.</summary>
sealed class PurseWatch
{
    public static PurseWatch Of(World world) => world.Item(static _ => new PurseWatch());

    public List<Purse> Purses { get; } = [];

    public int Holds { get; private set; }

    public IDisposable Hold()
    {
        Holds++;
        return R3.Disposable.Create(() =>
        {
            if (--Holds == 0)
                Purses.ForEach(static purse => purse.CountUp());
        });
    }
}
