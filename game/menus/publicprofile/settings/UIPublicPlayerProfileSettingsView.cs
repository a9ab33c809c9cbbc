/*
 * Shows the settings window for a public profile: the player on the left, two columns of showcase
 * slots on the right. Build makes the parts once, and the slots hang under _choices, which the
 * placeholder holds as its contents. The controller then calls ShowLoading, and later either
 * ShowFailure or ShowFriends and ShowChoices. Edits stay in the dropdowns until AchievementChoice,
 * AnalyticsChoice and IsOpenToFriendRequests are read, so no separate copy of them has to be kept
 * in step.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Who the player is on the left, with his number hidden; on the right each line that others see is itself the choice.</summary>
public sealed class UIPublicPlayerProfileSettingsView : UIWindowCommonView
{
    /// <summary>
    /// One fixed length for every number, so the mask doesn't tell how long the one behind it is.
    /// </summary>
    const string HIDDEN_NAME = "****************";

    const float CopyIdTooltipShowTime = 1,
        Height = 772;

    readonly List<ShowcaseSlot> _achievementsSlots = [],
        _analyticsSlots = [];
    Text _playerNameText = null!,
        _playerIdText = null!,
        _friendsCountText = null!;
    TileButton _showIdButton = null!,
        _copyIdButton = null!;
    Dropdown _friendsStatusSlot = null!;
    SceneObject _choices = null!;
    Placeholder _placeholder = null!;
    UITooltipView? _copied;

    public SelectedCharacterPreview Pawn { get; private set; } = null!;

    /// <summary>
    /// Place 0 is the open one because AddPerson gives that text first; ShowFriends sets the place
    /// by the same rule. The three have to change together.
    /// </summary>
    public bool IsOpenToFriendRequests => _friendsStatusSlot.Value == 0;

    public IReadOnlyList<int> AchievementChoice => [.. _achievementsSlots.Select(slot => slot.Selected)];

    public IReadOnlyList<int> AnalyticsChoice => [.. _analyticsSlots.Select(slot => slot.Selected)];

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _showIdButton.BindSource(binder, EventSource.WndPublicPlayerProfileShowId, id);
        _copyIdButton.BindSource(binder, EventSource.WndPublicPlayerProfileCopyId, id);
        _friendsStatusSlot.BindSource(binder, EventSource.WndPublicPlayerProfileSettingsFriendsStatusDropdown, id);
        // The slots of a column share one source. The controller doesn't depend on telling them
        // apart, as it reads all of them when it saves.
        foreach (var slot in _achievementsSlots)
            slot.Bind(binder, EventSource.WndPublicPlayerProfileSettingsAchievementDropdown, id);
        foreach (var slot in _analyticsSlots)
            slot.Bind(binder, EventSource.WndPublicPlayerProfileSettingsAnalyticsDropdown, id);
    }

    public void SetPlayerName(string name) => _playerNameText.Content = name;

    /// <param name="id">Null hides it.</param>
    public void SetPlayerId(string? id)
    {
        _playerIdText.Content = id ?? HIDDEN_NAME;
        // The sign shows what a press will do: the open eye while the number is hidden, the
        // crossed one while it's seen.
        _showIdButton.Icon!.Picture = id == null ? Symbol.EyeFill : Symbol.EyeSlashFill;
    }

    public void ShowLoading() => _placeholder.ShowLoading();

    public void ShowFailure(Action again) => _placeholder.ShowFailure(again);

    public void ShowFriends(int count, int most, bool isOpen)
    {
        _friendsCountText.Content = $"{count}/{most}";
        // Locked since AddPerson, because until now its value wasn't the player's own setting.
        _friendsStatusSlot.Interactable = true;
        _friendsStatusSlot.SetSilently(isOpen ? 0 : 1);
    }

    /// <summary>What could be shown, and the place of what is.</summary>
    public void ShowChoices(
        IReadOnlyList<ShowcaseLine?> achievements,
        IEnumerable<int> shownAchievements,
        IReadOnlyList<ShowcaseLine?> analytics,
        IEnumerable<int> shownAnalytics
    )
    {
        _placeholder.ShowEmpty(false);
        // Slots and selections are paired in order, and Zip stops at the shorter: a selection too
        // many is dropped, and a slot without one isn't filled.
        foreach (var (slot, selected) in _achievementsSlots.Zip(shownAchievements))
            slot.Fill(achievements, selected);
        foreach (var (slot, selected) in _analyticsSlots.Zip(shownAnalytics))
            slot.Fill(analytics, selected);
    }

    /// <summary>Says for a moment that the number is on the clipboard.</summary>
    public void ShowCopyIdTooltip()
    {
        // Made at the first copy and kept for the next ones.
        _copied ??= UITooltipView.Add(_copyIdButton, Locales.GameUI.ViralityTxtPlayerIdCopiedTxt);
        _copied.ShowForSeconds(CopyIdTooltipShowTime);
    }

    void AddPerson(SceneObject body, Glaze own)
    {
        var stage = Kit.Surface(body, new TileLook(own, Radius.Panel, Edge.Button, Gloss: false, Shadow: false, Ornament: .12f))
            .Place(0, 0, 496, Height)
            .Object;
        // 560 wide on a stage of 496, so it reaches 32 over each side; it mustn't catch presses
        // meant for others.
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, 0, 0, -60, 560, 560).TakesHits = false;
        Kit.Surface(stage, new PierLook()).At(.5f, 0, 0, 196, 400, 200);
        Pawn = SelectedCharacterPreview.Add(stage, 3.8f).Place(248, 286, 0, 0);
        _playerNameText = Kit.Title(stage).On(own).Beside().Place(28, 394, 260, 54);
        // The name is shown as it's written, with no tags read out of it.
        _playerNameText.Tags = false;
        var friends = Kit.Surface(stage, new PlateLook(own.Edge.Faint(.62f), 100)).At(1, 0, -24, 394, 172, 56).Object;
        Kit.Icon(friends, Symbol.UsersThreeFill, 34, SKColors.White).At(0, .5f, 18, 0);
        _friendsCountText = Kit.Text(friends, TextStyle.Name).Toned(SKColors.White).Aligned(Alignment.Center).Fill(54, 0, 14, 0);

        var number = Kit.Surface(stage, new PlateLook(Paper.White, Radius.Button)).Place(20, 462, 456, 96).Object;
        Kit.Label(number, new LocaleKey("profile_txt_number")).Beside().Place(22, 12, 260, 28);
        _playerIdText = Kit.Text(number, TextStyle.Strong).Toned(Ink.Soft).Beside().Place(22, 44, 266, 40);
        // The two buttons take 294 to 362 and 374 to 442, so the number's text, which ends at 288,
        // stays clear of them.
        _showIdButton = Kit.IconButton(number, Glaze.Shell, Symbol.EyeFill, 68).At(1, .5f, -94, -1);
        _copyIdButton = Kit.IconButton(number, Glaze.Sea, Symbol.CopyFill, 68).At(1, .5f, -14, -1);

        _friendsStatusSlot = Kit.DropDown(
                stage,
                Localization.GetTranslation("virality_txt_open_to_friendship"),
                Localization.GetTranslation("virality_txt_close_to_friendship")
            )
            .Place(20, 570, 456, 62);
        _friendsStatusSlot.Interactable = false;
    }

    void AddSlots(float x, Phrase name, List<ShowcaseSlot> slots, int count, bool hasBar)
    {
        const float Head = 60,
            Gap = 10;
        var list = Kit.Hollow(_choices, Radius.Panel).Place(x, 0, 440, Height).Object;
        Kit.Heading(list, name).Place(24, 10, 390, 46);
        // What is left under the head is shared out, with a gap for each slot and 6 to spare. Two
        // slots would get (772 - 60 - 20 - 6) / 2 = 343 each, at 60 and 413.
        float height = (Height - Head - Gap * count - 6) / count;
        for (int i = 0; i < count; i++)
            slots.Add(ShowcaseSlot.Add(list, height, hasBar).Place(16, Head + i * (height + Gap)));
    }

    [Template(WindowNames.UIPublicPlayerProfileSettings)]
    static void Build(SceneObject root)
    {
        var own = PlayerColor.Blue.Glaze();
        var view = root.Add<UIPublicPlayerProfileSettingsView>();
        var body = view.Frame(Locales.GameUI.ViralityTxtPublicProfile, 1480, 920, own).Body;
        view.AddPerson(body, own);
        var room = body.AddRect("Showcase");
        room.Rect.Place(520, 0, 896, Height);
        view._placeholder = Kit.Placeholder(room);
        view._choices = room.AddRect("Choices");
        view._choices.Rect.Fill();
        view._placeholder.Contents = view._choices;
        view.AddSlots(0, Locales.GameUI.ViralityTxtPublicAchievements, view._achievementsSlots, Showcase.Achievements, hasBar: false);
        // The columns are 440 wide with 16 between them: 456 + 440 = 896, which fills the room.
        view.AddSlots(456, Locales.GameUI.ViralityTxtMatchAnalytics, view._analyticsSlots, Showcase.Analytics, hasBar: true);
    }
}
