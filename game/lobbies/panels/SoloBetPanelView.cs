/*
 * Shows either a grid of stake buttons or one stake alone, with a foot under the grid for up to
 * two lines of text. AddStakes makes the parts and must run before the other methods, which use
 * the fields that it fills; Build calls it here, and TeamBetPanelView does so in its own Build.
 * SetBets makes the buttons, and BindButtons ties those that exist at that moment to a binder, so
 * it has to follow each SetBets. ShowChoice and Tell both end in ShowFoot, which keeps the foot in
 * step.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The stakes of a lobby side by side, and below them how many wait to play.</summary>
public class SoloBetPanelView : ScreenElementView
{
    public const string Name = "BetGroupSoloLobby";

    const float Wide = 448,
        Gap = 16,
        Height = 98;

    readonly List<UIBetButton> _buttonsList = [];
    ChosenStake _chosen = null!;
    SceneObject _betButtonsContainer = null!,
        _foot = null!;
    GridLayout _gridLayoutGroup = null!;
    ToggleGroup _toggleGroup = null!;
    Text _heading = null!,
        _maxBetText = null!,
        _awaitingPlayersText = null!;

    public IReadOnlyList<IBetButton> ButtonsArray => _buttonsList;

    /// <summary>Makes a button for each value, in place of all earlier ones.</summary>
    public void SetBets(IEnumerable<int> values)
    {
        // Release destroys the button's object, so the list is emptied right after and holds none
        // that are gone.
        foreach (var button in _buttonsList)
            button.Release();
        _buttonsList.Clear();
        var template = World.Templates.Get(UIBetButton.Name)!;
        foreach (var (i, value) in values.Index())
        {
            var button = template.Instantiate<UIBetButton>(_betButtonsContainer);
            // The Id is the place in the ladder, not the sum: for 100, 200, 500 the last gets 2.
            // Bind hands it to the event source, so it must be set before BindButtons.
            button.Id = i;
            button.SetText(Formatter.MoneyToShortString(value));
            button.SetToggleGroup(_toggleGroup);
            _buttonsList.Add(button);
        }
    }

    public void BindButtons(IUIBinder binder) => _buttonsList.ForEach(button => button.Bind(binder));

    public void SetBetGridTemplate(int columnCount)
    {
        _gridLayoutGroup.Columns = columnCount;
        // Two columns share the width with one gap between them: (448 - 16) / 2 = 216, the width
        // of UIBetButton. Any count but 1 gets this size.
        _gridLayoutGroup.CellSize = new(columnCount == 1 ? Wide : (Wide - Gap) / 2, Height);
    }

    /// <summary>Shows a stake alone, in place of all that can be chosen.</summary>
    /// <inheritdoc cref="ChosenStake.Show"/>
    public void ShowAlone(int stake, Stakes prize, bool isShared)
    {
        _chosen.Show(stake, prize, isShared);
        ShowChoice(false);
    }

    /// <inheritdoc cref="ChosenStake.ShowTerms"/>
    public void ShowTerms(bool isOpen, bool isForHonour) => _chosen.ShowTerms(isOpen, isForHonour);

    public void ShowChoice(bool isShown = true)
    {
        _chosen.Object.Active = !isShown;
        _betButtonsContainer.Active = isShown;
        ShowFoot();
    }

    /// <summary>
    /// The foot needs the grid and at least one line, or an empty tray would be left. Call it after
    /// a change to any of the three.
    /// </summary>
    void ShowFoot() => _foot.Active = _betButtonsContainer.Active && (_maxBetText.Object.Active || _awaitingPlayersText.Object.Active);

    /// <summary>Whether a button stands beside the heading.</summary>
    public void MakeWay(bool isShared) => _heading.Rect.Width = isShared ? 212 : 436;

    /// <param name="bet">The highest that the player can pay; 0 for none.</param>
    public void SetMaxBet(int bet) =>
        Tell(_maxBetText, bet > 0 ? Locales.GameUI.CreateroomTxtAnteMax(Formatter.MoneyToShortString(bet)) : default(Phrase));

    /// <param name="count">Null while the player himself is one of them.</param>
    public void SetAwaitingPlayers(int? count) =>
        Tell(_awaitingPlayersText, count is { } people ? Locales.GameUI.LobbyBetTxtPlayersCounter(people) : default(Phrase));

    /// <summary>
    /// An empty phrase hides the line. Both setters pass the default phrase when they have nothing
    /// to tell, which for waiting players means null and not 0.
    /// </summary>
    void Tell(Text line, Phrase words)
    {
        line.Object.Active = !words.IsEmpty;
        line.Say(words);
        ShowFoot();
    }

    [Template(Name)]
    static void Build(SceneObject root) => root.Add<SoloBetPanelView>().AddStakes();

    protected void AddStakes()
    {
        Rect.Fill();
        var panel = Kit.Panel(Object).Fill().Object;
        _heading = Kit.Heading(panel, Locales.GameUI.CreateroomTxtAnte).Place(32, 20, 436, 48);
        _betButtonsContainer = panel.AddRect("Bets");
        _betButtonsContainer.Rect.Place(26, 84, Wide, 680);
        _gridLayoutGroup = _betButtonsContainer.Add<GridLayout>();
        _gridLayoutGroup.Spacing = new(Gap, 14);
        _toggleGroup = _betButtonsContainer.Add<ToggleGroup>();
        SetBetGridTemplate(2);
        _foot = Kit.Hollow(panel, Radius.Button).Place(26, 778, Wide, 102).Object;
        var lines = _foot.Add<ColumnLayout>();
        (lines.Alignment, lines.Spacing, lines.StretchesWidth) = (Alignment.Left, Space.Tight, true);
        lines.Padding = new Padding(Space.Gutter, 0);
        _maxBetText = Kit.Text(_foot, TextStyle.Strong);
        _awaitingPlayersText = Kit.Label(_foot);
        // Both lines must exist by now, since each of these calls reaches ShowFoot, which looks at
        // both.
        SetMaxBet(0);
        SetAwaitingPlayers(null);
        _chosen = ChosenStake.Add(panel);
        // It comes last because it also switches the chosen stake off, which has to be there
        // first.
        ShowChoice();
    }
}
