using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A row of a rating: how much he has at its end, and what that will bring him below his name.</summary>
/// <param name="tone">Of a sign that has no colours of its own.</param>
public abstract class RatingPlayer(Picture coin, SKColor? tone = null) : LeaderboardPlayer
{
    SceneObject _coin = null!;

    protected override void Build()
    {
        if (tone != null)
        {
            _coin = Kit.Icon(Standing.End, coin, 44, tone).Object;
            return;
        }
        var art = Kit.Art(Standing.End, coin, 44);
        art.Shadow = null;
        _coin = art.Object;
    }

    protected override Button AddProfileButton() => Kit.IconButton(Standing.End, Glaze.Shell, Symbol.UserFill, 64);

    protected override void Show(LeaderboardPlayerData data)
    {
        Standing.Sum.Say(data.PlayerStatistic);
        _coin.Active = !data.PlayerStatistic.IsEmpty;
        if (data.Prizes.Count == 0 && !Standing.HasPrizes)
            return;
        Standing.Prizes.Show(data.Prizes);
        // Without any his name stands in the middle.
        Standing.Prizes.Object.Active = data.Prizes.Count > 0;
    }
}

public sealed class ChipsLeaderboardPlayer() : RatingPlayer(Coins.Chip);

public sealed class DailyLeaderboardPlayer() : RatingPlayer(Symbol.MoneyWavyFill, Glaze.Leaf.Base);

public sealed class StardustLeaderboardPlayer() : RatingPlayer(Emoji.Sparkles);
