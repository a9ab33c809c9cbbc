/*
 * Builds the bar over the menus and offers UITopPanelController small switches for its parts. On
 * the left are a home and a back button and the player's plate, in the middle the screen's title,
 * and on the right the purse with the tasks, options and exit buttons. Showing or hiding home or
 * back goes through MakeWay, which shifts the plate to leave them room. Being visible and being
 * usable are set separately, and the two properties that Escape relies on ask for both.
 */
using Mercavia.Engine;
using R3;
using SkiaSharp;

namespace Mercavia;

/// <summary>What stands over every screen of the menus: the way back, who plays, where he is, and what he has.</summary>
public sealed class UITopPanel : BaseView
{
    /// <summary>Code of a currency in the purse.</summary>
    public const string Chips = "ch",
        Gold = "gg";

    /// <summary>
    /// How far the player's plate moves aside: a button of 76 and a gap of 20.
    /// </summary>
    const float Way = 96;

    Button _playerProfileButton = null!;
    TileButton _backButton = null!,
        _homeButton = null!,
        _exitFromGameButton = null!,
        _optionsButton = null!,
        _tasksButton = null!;
    SceneObject _player = null!;
    Text _playerName = null!,
        _screenName = null!;

    public Purse Purse { get; private set; } = null!;

    public Avatar AvatarPlaceHolder { get; private set; } = null!;

    /// <summary>
    /// Visible is not enough: while SetLobbyTimerInteractable(false) holds, the home button can
    /// still be seen, yet this is false, and the controller's Escape does not go back on its
    /// account.
    /// </summary>
    public bool IsHomeButtonShowed => _homeButton is { Interactable: true, Object.Active: true };

    public bool BackButtonShowed => _backButton is { Interactable: true, Object.Active: true };

    /// <summary>
    /// Each source named here is answered by an action in UITopPanelController.OnBindAction; a new
    /// button needs both halves.
    /// </summary>
    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        Purse.Plus.BindSource(binder, EventSource.HudStoreBtn);
        _playerProfileButton.BindSource(binder, EventSource.HudProfileBigBtn);
        _tasksButton.BindSource(binder, EventSource.HudTasksBtn);
        _optionsButton.BindSource(binder, EventSource.HudOptionsBtn);
        _exitFromGameButton.BindSource(binder, EventSource.HudCloseBtn);
        _backButton.BindSource(binder, EventSource.TopPanelBackButton);
        _homeButton.BindSource(binder, EventSource.TopPanelHomeButton);
    }

    public void ShowBackButton(bool isShown)
    {
        _backButton.Object.Active = isShown;
        MakeWay();
    }

    public void ShowHomeButton(bool isShown)
    {
        _homeButton.Object.Active = isShown;
        MakeWay();
    }

    /// <summary>
    /// Looks at both buttons afresh each time, so it does not matter which is switched first. If
    /// either is active the plate stands at Space.Screen + 96, if neither at Space.Screen; its
    /// height on the screen is kept.
    /// </summary>
    void MakeWay()
    {
        bool isAway = _backButton.Object.Active || _homeButton.Object.Active;
        _player.Rect.AnchoredPosition = new(Space.Screen + (isAway ? Way : 0), _player.Rect.AnchoredPosition.Y);
        _playerProfileButton.Settle();
    }

    public void SetExitButtonActive(bool isActive) => _exitFromGameButton.Object.Active = isActive;

    /// <summary>Without a profile to show, his plate only says who plays.</summary>
    public void ShowProfile(bool isShown) => _playerProfileButton.Enabled = isShown;

    public void ShowStore(bool isShown) => Purse.ShowPlus(isShown);

    public void ShowTasks(bool isShown) => _tasksButton.Object.Active = isShown;

    /// <summary>Shows how many rewards can be taken.</summary>
    public void FollowTasks(Observable<int> rewards) => _tasksButton.Badge.Follow(rewards);

    public void SetScreenRxLocale(LocaleKey title) => _screenName.Say(title);

    public void SetPlayerName(string name) => _playerName.Content = name;

    /// <summary>A match is about to start: nobody walks away to a shop.</summary>
    public void SetMatchInteractable(bool isInteractable) =>
        (_playerProfileButton.Interactable, Purse.Plus.Interactable) = (isInteractable, isInteractable);

    /// <summary>
    /// Locks the exit and home buttons but leaves the back button as it is.
    /// </summary>
    public void SetLobbyTimerInteractable(bool isInteractable) =>
        (_exitFromGameButton.Interactable, _homeButton.Interactable) = (isInteractable, isInteractable);

    [Template(WindowNames.UITopPanel)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UITopPanel>();
        // Home and back take the very same spot, so at most one should be active at a time.
        // UITopPanelController.OnScreenChanged sees to that.
        view._homeButton = Kit.IconButton(root, Glaze.Shell, Symbol.HouseFill, 76).Place(Space.Screen, 24);
        view._backButton = Kit.IconButton(root, Glaze.Shell, Symbol.ArrowLeftBold, 76).Place(Space.Screen, 24);

        var player = view._player = root.AddRect("Player");
        player.Rect.Place(Space.Screen, 20, 280, 88);
        // The whole area of 280 by 88 belongs to the profile button, picture included. That is why
        // the plate inside it is told to take no hits.
        player.Add<HitArea>();
        view._playerProfileButton = player.Add<Button>();
        player.Add<FocusMark>().Radius = 44;
        // The plate begins at 44, the middle of the picture of 88, and ends at 44 + 236 = 280, the
        // edge of the area. The name starts 62 further in, at 106, and so clears the picture.
        // Above and below, 17 + 54 + 17 fills the height of 88. Changing one of these sizes means
        // working out the others again.
        var plate = Plates.Add(player).Place(44, 17, 236, 54);
        plate.TakesHits = false;
        // The button sits on the parent, not on the plate, so the plate has to be told of each
        // change of state to look pressed or locked.
        view._playerProfileButton.StateChanged += state => plate.ChangeTo(Plates.Look(state));
        view._playerName = Kit.Text(plate.Object, TextStyle.Name).Toned(SKColors.White).Fill(62, 0, 20, 0);
        view._playerName.KeepsSide = true;
        view.AvatarPlaceHolder = Kit.Avatar(player, PlayerColor.Blue.Glaze(), default, 88).Place(0, 0);

        view._screenName = Kit.Title(root).OnWater().Aligned(Alignment.Center).At(.5f, 0, 0, 34, 640, 60);
        var right = root.AddRect("Right").Add<RowLayout>().At(1, 0, -Space.Screen, 26, 700, 74);
        (right.Alignment, right.Spacing) = (Alignment.Right, Space.Normal);
        // Each code is paired with the picture of its coin here; the amounts come later, when the
        // controller calls Purse.Follow.
        view.Purse = Purse.Add(right.Object, (Chips, Coins.Chip), (Gold, Coins.Gold)).Sized(0, 54);
        view._tasksButton = Kit.IconButton(right.Object, Glaze.Night, Symbol.ListChecksBold, 74);
        view._optionsButton = Kit.IconButton(right.Object, Glaze.Night, Symbol.GearSixFill, 74);
        view._exitFromGameButton = Kit.IconButton(right.Object, Glaze.Night, Symbol.SignOutBold, 74);
    }
}
