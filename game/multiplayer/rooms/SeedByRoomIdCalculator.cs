namespace Mercavia;

/// <summary>The seed of all chance that a match shares, from the room that all its clients know.</summary>
public static class SeedByRoomIdCalculator
{
    /// <summary>Every digit counts, by its place in the id.</summary>
    /// <param name="roomId">None gives 0.</param>
    public static int Calculate(string? roomId)
    {
        int seed = 0;
        for (int i = 0; i < (roomId?.Length ?? 0); i++)
            if (char.IsAsciiDigit(roomId![i]))
            {
                int part = unchecked((roomId[i] - '0') * (int)Math.Min(Math.Pow(10, i / 4), int.MaxValue));
                seed = unchecked(i % 2 == 0 ? seed + part : seed - part);
            }
        return seed;
    }
}
