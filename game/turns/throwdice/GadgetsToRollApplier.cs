namespace Mercavia;

/// <summary>Throws dice with the help of boosters. Who applies the same ones to the same dice gets the same throw.</summary>
public sealed class GadgetsToRollApplier(DiceRollGenerator rolls)
{
    public static bool CanApply(GadgetID id) =>
        id == GadgetID.Odd || id == GadgetID.Even || id == GadgetID.Double || id == GadgetID.ThrowAgain;

    /// <summary>The throw that comes out of all.</summary>
    public IDiceRollResult Apply(IReadOnlyList<AppliedGadget> gadgets)
    {
        IDiceRollResult? roll = null;
        foreach (var gadget in gadgets)
        {
            if (gadget.ID == GadgetID.ThrowAgain)
                roll ??= rolls.Generate();
            roll = Apply(gadget.ID, roll);
        }
        return roll ?? rolls.Generate();
    }

    /// <summary>The throw that one booster makes of the one before it, if there was any.</summary>
    public IDiceRollResult Apply(GadgetID id, IDiceRollResult? roll) =>
        rolls.Generate(
            id == GadgetID.Even ? next => next.IsEven
            : id == GadgetID.Odd ? next => !next.IsEven
            : id == GadgetID.Double ? next => next.IsEqual
            : id == GadgetID.ThrowAgain ? next => next.Sum != roll?.Sum
            : throw new NotSupportedException($"applying of gadget '{id}' is not implemented for rolls")
        );
}
