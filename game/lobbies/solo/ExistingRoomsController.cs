/*
 * Keeps the list of tables in step with the lobby model while it is on screen. Whenever rooms are
 * received, OnRoomsReceived filters and orders them into _rooms and shows as many rows; from then
 * on a row and its room are matched by index alone. Presses come back through OnSelect, and the
 * button for a new table hands the last stake and rules to the model.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lists the tables that the player could join: the first press chooses one, the second takes him there.</summary>
public sealed class ExistingRoomsController(SoloLobbyModel model, IUIBinder binder, SceneObject placeholder, IContext context)
    : ScreenElement<ExistingRoomsView>(binder, placeholder, context)
{
    const int FAST_LAUNCH_BET = 100;

    /// <summary>In the order of the rows. Tables keep their places while others come and go.</summary>
    IReadOnlyList<Room> _rooms = [];

    /// <summary>
    /// An id and not an index, so the choice survives when rows move; null while nothing is chosen.
    /// </summary>
    string? _selected;

    protected override string ViewPrefabName => ExistingRoomsView.Name;

    protected override void AfterShow()
    {
        View.Bind(Binder);
        // Matches only with two values or more; otherwise no stakes are written.
        if (BetChecker.GetValues(BetMode.LobbySolo) is [var least, .., var most])
            View.ShowStakes(new(least, most));
        Binder.BindAction(EventSource.BetPanelCreateRoom, OnClickBetPanelCreateRoom);
        model.RoomsReceived += OnRoomsReceived;
        model.UserPathChanged += OnUserPathChanged;
        model.StateChanged += OnStateChanged;
        // Events tell only of later changes, so the present state is applied by hand, and an empty
        // list clears what an earlier showing left.
        OnUserPathChanged(model.CurrentPathState);
        OnRoomsReceived([]);
    }

    protected override void AfterHide()
    {
        Binder.Release(EventSource.BetPanelCreateRoom);
        model.RoomsReceived -= OnRoomsReceived;
        model.UserPathChanged -= OnUserPathChanged;
        model.StateChanged -= OnStateChanged;
        _selected = null;
    }

    void OnUserPathChanged(UserPathState state) => View.SetCreateButtonInteractive(state == UserPathState.EnterLobbyScreen);

    void OnStateChanged()
    {
        foreach (var row in View.Rows)
            row.CanJoin = model.CanSearch;
    }

    // Quick games find their players by themselves.
    void OnRoomsReceived(IReadOnlyList<Room> rooms)
    {
        // Taken before _rooms is replaced. If A, B, C were shown and D, C, A arrive, the order
        // becomes A, C, D: known tables sort by their old place, and new ones follow in the order
        // they came, as OrderBy is stable.
        var earlier = _rooms.Select(room => room.Id).ToList();
        _rooms =
        [
            .. rooms
                .Where(room => room.GameSettings.BetValue is not (0 or FAST_LAUNCH_BET))
                .OrderBy(room => earlier.IndexOf(room.Id) is >= 0 and var place ? place : int.MaxValue),
        ];
        View.ShowEmpty(_rooms.Count == 0);
        View.SetRowCount(_rooms.Count);
        foreach (var (row, room) in View.Rows.Zip(_rooms))
            row.Initialize(room, OnSelect);
        // A chosen table that has gone is forgotten, so the next press chooses again instead of
        // joining.
        Select(_rooms.Any(room => room.Id == _selected) ? _selected : null);
        OnStateChanged();
    }

    void Select(string? roomId)
    {
        _selected = roomId;
        foreach (var (row, room) in View.Rows.Zip(_rooms))
            row.Select(room.Id == roomId);
    }

    void OnSelect(string roomId)
    {
        if (model.CurrentPathState == UserPathState.CreateNewRoom)
            model.UserGoToPathState(UserPathState.EnterLobbyScreen);
        if (roomId == _selected)
            model.Join(roomId);
        else
            Select(roomId);
    }

    void OnClickBetPanelCreateRoom()
    {
        // What he played last, as far as he can still pay it.
        BetChecker.Initialize(BetMode.LobbySolo);
        var saved = Variables.SavedBet;
        // A saved index of 5 with 3 as the highest possible becomes 3. The inner Max keeps the
        // upper bound from falling below 0, where Clamp would throw.
        int index = Math.Clamp(saved.BetIndex, 0, Math.Max(0, BetChecker.MaxPossibleBetIndex));
        model.ChangeGameMode(saved.TeamMode, saved.Quick, saved.WithoutBoosters);
        model.ChangeBet(index, BetChecker.GetBetValueByIndex(index));
        model.UserGoToPathState(UserPathState.CreateNewRoom);
    }
}
