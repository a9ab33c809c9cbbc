using Mercavia.Engine;

namespace Mercavia;

/// <summary>The player on his pier between stakes and tables, and whoever comes to his table round him.</summary>
public sealed class SoloLobbyView : LobbyView
{
    const float PierX = 935,
        PierY = 762;

    LobbyPier _pier = null!;
    TileButton _previous = null!,
        _next = null!;

    public SceneObject ExistingRoomsPlaceholder { get; private set; } = null!;

    public SceneObject GameModePanelPlaceholder { get; private set; } = null!;

    public SceneObject MatchPlaceholder { get; private set; } = null!;

    public SceneObject PlayersPanelPlaceholder { get; private set; } = null!;

    public SceneObject ReturnPanelPlaceholder { get; private set; } = null!;

    public SceneObject RatingPlaceholder { get; private set; } = null!;

    public OfferButtonView Offer { get; private set; } = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _previous.BindSource(binder, EventSource.PlayerPanelPrevPawnBtn, id);
        _next.BindSource(binder, EventSource.PlayerPanelNextPawnBtn, id);
        binder.BindPawnSwipe(_pier.Swipe, id);
    }

    public void ShowSelectPawnButtons(bool isShown) =>
        _previous.Object.Active = _next.Object.Active = _pier.Swipe.Object.Active = Offer.Object.Active = isShown;

    /// <param name="pawn">Makes his pawn, when it isn't there yet.</param>
    public void ShowPlayer(string name, string iconId, PlayerColor color, Func<ICharacterView> pawn) =>
        _pier.Show(name, iconId, color, pawn);

    [Template(nameof(SoloLobbyView))]
    static void Build(SceneObject root)
    {
        var view = root.Add<SoloLobbyView>();
        root.Add<NavigationMap>();
        view.PlayersPanelPlaceholder = view.AddPlace("Players", 625, 136, 620, 600);
        view._pier = LobbyPier.Add(root, PierX, PierY, 460);
        view._previous = Kit.IconButton(root, Glaze.Shell, Symbol.CaretLeftBold, 84).Place(PierX - 335, 690);
        view._next = Kit.IconButton(root, Glaze.Shell, Symbol.CaretRightBold, 84).Place(PierX + 251, 690);
        // It comes out from behind the stakes.
        view.Offer = OfferButtonView.Add(root, side: 0, y: 152, edge: 528);
        view.AddFrame();
        view.RatingPlaceholder = view.AddPlace("Rating", 28, 136, 500, 916);
        view.ReturnPanelPlaceholder = view.AddPlace("Return", 294, 152, 208, 60);
        var right = view.AddPlace("Right", 1342, 136, 550, 916);
        var column = right.Add<ColumnLayout>();
        (column.Spacing, column.StretchesWidth) = (Space.Gutter, true);
        SceneObject Add(string name, float? height)
        {
            var place = right.AddRect(name);
            var share = place.Add<LayoutElement>();
            (share.PreferredHeight, share.FlexibleHeight) = (height ?? 0, height == null ? 1 : 0);
            return place;
        }
        view.ExistingRoomsPlaceholder = Add("Tables", null);
        view.GameModePanelPlaceholder = Add("Rules", 0);
        view.MatchPlaceholder = Add("Match", null);
    }
}
