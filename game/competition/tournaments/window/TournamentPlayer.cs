/*
 * Adds a gift button to a leaderboard row, which passes the row's place to the ShowPrizes handler
 * of the tournament view above it.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Somebody in the tournament's table, and a look at what his place brings.</summary>
public sealed class TournamentPlayer : LeaderboardPlayer
{
    TileButton _prizes = null!;

    TournamentLeaderboardView View => Object.GetInParents<TournamentLeaderboardView>()!;

    protected override void Build()
    {
        _prizes = Kit.IconButton(Standing.End, Glaze.Shell, default, 64);
        Kit.Art(_prizes.Face, Emoji.WrappedGift, 42).At(.5f, .5f).Shadow = null;
        // The place is read at the click, not when the button is built, and must not be null by
        // then.
        _prizes.Clicked.Add(() => View.ShowPrizes?.Invoke(Data.LeaderboardPlace!.Value));
    }

    protected override void Show(LeaderboardPlayerData data)
    {
        Standing.ShowPoints(data.PlayerStatistic, Emoji.Trophy);
        _prizes.Object.Active = data.Prizes.Count > 0;
        // The player's own row keeps its look even when its place is the chosen one.
        if (!data.IsMe && data.LeaderboardPlace == View.ChosenPlace)
            Standing.Glaze = Glaze.Sea;
    }
}
