namespace Mercavia;

/// <summary>The part of a match's mode that a rule set proposes.</summary>
public interface IDefaultGameModeSettings
{
    /// <summary>Two teams of two.</summary>
    bool ModeTwoWithTwo { get; set; }

    GameTimeMode TimeMode { get; set; }

    GadgetsMode GadgetsMode { get; set; }
}
