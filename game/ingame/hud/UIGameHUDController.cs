/*
 * Connects the events of a match to the HUD's view, and passes calls from the rest of the game on
 * to the panel of the player concerned. Initialize makes the view and the panels first, then
 * subscribes to turns, player states, rooms, claims and options, and pairs these subscriptions
 * with an AtClose that undoes them. PlaceInView is what ties a player to his panel in the view.
 * News about players is queued in the notes, where its text is made only when it is due.
 */
using System.Numerics;
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Keeps the players' panels round the board in step with the match. Others find their panels through it.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndGameHud)]
public sealed partial class UIGameHUDController(IContext context, GameView match, GameplayMessaging messages, HUDSmilesSender sender)
    : Window<LogicAtomWindowGameplay>(context),
        IGameHud
{
    IReadOnlyList<PlayerPanelController> _panels = [];
    UIGameHUD _view = null!;
    UIClaimVictoryController _claim = null!;

    IPvpRegionSettingService? Regions => Context.Get<IPvpRegionSettingService>();

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UIGameHUD>(binder, WindowNames.UIGameHUD, GUILayer.TopWindows);
        // Has to come before the keys and the emoji are set up, as both look for their panels in
        // _panels.
        _panels = new GameplayPlayerPanelFactory(Context, _view.Panels, match.Timeline).Create(match.Board.PlayersHolder.Players);
        foreach (var panel in _panels)
        {
            panel.ListenToKeys();
            panel.FollowTime(match.TurnTimer);
        }
        FollowTurn();
        // Bots and this client's own player are left out, so the notes tell only of other people
        // coming and going.
        foreach (var player in match.Board.PlayersHolder.Players.Where(player => !player.IsBot && !player.NetPlayer.IsMine))
            FollowState(player);
        InitializeKeys();
        InitializeSmiles();
        AtClose(() =>
        {
            foreach (var panel in _panels)
                panel.Release();
        });
        _claim = new UIClaimVictoryController(Context, match.Board.PlayersHolder, messages, _view.ClaimVictory);
        AtClose(_claim.Release);
        // The removal below makes a new delegate that equals this one by its object and method, so
        // _claim must stay the same object until the window closes. The same holds for _view and
        // ShowDouble.
        match.Board.Events.PlayerSleeps += _claim.TakeForSleeper;
        AtClose(() => match.Board.Events.PlayerSleeps -= _claim.TakeForSleeper);
        match.Board.Events.Double += _view.ShowDouble;
        AtClose(() => match.Board.Events.Double -= _view.ShowDouble);
        match.ZoomService.Zoomed.Subscribe(_view.SetZoomed).AddTo(_view);
        // Who plays without an account has nothing to buy with.
        _view.ShowGoldStore(LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndGoldStore) && Context.Get<IStore>() != null);
        // Read once here, as the event brings only later changes.
        _view.ShowZoom(!Variables.DoDisableZoom);
        Variables.DisableZoomOptionsChanged += OnZoomOptionChanged;
        AtClose(() => Variables.DisableZoomOptionsChanged -= OnZoomOptionChanged);
        EnablePing(Variables.DoShowPing);
        Variables.ShowPingChanged += OnPingOptionChanged;
        AtClose(() => Variables.ShowPingChanged -= OnPingOptionChanged);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndGameHudPauseBtn, Escape);
        binder.BindAction(EventSource.WndGameHudShowSmilesBtn, OnClickShowSmilesButton);
        // The miss area is switched on as the emoji panel opens, so the button's own toggle closes
        // the panel when pressed from there.
        binder.BindAction(EventSource.WndGameHudMissClick, OnClickShowSmilesButton);
        // The lambda reads _claim at the press, so binding does not depend on Initialize having
        // set it yet.
        binder.BindAction(EventSource.ClaimVictory, () => _claim.OnClaimButtonClicked());
        binder.BindAction(EventSource.WndButtonOpenGoldStore, () =>
        {
            if (match.MaySpend)
                LobbyUIManager.ShowGoldStore();
        });
    }

    /// <summary>Back opens the menu of the match.</summary>
    public override void Escape() => match.UIManager.ShowWindow(LogicAtomWindowGameplay.WndGamePause);

    /// <summary>Leaves only the players and the menu, whose button it gives.</summary>
    public SceneObject HideForTutorial()
    {
        _view.HideForTutorial();
        EnablePing(false);
        // Found because the view registers the button for this source in
        // RegisterManagedUIElements; without that entry the lesson would get null.
        return GetElement(EventSource.WndGameHudPauseBtn)!;
    }

    /// <summary>Shows how fast the table answers, where there is one to ask.</summary>
    public void EnablePing(bool isOn)
    {
        // A table inside this program has no line.
        _view.Ping.Object.Active = isOn && Regions?.CurrentRegionCode != null;
        // An active ping means that a region code was found, so there is a service to follow. With
        // the option on but no code, the ping stays hidden and follows nothing.
        if (_view.Ping.Object.Active)
            _view.Ping.Follow(Regions!);
    }

    public IReadOnlyList<RectTransform> GetDicesThrowTransform(int place) => _view.Panels[place].DicesThrowTarget;

    public void ShowTurn(Player? player)
    {
        // Each panel is told, so the one that had the turn before loses it. With no player the
        // comparison with null is false everywhere, and nobody has the turn.
        for (int place = 0; place < _view.Panels.Count; place++)
            _view.Panels[place].SetTurn(place == player?.PlaceInView);
    }

    public string? NameOf(Player player) => _view.Alive() ? _view.Panels[player.PlaceInView].PlayerName : null;

    public Vector3 GetPanelPosition(Player player)
    {
        var panel = _view.Panels[player.PlaceInView].Rect;
        return new Vector3(panel.ToWorld((panel.Min + panel.Max) / 2), 0);
    }

    /// <summary>
    /// Searched by place rather than indexed, so a place without a panel is passed over silently.
    /// </summary>
    public void ShowSumNext(int place) => _panels.FirstOrDefault(panel => panel.Player.PlaceInView == place)?.ShowSumNext();

    public void ShowChange(int place, long change, float delay) =>
        _view.Panels[place].ShowChange(change, delay, match.ZoomService.IsZoomed);

    /// <summary>
    /// The words are fixed at the call, unlike those of FollowState, which are made when the note
    /// is due.
    /// </summary>
    public void Tell(Player about, string words) => _view.Notes.Add(about.Color, () => words);

    /// <summary>Options, shop or rules may hide from somebody here that he has the turn.</summary>
    void FollowTurn()
    {
        // The sign hangs in the Splash layer and not under the view, so it has to be destroyed
        // separately.
        var sign = TurnSign.Add(UIRoot.GuiLayerHolder.GetLayer(GUILayer.Splash)!.Transform.Object);
        AtClose(sign.Object.Destroy);
        match.TurnTimer.ProgressChanged += ShowTime;
        AtClose(() => match.TurnTimer.ProgressChanged -= ShowTime);

        void ShowTime(int place, float left)
        {
            var player = match.Board.PlayersHolder.Players.First(player => player.PlaceInView == place);
            // Counts as hidden only for a person playing here, while the pause menu or a lobby
            // window with an InputOrder of 0 or more is open. Windows below 0 don't count.
            bool isHidden =
                player.IsLocalPerson
                && (
                    match.UIManager.IsWindowOpened(LogicAtomWindowGameplay.WndGamePause)
                    || LobbyUIManager.OpenedWindows.Any(static window => window.InputOrder >= 0)
                );
            // Each tick passes either the time left or 0, so opening or closing a window takes
            // effect with the next tick.
            sign.Show(player.Color, isHidden ? left : 0);
        }
    }

    /// <summary>Tells whether he is here, as it is by then: he may come and go faster than that can be read.</summary>
    void FollowState(Player player)
    {
        // The first is the state last told, beginning with the present one. The second is true
        // while a note about this player is queued, so he has at most one there however often his
        // state changes.
        var (told, isWaiting) = (player.PlayerState, false);
        player.PlayerStateChanged += OnStateChanged;
        AtClose(() => player.PlayerStateChanged -= OnStateChanged);

        void OnStateChanged()
        {
            if (isWaiting)
                return;
            isWaiting = true;
            _view.Notes.Add(player.Color, TakeNews);
        }

        string? TakeNews()
        {
            // Cleared before the state is compared, so that the next change can queue a note
            // again, even if this one comes to nothing.
            isWaiting = false;
            // Someone who drops out and is back in his old state before the note is due equals
            // what was told, and null drops the note. If he went from Disconnected to Left
            // meanwhile, only Left is told.
            if (told == player.PlayerState)
                return null;
            told = player.PlayerState;
            return DescribeState(player);
        }
    }

    /// <summary>
    /// Any state but the three named reads as a normal return, so a new PlayerState gets that text
    /// unless it has its own case.
    /// </summary>
    string DescribeState(Player player) =>
        Localization.GetTranslation(
            player.PlayerState switch
            {
                PlayerState.Disconnected => "feedback_txt_disconnect",
                PlayerState.Left => "lobby_client_disconnected",
                PlayerState.Reconnecting => "feedback_txt_player_return_catch",
                _ => "feedback_txt_player_return_normal",
            },
            match.NameOf(player)
        );

    public void ShowDiceSumText(Player player, string text) => _view.Panels[player.PlaceInView].ShowDiceSumText(text);

    public void HideDiceSumText(Player player) => _view.Panels[player.PlaceInView].HideDiceSumText();

    public void ShowHintBubble(Player player, LocaleKey key) => _view.Panels[player.PlaceInView].ShowHintBubble(key);

    public void HideHintBubble(Player player) => _view.Panels[player.PlaceInView].HideHintBubble();

    /// <summary>Each special room has a key, which its owner's panel shows.</summary>
    void InitializeKeys()
    {
        foreach (var room in match.Board.Map.GetCellsByCondition(cell => cell.CellData.CellType == CellType.AliceRoom))
        {
            room.OwnerChanged += AliceRoomOwnerChanged;
            AtClose(() => room.OwnerChanged -= AliceRoomOwnerChanged);
            // The event tells only of later changes, so a room that is owned already gives its key
            // here.
            KeysOf(room.GetOwner())?.AddAdditionalElement();
        }
    }

    void AliceRoomOwnerChanged(Cell room, Player? owner, Player? before)
    {
        // Runs once for each room that changes hands: an owner of two who loses one has one key
        // taken away. Either side may be null, when a room was free or becomes free.
        KeysOf(before)?.RemoveAdditionalElement();
        KeysOf(owner)?.AddAdditionalElement();
    }

    /// <summary>
    /// Null when no panel has this player, which the callers pass over with a null check.
    /// </summary>
    PlayerViewAdditionalElementsHolder? KeysOf(Player? player) => _panels.FirstOrDefault(panel => panel.Player == player)?.View.Keys;

    void OnZoomOptionChanged(object? sender, bool isDisabled) => _view.ShowZoom(!isDisabled);

    void OnPingOptionChanged(object? sender, bool isShown) => EnablePing(isShown);
}
