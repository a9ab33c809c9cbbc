namespace Mercavia;

/// <summary>A decision for one player.</summary>
public interface IPlayerTurnDecision
{
    string PlayerId { get; }
}
