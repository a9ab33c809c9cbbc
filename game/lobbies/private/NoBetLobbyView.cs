using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Four seats that the host fills, the board and its rules below them, and the way to the match.</summary>
public sealed partial class NoBetLobbyView : UIAnimatedWindowView
{
    readonly List<LobbySeat> _seats = [];
    TileButton _play = null!,
        _map = null!,
        _idButton = null!,
        _hideButton = null!;
    SceneObject _number = null!,
        _mapPicture = null!;
    Text _mapName = null!,
        _id = null!;
    Toggle _quick = null!,
        _boosters = null!,
        _teams = null!;
    string _tableId = "";

    public IReadOnlyList<LobbySeat> Seats => _seats;

    /// <summary>Where friends stand who can be called.</summary>
    public SceneObject SocialPanelPlaceHolder { get; private set; } = null!;

    public Toggle Quick => _quick;

    public Toggle Boosters => _boosters;

    public Toggle Teams => _teams;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _play.BindSource(binder, EventSource.WndDummyNoBetPlayButton);
        _map.BindSource(binder, EventSource.PanelSelectMapButton);
        _idButton.BindSource(binder, EventSource.WndDummyNoBetPanelTableIdButton);
        _hideButton.BindSource(binder, EventSource.WndDummyNoBetPanelTableIdHideButton);
        foreach (var (slot, seat) in _seats.Index())
            seat.Bind(binder, slot);
    }

    public override void RegisterManagedUIElements(IDictionary<(EventSource Source, int Id), SceneObject?> elements)
    {
        elements[(EventSource.WndDummyNoBetPlayButton, 0)] = _play.Object;
        foreach (var (slot, seat) in _seats.Index())
            elements[(EventSource.WndDummyNoBetAiLevelBtn, slot)] = seat.Bot.Object;
    }

    public void SetPlayButton(PlayButtonState state)
    {
        bool isPlay = state != PlayButtonState.Cancel;
        _play.Glaze = isPlay ? Glaze.Sun : Glaze.Shell;
        _play.Say(isPlay ? Locales.GameUI.CreateroomBtnCreateMatchmaking : Locales.GameUI.GuiBtnCancel);
        _play.Interactable = state is PlayButtonState.Play or PlayButtonState.Cancel;
    }

    /// <param name="isMaster">Others only look at the rules.</param>
    public void SetRules(LocaleKey map, Sprite? picture, GameModeSettings mode, bool isMaster)
    {
        _mapName.Say(map);
        _mapPicture.Get<Surface>()!.Look = picture == null ? null : new FramedLook(picture);
        _quick.SetSilently(mode.TimeMode == GameTimeMode.QuickGame);
        _boosters.SetSilently(mode.GadgetsMode != GadgetsMode.NoGadgets);
        _teams.SetSilently(mode.ModeTwoWithTwo);
        (_quick.Interactable, _boosters.Interactable, _teams.Interactable) = (isMaster, isMaster, isMaster);
        _map.Object.Active = isMaster;
    }

    /// <param name="id">Empty for a table that nobody else can reach.</param>
    public void SetTableId(string id)
    {
        _tableId = id;
        _number.Active = id.Length > 0;
        ShowTableId(false);
    }

    public void ShowTableId(bool isShown) => _id.Content = isShown ? _tableId : new string('•', _tableId.Length);
}
