using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What stands over every screen of the menus: the way back, who plays, where he is, and what he has.</summary>
public sealed class UITopPanel : BaseView
{
    /// <summary>Code of a currency in the purse.</summary>
    public const string Chips = "ch",
        Gold = "gg";

    const float Way = 96;

    TileButton _backButton = null!,
        _homeButton = null!,
        _exitFromGameButton = null!,
        _playerProfileButton = null!,
        _optionsButton = null!,
        _tasksButton = null!;
    SceneObject _player = null!;
    Text _playerName = null!,
        _screenName = null!;
    Purse _purse = null!;

    public Avatar Avatar { get; private set; } = null!;

    public bool IsHomeButtonShowed => _homeButton is { Interactable: true, Object.Active: true };

    public bool BackButtonShowed => _backButton is { Interactable: true, Object.Active: true };

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _purse.Plus.BindSource(binder, EventSource.HudStoreBtn);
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

    void MakeWay()
    {
        bool isAway = _backButton.Object.Active || _homeButton.Object.Active;
        _player.Rect.AnchoredPosition = new(Space.Screen + (isAway ? Way : 0), _player.Rect.AnchoredPosition.Y);
    }

    public void SetExitButtonActive(bool isActive) => _exitFromGameButton.Object.Active = isActive;

    public void SetMoney(string currency, string sum) => _purse[currency].Content = sum;

    public void ShowStore(bool isShown) => _purse.Plus.Object.Active = isShown;

    public void ShowTasks(bool isShown) => _tasksButton.Object.Active = isShown;

    /// <summary>A reward can be taken.</summary>
    public void SetTasksButtonState(bool isUpdated) => _tasksButton.Badge.Content = isUpdated ? "1" : "";

    public void SetScreen(LocaleKey title) => _screenName.Say(title);

    public void SetPlayerName(string name) => _playerName.Content = name;

    /// <summary>A match is about to start: nobody walks away to a shop.</summary>
    public void SetMatchInteractable(bool isInteractable)
    {
        (_playerProfileButton.Interactable, _purse.Plus.Interactable) = (isInteractable, isInteractable);
        _playerName.Toned(isInteractable ? SKColors.White : Glaze.Slate.Text);
    }

    public void SetLobbyTimerInteractable(bool isInteractable) =>
        (_exitFromGameButton.Interactable, _homeButton.Interactable) = (isInteractable, isInteractable);

    [Template(WindowNames.UITopPanel)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UITopPanel>();
        view._homeButton = Kit.IconButton(root, Glaze.Shell, Symbol.HouseFill, 76).Place(Space.Screen, 24);
        view._backButton = Kit.IconButton(root, Glaze.Shell, Symbol.ArrowLeftBold, 76).Place(Space.Screen, 24);
        view._exitFromGameButton = Kit.IconButton(root, Glaze.Shell, Symbol.SignOutBold, 76).Place(Space.Screen, 24);

        view._playerProfileButton = Kit.Tile(root, Glaze.Night).Place(Space.Screen, 20, 280, 88);
        var player = view._player = view._playerProfileButton.Object;
        view._playerProfileButton.Skin.Shadow = false;
        player.Add<HitArea>();
        (view._playerProfileButton.Skin.Radius, view._playerProfileButton.Skin.Gloss) = (44, false);
        view._playerName = Kit.Text(view._playerProfileButton.Face, TextStyle.Name).Toned(SKColors.White).Fill(106, 0, 20, 6);
        view.Avatar = Kit.Avatar(view._playerProfileButton.Face, PlayerColor.Blue.Glaze(), default, 88).Place(0, -3);

        view._screenName = Kit.Title(root).OnWater().Aligned(Alignment.Center).At(.5f, 0, 0, 34, 640, 60);
        view._purse = Purse.Add(root, (Chips, Coins.Chip), (Gold, Coins.Gold)).At(1, 0, -212, 37, 0, 54);
        view._tasksButton = Kit.IconButton(root, Glaze.Night, Symbol.CheckSquareOffsetFill, 74).At(1, 0, -118, 26);
        view._optionsButton = Kit.IconButton(root, Glaze.Night, Symbol.GearSixFill, 74).At(1, 0, -28, 26);
    }
}
