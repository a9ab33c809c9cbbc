/*
 * Turns a request that names the beginning player into a window that fills itself and closes by
 * itself, with no button to bind.
 */
namespace Mercavia;

public sealed record FirstPlayer(Player Player) : IWindowRequest<LogicAtomWindowGameplay>
{
    public LogicAtomWindowGameplay Window => LogicAtomWindowGameplay.WndFirstPlayerSelect;
}

/// <summary>Shows everybody who begins the match. The match waits for it.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndFirstPlayerSelect)]
public sealed class UIFirstPlayerSelectController(IContext context, GameView match)
    : RequestWindow<LogicAtomWindowGameplay, FirstPlayer>(context)
{
    const float DELAY_BEFORE_CLOSE = 1;

    protected override void Open(IUIBinder binder, FirstPlayer request)
    {
        var player = request.Player;
        var view = CreateView<UIFirstPlayerSelect>(binder, WindowNames.UIFirstPlayerSelect, GUILayer.Windows);
        view.SetPlayer(player.Color);
        this.ShowPlayer(view.Avatar, player);
        // A player without a name gets an empty line.
        view.SetPlayerName(match.NameOf(player) ?? "");
        // The card is left open for 1.8 + 1 = 2.8 seconds, so a longer turn in the view needs a
        // longer OpeningTime.
        this.CloseAfter(view, UIFirstPlayerSelect.OpeningTime + DELAY_BEFORE_CLOSE);
    }
}
