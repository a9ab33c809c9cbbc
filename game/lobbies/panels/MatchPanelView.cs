/*
 * Builds the lobby panel for a match: a board's name and picture, and below them three rows for
 * time, boosters and winning. Build runs for the template called Name, makes the parts and fills
 * the fields, so the Show methods just change what is already there. ShowBoard and ShowRules touch
 * different parts and can be called in either order, and again whenever the table changes. Each
 * row is a Rule, which keeps one picture and two texts.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What will be played at the table where the player waits: its board, and the rules in words.</summary>
public sealed class MatchPanelView : ScreenElementView
{
    public const string Name = "MatchPanelLobby";

    const float Width = 502,
        RowHeight = 126;

    Surface _picture = null!;
    Text _heading = null!,
        _board = null!;
    Rule _time = null!,
        _boosters = null!,
        _win = null!;

    public void ShowBoard(MapDefinition? map)
    {
        // A null map leaves the former name and picture standing.
        if (map != null)
            ShowBoard(map.LockitKeyName, World.Assets.Load<Sprite>(map.PreviewPath));
    }

    public void ShowBoard(LocaleKey name, Sprite? picture)
    {
        _board.Translate(name);
        // Without a picture the look becomes an empty frame, so that the picture of an earlier
        // board doesn't stay under the new name.
        _picture.Look = picture == null ? new FramedLook() : new FramedLook(picture);
    }

    /// <param name="hasOwnRules">The host has changed some of the board's.</param>
    public void ShowRules(GameTimeMode time, bool hasBoosters, bool isTeam, bool hasOwnRules = false)
    {
        // The mode picks the length from the configuration. The casts below cut off fractions, so
        // a long game of 90 minutes would read as 1 hour.
        var length = World.Assets.Load<GameConfig>("Configs/GameConfig")!.GetMatchDuration(time);
        if (time == GameTimeMode.QuickGame)
            _time.Show(
                Emoji.HighVoltage,
                Locales.GameUI.CreateroomTxtQuickGame,
                Locales.GameUI.QuickSettingsTxtTimeMinutes((int)length.TotalMinutes)
            );
        else
            _time.Show(
                Emoji.HourglassNotDone,
                (LocaleKey)"lobby_txt_long_game",
                Locales.GameUI.QuickSettingsTxtTimeHours((int)length.TotalHours)
            );
        if (hasBoosters)
            _boosters.Show(Emoji.MagicWand, Locales.GameUI.LobbyTxtPanelBonuses, (LocaleKey)"lobby_txt_boosters_line");
        else
            _boosters.Show(Emoji.GameDie, (LocaleKey)"createroom_txt_no_gadgets", (LocaleKey)"lobby_txt_no_boosters_line");
        // Changed rules go before teams here, but the heading below depends on isTeam alone: a
        // team table with its own rules gets the handshake and the line about own rules.
        LocaleKey line =
            hasOwnRules ? "lobby_txt_own_rules_line"
            : isTeam ? "lobby_txt_teams_line"
            : "lobby_txt_one_winner_line";
        if (isTeam)
            _win.Show(Emoji.Handshake, Locales.GameUI.CreateroomTxt2X2, line);
        else
            _win.Show(Emoji.Crown, (LocaleKey)"lobby_txt_one_winner", line);
    }

    /// <summary>Takes a button in beside its heading.</summary>
    public void TakeIn(TileButton button)
    {
        // The heading shrinks from 486 to make room for the button, and nothing here widens it
        // again.
        _heading.Rect.Width = 410;
        button.Object.SetParent(Object, keepWorldPlace: false);
        button.At(1, 0, -24, 14, 60, 60);
    }

    [Template(Name)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<MatchPanelView>();
        var panel = Kit.Panel(root).Fill().Object;
        view._heading = Kit.Heading(panel, (LocaleKey)"lobby_txt_your_match").Place(32, 18, 486, 48);
        view._picture = Kit.Surface(panel, new FramedLook()).Place(30, 84, 490, 286);
        view._board = Kit.Title(panel).Aligned(Alignment.Center).Place(24, 388, Width, 54);
        // The height is 12 + 3 * 133 + 5 = 416. The rows start at 12, 145 and 278, and the last
        // ends at 404, which leaves 12 below as above.
        var list = Kit.Hollow(panel, Radius.Button).Place(24, 466, Width, 12 + 3 * (RowHeight + 7) + 5).Object;
        Rule Add(int i) =>
            new(Kit.Surface(list, new PlateLook(SKColors.White)).Place(12, 12 + i * (RowHeight + 7), Width - 24, RowHeight).Object);
        (view._time, view._boosters, view._win) = (Add(0), Add(1), Add(2));
    }

    sealed class Rule(SceneObject row)
    {
        /// <summary>
        /// These initializers add the parts to the row, so making a Rule is enough to build it.
        /// </summary>
        readonly Art _art = Kit.Art(row, default, 84).Place(18, 20);
        readonly Text _name = Kit.Text(row, TextStyle.Name).Beside().Place(122, 24, 340, 42),
            _line = Kit.Label(row).Beside().Place(122, 66, 344, 34);

        public void Show(Picture art, Phrase name, Phrase line)
        {
            _art.Picture = art;
            _name.Say(name);
            _line.Say(line);
        }
    }
}
