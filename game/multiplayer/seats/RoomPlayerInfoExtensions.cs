using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>How seats are shown.</summary>
public static class RoomPlayerInfoExtensions
{
    /// <summary>Ids from here on belong to bots and guests, whom a client of the room made.</summary>
    const int FirstMadeId = 1000;

    /// <summary>His chips in short. The seat has them as a number in groups of digits.</summary>
    public static LiveWords ShortChips(this RoomPlayerInfo seat)
    {
        string digits = string.Concat((seat.Chips ?? "").Where(letter => !char.IsWhiteSpace(letter)));
        return Formatter.MoneyToShortString(
            long.TryParse(digits, NumberStyles.Integer, CultureInfo.InvariantCulture, out long chips) ? chips : 0
        );
    }

    /// <summary>
    /// Tells a player's name, and tells it anew when the language changes, until a view ends or names somebody else. Bots and guests whom
    /// nobody has named are called by what they are, and numbered.
    /// </summary>
    /// <param name="seat">Null in the lesson.</param>
    public static void InitPlayerNameRxLocale(this RoomPlayerInfo? seat, Component view, Action<string> show)
    {
        bool isMade = int.TryParse(seat?.Id, CultureInfo.InvariantCulture, out int id) && id >= FirstMadeId;
        if (seat != null && (!isMade || HasOwnName(seat)))
        {
            ((Phrase)(seat.DisplayedName ?? "")).Tell(view, show);
            return;
        }
        var kind = Localization.GetRxLocale(
            seat == null ? "tutorial_txt_bot_name"
            : seat.IsBot ? "lobby_txt_ai"
            : "lobby_txt_hotseat"
        );
        Phrase
            .Of(kind)
            .Tell(view, text => show(
                    seat == null ? text
                    : Localization.IsCurrentLanguageRtl ? $"{text}{seat.Id}_"
                    : $"{text}_{seat.Id}"
                ));
    }

    /// <summary>Who sits there, in a line of the log.</summary>
    public static string GetDebugString(this RoomPlayerInfo? self) =>
        self == null
            ? "null"
            : $"Id ={self.Id}, GameServiceId={self.GameServiceId}, slot={self.SlotIndex}, NickName={self.DisplayedName} IsReady={self.IsReady}, State={self.State}";

    /// <summary>Made names end with the id, in the language of whoever made them.</summary>
    static bool HasOwnName(RoomPlayerInfo seat) =>
        !string.IsNullOrEmpty(seat.NickName) && !seat.NickName.EndsWith("_" + seat.Id, StringComparison.Ordinal);
}
