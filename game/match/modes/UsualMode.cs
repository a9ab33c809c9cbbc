using Mercavia.Engine;

namespace Mercavia;

/// <summary>How a private table plays until its host wants it otherwise.</summary>
public static class UsualMode
{
    /// <summary>Takes a board, and plays as is usual there.</summary>
    /// <param name="made">As <see cref="GameModeSettings.MadeBoard"/>, where a player made it.</param>
    public static void TakeBoard(this GameModeSettings mode, World world, IMapDefinition map, string made = "")
    {
        mode.MapSettings.UpdateMapSettings(map);
        // What the room has must be overwritten there.
        if (mode.MadeBoard != null || made.Length > 0)
            mode.MadeBoard = made;
        if (mode.ChosenRules != null)
            mode.ChosenRules = "";
        mode.TakeUsual(MatchContentLoader.Load(world, mode).Rules);
    }

    /// <summary>Time and boosters as the rules propose them.</summary>
    public static void TakeUsual(this GameModeSettings mode, RulesConfig rules)
    {
        var usual = rules.DefaultGameModeSettings;
        mode.TimeMode = usual.TimeMode;
        mode.GadgetsMode = usual.GadgetsMode == GadgetsMode.NoGadgets ? GadgetsMode.NoGadgets : GadgetsMode.Unrestricted;
    }
}
