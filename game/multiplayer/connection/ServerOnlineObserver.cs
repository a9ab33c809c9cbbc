using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Tells a player who looks for company that there is little of it at present. Once is enough; and whoever plays on his own machine's server
/// knows who is there.
/// </summary>
public sealed class ServerOnlineObserver : Entity
{
    const int PLAYERS_ONLINE_THRESHOLD = 100;

    /// <summary>Seconds that a lobby has to open.</summary>
    const double Delay = .8;

    static readonly LogicAtomWindowLobby[] AwaitingWindowsTypes =
    [
        LogicAtomWindowLobby.WndWithBetAndFriend,
        LogicAtomWindowLobby.WndWithBetSolo,
        LogicAtomWindowLobby.WndTournament,
    ];

    bool _hasWarned;

    public ServerOnlineObserver(IContext context)
        : base(context) =>
        LobbyUIManager.WindowOpened += window =>
        {
            if (
                !_hasWarned
                && Context.Get<Launch>() is { ServedHere: false }
                && AwaitingWindowsTypes.Contains(window.TypeWindow)
                && RealtimeMultiplayerBackend.IsConnected
                && RealtimeMultiplayerBackend.PlayersOnlineCount < PLAYERS_ONLINE_THRESHOLD
            )
                CoroutineManager.StartCoroutine(Warn());
        };

    IEnumerator Warn()
    {
        _hasWarned = true;
        yield return Wait.Seconds(Delay);
        yield return Wait.While(() => UIRoot.IsSpinnerVisible);
        LobbyUIManager.Tell(
            Emoji.Anchor,
            Locales.GameUI.LobbyBetTxtPlayersCounter(RealtimeMultiplayerBackend.PlayersOnlineCount),
            Defs is not { HasResidents: false }
                ? Locales.GameUI.LowOnlineText
                : Localization.GetRxLocale(
                    RealtimeMultiplayerBackend.PlayersOnlineCount < 2 ? "lobby_txt_nobody_here" : "low_online_text_no_bots"
                )!
        );
    }
}
