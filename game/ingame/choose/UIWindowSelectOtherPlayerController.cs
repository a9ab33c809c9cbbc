namespace Mercavia;

/// <summary>Lets a player choose another one. Where the choice goes is the caller's: who closes the window without one takes anybody.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndGameSelectPlayerForRoyalGift, WindowNames.UIWindowSelectOtherPlayerRoyalGift)]
[MatchWindow(LogicAtomWindowGameplay.WndGameSelectPlayerForWonderlandPortal, WindowNames.UIWindowSelectOtherPlayerWonderlandPortal)]
[MatchWindow(LogicAtomWindowGameplay.WndGameSelectPlayerForReportToQueen, WindowNames.UIWindowSelectOtherPlayerReportToQueen)]
[MatchWindow(LogicAtomWindowGameplay.WndGameSelectPlayerForRoyalRevenge, WindowNames.UIWindowSelectOtherPlayerRoyalRevenge)]
[MatchWindow(LogicAtomWindowGameplay.WndGameSelectPlayerForPardon, WindowNames.UIWindowSelectOtherPlayerPardon)]
[MatchWindow(LogicAtomWindowGameplay.WndGameSelectPlayerForRoyalCroquet, WindowNames.UIWindowSelectOtherPlayerRoyalCroquet)]
public sealed class UIWindowSelectOtherPlayerController(IContext context, GameView match, string template)
    : RequestWindow<LogicAtomWindowGameplay, PlayerSelector>(context)
{
    protected override void Open(IUIBinder binder, PlayerSelector request)
    {
        var view = CreateView<UIWindowSelectOtherPlayer>(binder, template, GUILayer.TopWindows);
        view.SetCard(match.Board.GetCardLook(view.Card));
        foreach (var (slot, id) in request.AvaiblePlayerIds.Index())
        {
            var player = match.Board.PlayersHolder.GetPlayerById(id)!;
            var pawn = CharactersViewProvider.CreateUiCharacterView(player.IconId, player.Color, UISource.None);
            var tile = view.AddPlayer(default, player.Color, pawn);
            tile.Caption().Content = match.NameOf(player) ?? "";
            tile.BindSource(binder, EventSource.WndSelectOtherPlayerBtn, slot);
            RegisterManagedUIElement(EventSource.WndSelectOtherPlayerBtn, tile.Object, slot);
            binder.BindAction(
                EventSource.WndSelectOtherPlayerBtn,
                () =>
                {
                    request.Select(id);
                    Close();
                },
                slot
            );
        }
        BoardLight.Add(view.Object, match, []);
    }
}
