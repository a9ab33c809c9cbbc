using Mercavia.Engine;

namespace Mercavia;

/// <summary>Asks a player how he wants to leave the place that holds him. All but Pay and Card mean that he throws.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndIslandEscape, WindowNames.UIWindowIslandEscape)]
[MatchWindow(LogicAtomWindowGameplay.WndRogueTrapEscape, WindowNames.UIWindowIslandEscapeFantasy)]
public sealed class UIWindowIslandEscapeController(IContext context, GameView match, string template) : TurnWindow<Player>(context)
{
    /// <param name="more">What it costs to get out.</param>
    protected override void Open(IUIBinder binder, object?[] more)
    {
        uint price = (uint)more[0]!;
        var view = CreateView<UIWindowIslandEscape>(binder, template, GUILayer.TopWindows);
        var place = match.Board.Map.GetCellById(Turn.CurrentCellId)!.CellData;
        view.SetLook(
            Landmarks.PictureOf(place.CellSkin, place.CellType),
            Picture.Named(match.Board.GetCardLook(CardType.RoadHome).CardIcon)
        );
        view.Show(
            match.GetText(LocalesTypes.Prison_Header),
            price,
            Turn.PlayerInventory.Money >= price,
            Turn.PlayerInventory.HasCard(CardType.RoadHome),
            Turn.RemainingTurnsArrested
        );
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndIslandPayButton, () => Close(WindowResult.Pay));
        binder.BindAction(EventSource.WndIslandThrowDiceButton, () => Close(WindowResult.Roll));
        binder.BindAction(EventSource.WndIslandCardButton, () => Close(WindowResult.Card));
    }
}

/// <summary>Asks a player whether he travels to a cell that nobody knows. Only Pay means that he doesn't.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndWonderlandTravelEscape)]
public sealed class UIWindowRandomTravelEscapeController(IContext context, GameView match) : TurnWindow<Player>(context)
{
    /// <param name="more">What it costs to stay.</param>
    protected override void Open(IUIBinder binder, object?[] more)
    {
        uint price = (uint)more[0]!;
        CreateView<UIWindowRandomTravelEscapeView>(binder, WindowNames.UIWindowIRandomTravelEscape, GUILayer.TopWindows)
            .Show(match.GetText(LocalesTypes.Random_Travel_Header), price, Turn.PlayerInventory.Money >= price);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndRandomTravelAcceptButton, () => Close(WindowResult.Roll));
        binder.BindAction(EventSource.WndRandomTravelPayButton, () => Close(WindowResult.Pay));
    }
}
