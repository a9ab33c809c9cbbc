namespace Mercavia;

/// <summary>A booster that a player used for one throw or draw.</summary>
/// <param name="IsFree">It cost nothing when it was used.</param>
[WireRecord]
public sealed record AppliedGadget(GadgetID ID, bool IsFree)
{
    public override string ToString() => $"ID: {ID}. IsFree: {IsFree}";
}
