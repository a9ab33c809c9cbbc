/*
 * Lays out the team lobby once and afterwards only fills it and switches its parts on and off.
 * Build adds the view, the piers, the right column and the frame, and the other methods need the
 * fields that this sets. The right column has two faces in one place, friends and rules for the
 * host and the match panel for a guest, and ShowFriends swaps them. Presses go out through the
 * binder as event sources, and callers decide which buttons are shown.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Two friends on joined piers, behind them the piers of the pair that they look for; stakes on the left, friends to call on the right.</summary>
public sealed class TeamLobbyView : LobbyView
{
    /// <summary>
    /// Both pairs are centred on Middle: the own piers stand at 935 - 196 = 739 and 935 + 196 =
    /// 1131, the rivals 125 to each side of it, at 810 and 1060.
    /// </summary>
    const float Middle = 935,
        Apart = 196,
        OwnY = 700,
        RivalsY = 330,
        PlateY = 753;

    /// <summary>
    /// In _own the left pier comes first: its swipe and the arrows beside it change the pawn, while
    /// the kick button stands beside the second.
    /// </summary>
    readonly LobbyPier[] _own = new LobbyPier[2],
        _rivals = new LobbyPier[2];
    TileButton _previous = null!,
        _next = null!,
        _kick = null!,
        _addFriendBtn = null!;
    SceneObject _friends = null!,
        _rules = null!;
    MatchPanelView _match = null!;
    Text _notice = null!;
    Icon _timeMark = null!,
        _boostersMark = null!;
    /// <summary>
    /// Stays null unless AddDebugInvite has run, and DebugInvitePath is empty then.
    /// </summary>
    InputField? _debugInputField;

    /// <summary>The player and his friend.</summary>
    public IReadOnlyList<LobbyPier> Own => _own;

    public IReadOnlyList<LobbyPier> Rivals => _rivals;

    public TableIdHandler TableId { get; private set; } = null!;

    public SceneObject SocialPanelPlaceholder { get; private set; } = null!;

    /// <summary>The program that a developer wants to be started for the friend.</summary>
    public string DebugInvitePath => _debugInputField?.Content ?? "";

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _previous.BindSource(binder, EventSource.PlayerPanelPrevPawnBtn, id);
        _next.BindSource(binder, EventSource.PlayerPanelNextPawnBtn, id);
        binder.BindPawnSwipe(_own[0].Swipe, id);
        _kick.BindSource(binder, EventSource.WndDummyPlayerPanelKickBtn, id);
        _addFriendBtn.BindSource(binder, EventSource.AddFriendWithIdButton);
        TableId.Bind(binder);
    }

    /// <summary>Gives developers a field and a button below the friends.</summary>
    public void AddDebugInvite(IUIBinder binder)
    {
        // The list gives up room at the bottom, 108 instead of 30: the field takes 24 + 62 = 86,
        // which leaves 22 between them.
        SocialPanelPlaceholder.Rect.Fill(24, 208, 24, 108);
        _debugInputField = Kit.Field(_friends, "Path of a program").At(0, 1, 24, -24, 426, 62);
        Kit.IconButton(_friends, Glaze.Shell, Symbol.PaperPlaneTiltFill, 62)
            .At(1, 1, -24, -24)
            .BindSource(binder, EventSource.WndDummyWithBetDebugInviteButton);
    }

    /// <summary>
    /// The swipe goes with the arrows, else the pawn could still be changed by dragging while they
    /// are hidden.
    /// </summary>
    public void ShowSelectPawnButtons(bool isShown) =>
        _previous.Object.Active = _next.Object.Active = _own[0].Swipe.Object.Active = isShown;

    public void ShowKickButton(bool isShown) => _kick.Object.Active = isShown;

    /// <summary>Says what the pair waits for.</summary>
    public void ShowNotice(Phrase words)
    {
        _notice.Say(words);
        // The text's parent is its plate, which would stay as an empty strip if only the words
        // went.
        _notice.Object.Parent!.Active = !words.IsEmpty;
    }

    /// <summary>Only the host calls a friend. Whoever came to him sees what will be played instead.</summary>
    public void ShowFriends(bool isShown, bool canAdd)
    {
        _friends.Active = _rules.Active = isShown;
        _match.Object.Active = !isShown;
        _addFriendBtn.Object.Active = canAdd;
    }

    /// <summary>
    /// Fills the rules card and the match panel alike, whichever is hidden, so ShowFriends can swap
    /// them without another call.
    /// </summary>
    public void ShowMode(GameModeSettings mode)
    {
        Mark(_timeMark, mode.TimeMode == GameTimeMode.QuickGame);
        Mark(_boostersMark, mode.GadgetsMode != GadgetsMode.NoGadgets);
        _match.ShowBoard(mode.MapSettings.Definition);
        _match.ShowRules(mode.TimeMode, mode.GadgetsMode != GadgetsMode.NoGadgets, isTeam: true);
    }

    static void Mark(Icon icon, bool isOn) =>
        (icon.Picture, icon.Tone) = isOn ? (Symbol.CheckBold, Glaze.Leaf.Base) : (Symbol.XBold, Ink.Idle);

    [Template(WindowNames.TeamLobbyMasterView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<TeamLobbyView>();
        view.AddPiers(root);
        view.AddFriends(root);
        view.AddFrame();
    }

    void AddPiers(SceneObject root)
    {
        // Whoever stands farther away is drawn first.
        for (int i = 0; i < 2; i++)
            _rivals[i] = LobbyPier.Add(root, Middle + (i * 2 - 1) * 125, RivalsY, 210, 230);
        AddJetty(root, RivalsY, 106);
        _notice = Kit.Text(Kit.Plate(root, .78f).Place(Middle - 235, 400, 470, 52).Object, TextStyle.Strong)
            .Toned(SKColors.White)
            .Aligned(Alignment.Center)
            .Fill(18, 0, 18, 0);
        for (int i = 0; i < 2; i++)
            _own[i] = LobbyPier.Add(root, Middle + (i * 2 - 1) * Apart, OwnY, 360, 230);
        AddJetty(root, OwnY, 146);
        // The arrows keep 12 away from a strip 230 wide around the own pier: 739 - 115 - 76 = 548,
        // and a button of 64 ends at 612, 12 before 624.
        _previous = Kit.IconButton(root, Glaze.Shell, Symbol.CaretLeftBold, 64).Place(Middle - Apart - 115 - 76, PlateY);
        _next = Kit.IconButton(root, Glaze.Shell, Symbol.CaretRightBold, 64).Place(Middle - Apart + 115 + 12, PlateY);
        _kick = Kit.IconButton(root, Glaze.Shell, Symbol.XBold, 64).Place(Middle + Apart + 115 + 12, PlateY);
    }

    /// <summary>Joins the piers of a pair.</summary>
    static void AddJetty(SceneObject root, float y, float length)
    {
        float width = length * .3f;
        var planks = new TileLook(
            new Glaze(Paper.White, Paper.Hollow, Paper.Edge, Ink.Text),
            Radius.Tag,
            length * .08f,
            Gloss: false,
            Ornament: .6f
        );
        // Mere decoration, so it lets presses and swipes through to what lies below it.
        Kit.Surface(root, planks).Place(Middle - length / 2, y - width / 2, length, width).TakesHits = false;
    }

    void AddFriends(SceneObject root)
    {
        _friends = Kit.Panel(root).Place(1342, 136, 550, 718).Object;
        Kit.Heading(_friends, Locales.GameUI.LobbyTxtFriendsHeader).Place(32, 20, 400, 48);
        _addFriendBtn = Kit.IconButton(_friends, Glaze.Shell, Symbol.UserPlusBold, 60).At(1, 0, -24, 14);
        TableId = TableIdHandler.Add(_friends).Place(24, 84, 502, 104);
        SocialPanelPlaceholder = _friends.AddRect("Friends");
        // Starts 20 below the table id, which ends at 84 + 104 = 188.
        SocialPanelPlaceholder.Rect.Fill(24, 208, 24, 30);

        var match = root.AddRect("Match");
        // Takes the place of the friends panel and the rules card together: 136 + 916 and 878 +
        // 174 both end at 1052.
        match.Rect.Place(1342, 136, 550, 916);
        _match = root.World.Templates.Get(MatchPanelView.Name)!.Instantiate<MatchPanelView>(match);
        _match.Hide();

        var rules = _rules = Kit.Panel(root).Place(1342, 878, 550, 174).Object;
        var time = GameModePanelView.AddQuickGame(rules);
        _timeMark = Kit.Icon(time.Place(32, 10, 486, 74).Control, Symbol.CheckBold);
        var boosters = Kit.Setting(rules, Locales.GameUI.LobbyTxtPanelBonuses, default, Symbol.DiceFiveFill);
        _boostersMark = Kit.Icon(boosters.Place(32, 84, 486, 74).Control, Symbol.CheckBold);
    }
}
