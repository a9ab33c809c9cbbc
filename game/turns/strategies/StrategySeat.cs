using Mercavia.Engine;

namespace Mercavia;

/// <summary>Whom a selector decides for, and what it may look at.</summary>
public sealed record StrategySeat(Player Player, IBoardManager Board, IMatchView View, TurnType TurnType)
{
    public RulesSettings Rules => Board.RulesConfig.GeneralSettings;

    /// <summary>Chance of this device alone.</summary>
    public Random Random => World.Current!.Random;
}
