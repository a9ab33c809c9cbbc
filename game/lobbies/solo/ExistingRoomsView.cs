using Mercavia.Engine;

namespace Mercavia;

/// <summary>The tables of others, and the way to a new one.</summary>
public sealed class ExistingRoomsView : ScreenElementView
{
    public const string Name = "ExistingRooms";

    /// <summary>Opens a table wherever in the lobby the focus of a pad is.</summary>
    const InputEventType CreateRoomInput = InputEventType.NorthButtonPressed;

    /// <summary>Places for tables that can be seen, taken or not.</summary>
    const int MIN_ITEMS_COUNT = 10;

    const float Gap = 3,
        Margin = 10;

    readonly List<RoomInfoView> _rows = [];
    TileButton _createRoomButton = null!;
    PricePill _stakes = null!;
    Placeholder _nobody = null!;
    SceneObject _places = null!;

    public SceneObject RoomsInfoContainer { get; private set; } = null!;

    public IReadOnlyList<RoomInfoView> Rows => _rows;

    public void Bind(IUIBinder binder) => _createRoomButton.BindSource(binder, EventSource.BetPanelCreateRoom);

    /// <summary>Says on the way to a new table what can be played for there.</summary>
    public void ShowStakes(Stakes stakes) =>
        _stakes.Price.Say(new LiveWords(() => stakes.Write(stake => Formatter.MoneyToShortString(stake))));

    public void SetCreateButtonInteractive(bool isInteractive) => _createRoomButton.Interactable = _stakes.Object.Active = isInteractive;

    /// <summary>There is no table to join.</summary>
    public void ShowEmpty(bool isEmpty)
    {
        _nobody.ShowEmpty(isEmpty);
        _places.Active = !isEmpty;
    }

    /// <summary>Shows as many rows; they are made once.</summary>
    public void SetRowCount(int count)
    {
        while (_rows.Count < count)
            _rows.Add(RoomInfoView.Add(RoomsInfoContainer));
        foreach (var (i, row) in _rows.Index())
            row.Object.Active = i < count;
    }

    [Template(Name)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<ExistingRoomsView>();
        var panel = Kit.Panel(root).Fill().Object;
        Kit.Heading(panel, (LocaleKey)"lobby_txt_open_tables").Place(32, 20, 486, 48);
        var hollow = Kit.Hollow(panel, Radius.Button).Fill(24, 80, 24, 104).Object;
        view._places = AddPlaces(hollow);
        view.RoomsInfoContainer = Kit.Scroll(hollow, Gap).Fill().Content!.Object;
        view._nobody = Kit.Placeholder(hollow, (LocaleKey)"lobby_txt_no_tables", Emoji.GameDie, Emoji.GameDie);
        view._createRoomButton = Kit.Button(panel, Glaze.Leaf, Locales.GameUI.CreateroomTxtHeader, Symbol.PlusBold)
            .At(.5f, 1, 0, -24, 502, 66);
        view._stakes = Kit.PricePill(view._createRoomButton.Face, coin: Coins.Chip, height: 42);
        root.GetInParents<NavigationMap>()?.AddLinks(true, NavigationLink.CreateButtonClickLink(CreateRoomInput, view._createRoomButton));
        InputHelpHint.Over(view._createRoomButton.Object, CreateRoomInput, 0, .5f, 40);
    }

    /// <summary>There is room for more. They lie behind the tables, so that nobody scrolls through nothing.</summary>
    static SceneObject AddPlaces(SceneObject hollow)
    {
        var places = hollow.AddRect("Places");
        places.Rect.Fill();
        places.Add<RectClip>().Radius = Radius.Button;
        for (int i = 0; i < MIN_ITEMS_COUNT; i++)
        {
            var place = Kit.Surface(places, new PlateLook(Glaze.Slate.Light.Faint(.4f), Radius.Field)).Fill(Margin, 0, Margin, 0);
            (place.Rect.AnchorMin, place.Rect.Pivot) = (new(0, 1), new(.5f, 1));
            (place.Rect.Height, place.Rect.AnchoredPosition) = (RoomInfoView.Height, new(0, -Margin - i * (RoomInfoView.Height + Gap)));
            place.TakesHits = false;
        }
        return places;
    }
}
