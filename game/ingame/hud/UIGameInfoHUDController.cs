using System.Globalization;

namespace Mercavia;

/// <summary>Names the table that is played at, for whoever asks for help.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndInfoHud)]
public sealed class UIGameInfoHUDController(IContext context, IRoomSettings room) : Window<LogicAtomWindowGameplay>(context)
{
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var view = CreateView<UIGameInfoHUD>(binder, WindowNames.UIGameInfoHUD, GUILayer.TopWindows);
        view.ShowVersion(VersionNumberProvider.ApplicationVersion);
        view.ShowTableInfo(GetTableInfo(room.GameModeSettings, room.RoomId));
    }

    /// <summary>"Bet: 500; Table: 4a1b-9c3e".</summary>
    public static string GetTableInfo(GameModeSettings mode, string? roomId)
    {
        string bet =
            mode.ModeWithBet ? "Bet: " + mode.BetValue.ToString(CultureInfo.InvariantCulture)
            : mode.Tournament ? "Tournament"
            : "NO BET";
        string[] parts = (roomId ?? "").Split('-');
        int middle = parts.Length / 2;
        // A name without parts is short enough.
        return $"{bet}; Table: {(middle == 0 ? roomId : $"{parts[middle - 1]}-{parts[middle]}")}";
    }
}
