using Mercavia.Engine;

namespace Mercavia;

/// <summary>A row of a rating: how much he has at its end, and what that will bring him below his name.</summary>
public abstract class RatingPlayer(Picture coin) : LeaderboardPlayer
{
    Art _coin = null!;

    protected override void Build() => (_coin = Kit.Art(Standing.End, coin, 44)).Shadow = null;

    protected override Button AddProfileButton() => Kit.IconButton(Standing.End, Glaze.Shell, Symbol.UserFill, 64);

    protected override void Show(LeaderboardPlayerData data)
    {
        Standing.Sum.Say(data.PlayerStatistic);
        _coin.Object.Active = !data.PlayerStatistic.IsEmpty;
        if (data.Prizes.Count == 0 && !Standing.HasPrizes)
            return;
        Standing.Prizes.Show(data.Prizes);
        // Without any his name stands in the middle.
        Standing.Prizes.Object.Active = data.Prizes.Count > 0;
    }
}

public sealed class ChipsLeaderboardPlayer() : RatingPlayer(Coins.Chip);

public sealed class DailyLeaderboardPlayer() : RatingPlayer(Coins.Chip);

public sealed class StardustLeaderboardPlayer() : RatingPlayer(Emoji.Sparkles);
