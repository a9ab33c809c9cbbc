/*
 * Shows three rules of a lobby as lines with switches: quick game, boosters and teams. The view is
 * made either by Build, with a panel and heading around it, or by Add, as bare lines inside
 * another panel. Both go through AddSwitches, which fills the fields that the other methods rely
 * on. After that Bind ties the switches to their event sources, and ShowMode sets them to the
 * rules in force.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>By which rules a lobby plays: a line with a switch for each.</summary>
public sealed class GameModePanelView : ScreenElementView
{
    public const string Name = "GameModePanelLobby";

    /// <summary>
    /// Build insets the lines by these values, and Height adds them, so both stay in step. The
    /// heading ends at 18 + 48 = 66, just above the first line at 70.
    /// </summary>
    const float Above = 70,
        Below = 24;

    Setting _time = null!,
        _boosters = null!,
        _team = null!;
    Toggle _timeButton = null!,
        _boostersButton = null!,
        _teamButton = null!;

    /// <summary>That the panel needs for the lines it shows.</summary>
    public float Height =>
        Above + Below + new[] { _time, _boosters, _team }.Where(line => line.Object.Active).Sum(line => line.Rect.Height);

    /// <summary>
    /// Hidden lines are bound as well, so a line can be shown later without binding again.
    /// </summary>
    public void Bind(IUIBinder binder)
    {
        _timeButton.BindSource(binder, EventSource.PanelTimeButton);
        _boostersButton.BindSource(binder, EventSource.PanelBoostersButton);
        _teamButton.BindSource(binder, EventSource.PanelTeamButton);
    }

    public void SetButtonsInteractable(bool isEnable) =>
        (_timeButton.Interactable, _boostersButton.Interactable, _teamButton.Interactable) = (isEnable, isEnable, isEnable);

    public void ShowMode(bool quickGame, bool withoutBoosters, bool twoWithTwo)
    {
        _timeButton.SetSilently(quickGame);
        // Turned round, because the line speaks of boosters being there: withoutBoosters true
        // shows the switch off.
        _boostersButton.SetSilently(!withoutBoosters);
        _teamButton.SetSilently(twoWithTwo);
    }

    /// <summary>
    /// Hiding a line takes its height out of Height, so a size read earlier no longer holds.
    /// </summary>
    public void ShowTeamButton(bool isVisible) => _team.Object.Active = isVisible;

    public void ShowQuickGameButton(bool isVisible) => _time.Object.Active = isVisible;

    public void ShowNoGadgetsButton(bool isVisible) => _boosters.Object.Active = isVisible;

    [Template(Name)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var panel = Kit.Panel(root).Fill().Object;
        Kit.Heading(panel, Locales.GameUI.LobbyTxtParams).Place(32, 18, 486, 48);
        var rules = panel.AddRect("Rules");
        rules.Rect.Fill(32, Above, 32, Below);
        root.Add<GameModePanelView>().AddSwitches(rules);
    }

    /// <summary>The lines alone, for a panel that shows more.</summary>
    public static GameModePanelView Add(SceneObject parent)
    {
        var view = parent.AddRect("Rules").Add<GameModePanelView>();
        view.AddSwitches(view.Object);
        return view;
    }

    /// <summary>
    /// Must run once for a new view, before anything else is called on it. The column stacks the
    /// lines in the order they are added here.
    /// </summary>
    void AddSwitches(SceneObject rules)
    {
        rules.Add<ColumnLayout>().StretchesWidth = true;
        _time = AddQuickGame(rules);
        _boosters = Kit.Setting(rules, Locales.GameUI.LobbyTxtPanelBonuses, default, Symbol.DiceFiveFill);
        _team = Kit.Setting(rules, Locales.GameUI.CreateroomTxt2X2, default, Symbol.UsersThreeFill);
        _timeButton = Kit.Toggle(_time.Control);
        _boostersButton = Kit.Toggle(_boosters.Control);
        _teamButton = Kit.Toggle(_team.Control);
    }

    /// <summary>Says how long a quick game takes; what stands at its end is up to the caller.</summary>
    public static Setting AddQuickGame(SceneObject parent)
    {
        // The minutes are cut, not rounded: a duration of 2.5 minutes would read as 2.
        var length = parent.World.Assets.Load<GameConfig>("Configs/GameConfig")!.GetMatchDuration(GameTimeMode.QuickGame);
        return Kit.Setting(
            parent,
            Locales.GameUI.CreateroomTxtQuickGame,
            Locales.GameUI.QuickSettingsTxtTimeMinutes((int)length.TotalMinutes),
            Symbol.LightningFill
        );
    }
}
