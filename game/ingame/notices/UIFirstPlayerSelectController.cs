namespace Mercavia;

/// <summary>Shows everybody who begins the match. The match waits for it.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndFirstPlayerSelect)]
public sealed class UIFirstPlayerSelectController(IContext context) : Window<LogicAtomWindowGameplay>(context)
{
    const float DELAY_BEFORE_CLOSE = 1;

    /// <param name="args">The <see cref="Player"/>.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var player = (Player)args[0]!;
        var view = CreateView<UIFirstPlayerSelect>(binder, WindowNames.UIFirstPlayerSelect, GUILayer.Windows);
        view.SetPlayer(player.Color);
        this.ShowPlayer(view.Avatar, player);
        player.NetPlayer.RoomInfo.InitPlayerNameRxLocale(view, view.SetPlayerName);
        this.CloseAfter(view, UIFirstPlayerSelect.OpeningTime + DELAY_BEFORE_CLOSE);
    }
}
