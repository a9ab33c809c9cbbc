using Mercavia.Engine;

namespace Mercavia;

/// <summary>The players of whom one is to be chosen, each on a tile of his colour.</summary>
public sealed class UIWindowSelectOtherPlayer : UIAnimatedWindowView
{
    const float Gap = 24,
        TileWidth = 192;

    SceneObject _tray = null!;
    Art _art = null!;
    Text _title = null!;
    readonly List<TileButton> _players = [];

    /// <summary>For which somebody is chosen.</summary>
    public CardType Card { get; private set; }

    /// <param name="pawn">Made for a window.</param>
    public TileButton AddPlayer(Phrase name, PlayerColor color, ICharacterView pawn)
    {
        var tile = TurnTray.AddChoice(_tray, color.Glaze(), name).Place(20 + _players.Count * (TileWidth + Gap), 20, TileWidth, 144);
        pawn.Setup(color, isUi: true);
        CanvasPawn.Add(tile.Face, pawn, 1.8f).Place(96, 72, 0, 0);
        _players.Add(tile);
        _tray.Rect.Width = 40 + _players.Count * (TileWidth + Gap) - Gap;
        return tile;
    }

    public void SetCard(CardViewData card)
    {
        _art.Picture = Picture.Named(card.CardIcon);
        _title.Say(card.CardNameLocaleKey);
    }

    [Template(WindowNames.UIWindowSelectOtherPlayerRoyalGift)]
    static void Gift(SceneObject root) => Build(root, CardType.RoyalGift);

    [Template(WindowNames.UIWindowSelectOtherPlayerWonderlandPortal)]
    static void Portal(SceneObject root) => Build(root, CardType.WonderlandPortal);

    [Template(WindowNames.UIWindowSelectOtherPlayerReportToQueen)]
    static void Report(SceneObject root) => Build(root, CardType.ReportToQueen);

    [Template(WindowNames.UIWindowSelectOtherPlayerRoyalRevenge)]
    static void Revenge(SceneObject root) => Build(root, CardType.RoyalRevenge);

    [Template(WindowNames.UIWindowSelectOtherPlayerPardon)]
    static void Pardon(SceneObject root) => Build(root, CardType.Pardon);

    [Template(WindowNames.UIWindowSelectOtherPlayerRoyalCroquet)]
    static void Croquet(SceneObject root) => Build(root, CardType.RoyalCroquet);

    static void Build(SceneObject root, CardType card)
    {
        root.Rect.Fill();
        var view = root.Add<UIWindowSelectOtherPlayer>();
        view.Card = card;
        view._tray = TurnTray.Add(root, 186);
        (view._art, view._title, _) = TurnTray.AddTitle(view._tray, default, line: Locales.GameCommon.ChanceBtnSelectPlayer);
        view.Enter(view._tray.Get<Surface>()!);
    }
}
