using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Somebody at the player's table: his pawn on its pier, his name, his chips and how many matches he has won.</summary>
public sealed class UIPlayerInfoPanel : Component
{
    public const string Name = "UIPlayerInfoPanel";

    LobbyPier _pier = null!;
    SceneObject _numbers = null!;
    Text _playerChips = null!,
        _playerWins = null!;

    /// <inheritdoc cref="LobbyPier.ShowFree"/>
    public void ShowFree(bool isSearching)
    {
        _pier.ShowFree(isSearching, isNamed: isSearching);
        _numbers.Active = false;
    }

    /// <inheritdoc cref="LobbyPier.Show(Entity, RoomPlayerInfo, PlayerColor)"/>
    public void Show(Entity services, RoomPlayerInfo seat, PlayerColor color)
    {
        _pier.Show(services, seat, color);
        // He owns nothing.
        _numbers.Active = !seat.IsBot;
        _playerChips.Say(seat.ShortChips());
        _playerWins.Content = seat.ShownWins;
    }

    /// <param name="x">Of the pawn's foot, and <paramref name="y"/> too.</param>
    public static UIPlayerInfoPanel Add(SceneObject parent, float x, float y)
    {
        const float Width = 250;
        var panel = parent.AddRect(Name).Add<UIPlayerInfoPanel>().Fill();
        panel._pier = LobbyPier.Add(panel.Object, x, y, Width, nameWidth: 240);
        panel._numbers = Kit.Plate(panel.Object, .62f).Place(x - 95, y + Width * .17f + 50, 190, 36).Object;
        var row = panel._numbers.Add<RowLayout>();
        (row.Alignment, row.Spacing) = (Alignment.Center, Space.Tight);
        Kit.Art(panel._numbers, Coins.Chip, 26).Shadow = null;
        panel._playerChips = Kit.Label(panel._numbers).Toned(SKColors.White);
        Kit.Icon(panel._numbers, Symbol.TrophyFill, 24, Glaze.Sun.Light);
        panel._playerWins = Kit.Label(panel._numbers).Toned(SKColors.White);
        panel.ShowFree(isSearching: false);
        return panel;
    }
}
