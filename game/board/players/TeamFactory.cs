using Mercavia.Engine;

namespace Mercavia;

/// <summary>Finds the sides of players.</summary>
public sealed class TeamFactory(IDefaultGameModeSettings mode)
{
    /// <summary>Null for a colour that belongs to no team.</summary>
    public Team? Create(Player player)
    {
        if (!mode.ModeTwoWithTwo)
            return Team.DefautTeam;
        switch (player.Color)
        {
            case PlayerColor.Red or PlayerColor.Red2:
                return Team.RedTeam;
            case PlayerColor.Blue or PlayerColor.Blue2:
                return Team.BlueTeam;
            default:
                World.Current?.Log.Warning($"No Team for player color = {player.Color}");
                return null;
        }
    }
}
