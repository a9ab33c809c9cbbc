using Mercavia.Engine;

namespace Mercavia;

/// <summary>The leagues that a player reaches by the chips that he has.</summary>
public interface ILeagueManager
{
    ILeagueRequirementConfig LeagueRequirementConfig { get; }

    Picture GetSpriteByPlayerLeague(int index);

    /// <summary>The signed-in player's league, from 0 for the lowest.</summary>
    int GetPlayerLeagueindex();
}

/// <inheritdoc cref="ILeagueManager"/>
public sealed class LeagueManager(IContext context) : Entity(context), ILeagueManager
{
    static readonly Picture[] Signs =
    [
        Emoji.Shield,
        Emoji.RdPlaceMedal3,
        Emoji.NdPlaceMedal2,
        Emoji.StPlaceMedal1,
        Picture.Named("oyster"),
        Emoji.GemStone,
        Emoji.Crown,
    ];

    public ILeagueRequirementConfig LeagueRequirementConfig { get; } =
        context.Get<IResourceManager>()!.Load<LeagueRequirementConfig>("Configs/LeagueRequirementConfig")!;

    public Picture GetSpriteByPlayerLeague(int index) => Signs[Math.Clamp(index, 0, Signs.Length - 1)];

    public int GetPlayerLeagueindex() =>
        LeagueRequirementConfig.GetLeagueByChips(CurrencyDataProvider.GetCurrencyValue(VirtualCurrency.Chips.ID));
}
