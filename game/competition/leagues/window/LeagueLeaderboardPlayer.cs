/*
 * Build makes one button with a fixed set of picture slots at the end of the row, and Show refills
 * those same slots from the row's data. A click hands the row's place to the ShowPrizes callback
 * of the view above it.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Somebody in a league's table, and at the end of his row what his place brings, to be looked at closely.</summary>
public sealed class LeagueLeaderboardPlayer : LeaderboardPlayer
{
    const int Pictures = 3;

    const float Size = 42;

    readonly Art[] _pictures = new Art[Pictures];
    TileButton _prizes = null!;

    protected override void Build()
    {
        _prizes = Kit.Tile(Standing.End, Glaze.Shell).Sized(Pictures * (Size + 2) + 16, 60);
        for (int i = 0; i < Pictures; i++)
            (_pictures[i] = Kit.Art(_prizes.Face, default, Size)).Shadow = null;
        _prizes.Clicked.Add(() => Object.GetInParents<LeaguesLeaderboardView>()!.ShowPrizes?.Invoke(Data.LeaderboardPlace!.Value));
    }

    protected override void Show(LeaderboardPlayerData data)
    {
        Standing.ShowPoints(data.PlayerStatistic, Coins.Chip);
        _prizes.Object.Active = data.Prizes.Count > 0;
        foreach (var (i, picture) in _pictures.Index())
        {
            var prize = data.Prizes.ElementAtOrDefault(i);
            float size = Size * (prize?.Zoom ?? 1);
            // A zoomed picture grows around its slot's middle: at zoom 1.5 it is 63 wide, so it
            // starts 10.5 further left. A slot without a prize is set too, so that no earlier
            // picture stays.
            picture.At(0, .5f, 9 + i * (Size + 2) - (size - Size) / 2, 0, size, size).LatePicture = prize?.Picture ?? default;
        }
    }
}
