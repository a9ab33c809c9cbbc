using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A table of others in the list: its stake, its rules, and how many sit there.</summary>
public sealed class RoomInfoView : Component
{
    public const float Height = 68;

    const int Seats = 4;

    readonly List<Icon> _rules = [];
    Row _row = null!;
    PeopleMarks _people = null!;
    TileButton _join = null!;

    /// <param name="onSelect">Is told the table's name with each press.</param>
    public void Initialize(Room room, Action<string> onSelect)
    {
        var mode = room.GameSettings;
        _row.Title.Content = Formatter.FormatInt(mode.BetValue);
        bool[] rules = [mode.TimeMode == GameTimeMode.QuickGame, mode.GadgetsMode != GadgetsMode.NoGadgets, mode.ModeTwoWithTwo];
        foreach (var (icon, isOn) in _rules.Zip(rules))
            icon.Opacity = isOn ? 1 : .2f;
        (_people.Seats, _people.Taken) = (room.MaxPlayers, room.PlayerCount);
        _row.Clicked.Set(() => onSelect(room.Id));
        _join.Clicked.Set(() => onSelect(room.Id));
    }

    public bool CanJoin
    {
        set => _join.Interactable = value;
    }

    /// <summary>The next press joins the table.</summary>
    public void Select(bool isSelected)
    {
        _row.Chosen = isSelected;
        _join.Object.Active = isSelected;
        _people.Tone = isSelected ? SKColors.White : Glaze.Leaf.Base;
        foreach (var icon in _rules)
            icon.Tone = isSelected ? SKColors.White : Glaze.Sea.Base;
    }

    public static RoomInfoView Add(SceneObject parent)
    {
        var row = Kit.Row(parent, "");
        row.Rect.Size = new(0, Height);
        var view = row.Object.Add<RoomInfoView>();
        view._row = row;
        Kit.Art(row.Before, Coins.Chip, 46).Shadow = null;
        // Below the stake, as the rules of a new table have them.
        var signs = row.Title.Object.Parent!.AddRect("Rules");
        signs.Add<RowLayout>().Spacing = Space.Tight;
        foreach (var sign in new[] { Symbol.LightningFill, Symbol.DiceFiveFill, Symbol.UsersThreeFill })
            view._rules.Add(Kit.Icon(signs, sign, 22));
        view._people = PeopleMarks.Add(row.After, Seats, Glaze.Leaf.Base);
        view._join = Kit.Button(row.After, Glaze.Shell, Locales.GameUI.GuiBtnJoin).Sized(150, 52);
        view.Select(false);
        return view;
    }
}
