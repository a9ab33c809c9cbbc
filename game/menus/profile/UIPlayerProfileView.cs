using Mercavia.Engine;

namespace Mercavia;

/// <summary>The player's party on his board, doors to what can be changed below it, and on the right who he is.</summary>
public sealed partial class UIPlayerProfileView : UIAnimatedWindowView
{
    const float CopyIdTooltipShowTime = 1;

    readonly Dictionary<EventSource, TileButton> _doors = [];
    Text _playerName = null!,
        _wonGames = null!,
        _profileID = null!,
        _regionCode = null!;
    TileButton _copyProfileIdButton = null!;
    Button _trophyButton = null!;
    UITooltipView? _copied;

    public ProfileStage Stage { get; private set; } = null!;

    public TrophyPlate Trophy { get; private set; } = null!;

    public Avatar AvatarPlaceholder { get; private set; } = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _copyProfileIdButton.BindSource(binder, EventSource.WndPlayerProfileCopyId, id);
        _trophyButton.BindSource(binder, EventSource.WndPlayerProfileSelectAchievementBtn, id);
        foreach (var (control, door) in _doors)
            door.BindSource(binder, control, id);
    }

    public void ShowDoor(EventSource control, bool isShown)
    {
        var door = _doors[control];
        // The one to the regions stands in a line of its own.
        (control == EventSource.WndPlayerProfileSelectServer ? door.Object.Parent! : door.Object).Active = isShown;
    }

    public void SetPlayerName(string name) => _playerName.Content = name;

    public void SetWonGames(int count) => _wonGames.Say(Locales.GameUI.ProfileTxtStatWins(count));

    public void SetProfileID(string id) => _profileID.Content = id;

    public void SetRegionCodeTextRxLocale(LocaleKey region) => _regionCode.Translate(region);

    /// <summary>Nobody changes it at a table.</summary>
    public void EnableServerSelection(bool isEnabled) => _doors[EventSource.WndPlayerProfileSelectServer].Interactable = isEnabled;

    /// <summary>Says for a moment that the number is on the clipboard.</summary>
    public void ShowCopied()
    {
        _copied ??= UITooltipView.Add(_copyProfileIdButton, Locales.GameUI.ViralityTxtPlayerIdCopiedTxt);
        _copied.ShowForSeconds(CopyIdTooltipShowTime);
    }
}
