namespace Mercavia;

/// <summary>Makes a decision of this device the next entry of everybody's log, this client's own included.</summary>
public interface IPlayerDecisionSender
{
    void ConfirmPlayerDecision(Player player, ITurnDecision decision);
}
