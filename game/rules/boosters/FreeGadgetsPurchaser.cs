namespace Mercavia;

/// <summary>Gives the boosters for which a league asks nothing. They are the first that a player uses.</summary>
public sealed class FreeGadgetsPurchaser(Player player, GadgetsCountDefinition league)
    : ExtraGadgetsPurchaser(Math.Max(0, league.FreeUsesPerGame - player.SpendGadgets));
