namespace Mercavia;

/// <summary>Makes the changes to maps that rule sets name. All of them draw from one stream of chance.</summary>
public sealed class MapModifyRulesFactory(IBoardManager board, DeterminatedRandom random)
{
    public IMapModifyerRule Create(MapModifyRule rule) =>
        rule switch
        {
            MapModifyRule.Festivales => new FestivaleMapModifyer(board, random, board.RulesConfig.GeneralSettings.FestivalCount),
            _ => throw new NotSupportedException($"Unhandled MapModifyer {rule}"),
        };
}
