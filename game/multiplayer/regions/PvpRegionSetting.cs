namespace Mercavia;

/// <summary>Where a player wants to meet others. The backend keeps it by name.</summary>
public enum PvpRegionSetting
{
    /// <summary>Wherever the server answers fastest.</summary>
    Auto = 0,
    Eu = 1,
    Us = 2,
    Asia = 3,

    /// <summary>Has no players of its own any more: it stands for <see cref="Eu"/>.</summary>
    Ru = 4,
}
