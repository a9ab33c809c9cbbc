/*
 * Makes one stake of the ladder a toggle with a coin, a sum and marks for people. SoloBetPanelView
 * creates it from the template, sets Id, text and group, and binds it later. The toggle holds the
 * choice, while Enable sets the glaze, from which the colours of the parts follow.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <inheritdoc cref="IBetButton"/>
public sealed class UIBetButton : Component, IBetButton
{
    public const string Name = "BetButton";

    const int Seats = 4;

    Toggle _toggle = null!;
    TileSkin _skin = null!;
    Text _label = null!;
    PeopleMarks _people = null!;

    public int Id { get; set; }

    public bool IsActive => _toggle.IsOn;

    public bool IsEnabled { get; private set; } = true;

    /// <summary>
    /// The Id is read here, so a later change wouldn't reach the binding.
    /// </summary>
    public void Bind(IUIBinder binder) => _toggle.BindSource(binder, EventSource.WndDummyWithBetSelectBet, Id);

    public void SetText(Phrase value) => _label.Say(value);

    public void SetToggleGroup(ToggleGroup group) => _toggle.Group = group;

    public void Select() => _toggle.IsOn = true;

    public void SelectWithoutEvent() => _toggle.SetSilently(true);

    /// <summary>
    /// The first call brings out the marks and lifts the sum from 22 to 8 to make room for them.
    /// Nothing here reverses that.
    /// </summary>
    public void SetPlayersCount(int count)
    {
        _people.Taken = count;
        _people.Object.Active = true;
        _label.Place(80, 8, 126, 46);
    }

    public void SetSeats(int count) => _people.Seats = count;

    /// <summary>
    /// Enable(false, true) gives the slate look and IsEnabled false, yet the toggle takes presses,
    /// so a handler must check IsEnabled itself.
    /// </summary>
    public void Enable(bool isEnabled, bool fakeEnable)
    {
        IsEnabled = isEnabled;
        _skin.Glaze = isEnabled ? Glaze.Shell : Glaze.Slate;
        _toggle.Interactable = isEnabled || fakeEnable;
    }

    public void Release() => Object.Destroy();

    /// <summary>Who presses the stake that is lit has chosen it, too.</summary>
    sealed class Choice : Toggle
    {
        public override void OnSubmit()
        {
            // This is asked before the base handles the press, so it sees whether the stake was
            // lit already. Without it, pressing a lit stake would depend on the base alone to
            // report anything.
            if (IsOn && ActiveAndEnabled && CanInteract)
                Changed.Raise(true);
            base.OnSubmit();
        }
    }

    [Template(Name)]
    static void Build(SceneObject root)
    {
        root.Rect.Size = new(216, 98);
        var button = root.Add<UIBetButton>();
        button._toggle = root.Add<Choice>();
        button._skin = TileSkin.On(root, Glaze.Shell);
        button._skin.Selected = Glaze.Sun;
        var face = button._skin.Face;
        var coin = Kit.Art(face, Coins.Chip, 52).Place(16, 19);
        coin.Shadow = null;
        button._label = Kit.Heading(face).Place(80, 22, 126, 46);
        button._people = PeopleMarks.Add(face, Seats, Glaze.Leaf.Base).Place(78, 52);
        // Not every lobby knows.
        button._people.Object.Active = false;
        // Fits the parts to the glaze that the skin wears. The dark ink for the shell must come
        // after On, whose colours it replaces.
        button._skin.Dress(worn =>
        {
            coin.Opacity = worn == Glaze.Slate ? .4f : 1;
            button._label.On(worn);
            if (worn == Glaze.Shell)
                (button._label.Color, button._label.Relief) = (Ink.Dark, null);
            button._people.Tone = worn == Glaze.Shell ? Glaze.Leaf.Base : worn.Text;
        });
    }
}
