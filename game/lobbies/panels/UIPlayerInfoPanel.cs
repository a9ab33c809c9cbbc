using System.Globalization;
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

    /// <summary>Waits for somebody.</summary>
    public void Reset()
    {
        _pier.ShowFree(isSearching: true);
        _numbers.Active = false;
    }

    /// <param name="pawn">Makes his pawn, when it isn't there yet.</param>
    public void Show(RoomPlayerInfo seat, PlayerColor color, Func<ICharacterView> pawn)
    {
        _pier.Show(seat.DisplayedName ?? "", seat.IconId ?? "", color, pawn);
        _pier.IsBot = seat.IsBot;
        _pier.PlayerId = seat.GameServiceId;
        // He owns nothing.
        _numbers.Active = !seat.IsBot;
        SetPlayerChips(seat.Chips);
        _playerWins.Content = seat.WinCount ?? "0";
    }

    /// <param name="text">A number, in groups of digits.</param>
    void SetPlayerChips(string? text)
    {
        string digits = string.Concat((text ?? "").Where(letter => !char.IsWhiteSpace(letter)));
        _playerChips.Content = Formatter.MoneyToShortString(
            double.TryParse(digits, NumberStyles.Integer, CultureInfo.InvariantCulture, out double chips) ? chips : 0
        );
    }

    /// <param name="x">Of the pawn's foot, and <paramref name="y"/> too.</param>
    public static UIPlayerInfoPanel Add(SceneObject parent, float x, float y)
    {
        const float Width = 250;
        var panel = parent.AddRect(Name).Add<UIPlayerInfoPanel>().Fill();
        panel._pier = LobbyPier.Add(panel.Object, x, y, Width);
        panel._numbers = Kit.Plate(panel.Object, .62f).Place(x - 95, y + Width * .17f + 50, 190, 36).Object;
        var row = panel._numbers.Add<RowLayout>();
        (row.Alignment, row.Spacing) = (Alignment.Center, Space.Tight);
        Kit.Art(panel._numbers, Coins.Chip, 26).Shadow = null;
        panel._playerChips = Kit.Label(panel._numbers).Toned(SKColors.White);
        Kit.Icon(panel._numbers, Symbol.TrophyFill, 24, Glaze.Sun.Light);
        panel._playerWins = Kit.Label(panel._numbers).Toned(SKColors.White);
        panel.Reset();
        return panel;
    }
}
