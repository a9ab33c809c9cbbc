using Mercavia.Engine;

namespace Mercavia;

/// <summary>The players of whom one is to be chosen, each on a tile of his colour.</summary>
public sealed class UIWindowSelectOtherPlayer : UIAnimatedWindowView
{
    const float Gap = 24,
        TileWidth = 192;

    SceneObject _tray = null!;
    readonly List<TileButton> _players = [];

    public IReadOnlyList<TileButton> Players => _players;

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

    [Template(WindowNames.UIWindowSelectOtherPlayerRoyalGift)]
    static void Gift(SceneObject root) => Build(root, Emoji.WrappedGift, "chance_card16_name");

    [Template(WindowNames.UIWindowSelectOtherPlayerWonderlandPortal)]
    static void Portal(SceneObject root) => Build(root, Picture.Named("cyclone"), "chance_card1_name_wonderland");

    [Template(WindowNames.UIWindowSelectOtherPlayerReportToQueen)]
    static void Report(SceneObject root) => Build(root, Picture.Named("speaking-head"), "chance_card2_name_wonderland");

    [Template(WindowNames.UIWindowSelectOtherPlayerRoyalRevenge)]
    static void Revenge(SceneObject root) => Build(root, Emoji.Crown, "chance_card3_name_wonderland");

    [Template(WindowNames.UIWindowSelectOtherPlayerPardon)]
    static void Pardon(SceneObject root) => Build(root, Picture.Named("dove"), "chance_card4_name_wonderland");

    [Template(WindowNames.UIWindowSelectOtherPlayerRoyalCroquet)]
    static void Croquet(SceneObject root) => Build(root, Emoji.Flamingo, "chance_card6_name_wonderland");

    static void Build(SceneObject root, Picture art, LocaleKey title)
    {
        root.Rect.Fill();
        var view = root.Add<UIWindowSelectOtherPlayer>();
        view._tray = TurnTray.Add(root, 186);
        TurnTray.AddTitle(view._tray, art, title, Locales.GameCommon.ChanceBtnSelectPlayer);
        view.Enter(view._tray.Get<Surface>()!);
    }
}
