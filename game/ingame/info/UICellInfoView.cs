/*
 * Builds and fills two windows about a cell: one for cells with an owner, rents and levels, the
 * other for special cells with a picture, a rule and the turns they hold a player. Several
 * templates share one Build in each class, so a change of layout there reaches them all. In the
 * first, the setters fill their parts separately, but SetOwner and SetBuyout also call Arrange,
 * which stacks the left column anew. At least one of the two has to run, as Build gives that
 * column no places.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// What a cell of the board is worth: what stands there and whose it is on the left, all its levels on the right. It only tells, and closes at
/// a click beside it.
/// </summary>
public sealed class UICellInfoView : UIWindowCommonView
{
    /// <summary>
    /// The list begins 270 - 246 = 24 to the right of the picture. BarWidth is added to the list's
    /// own width when it scrolls, so the bar stands beside the rows and not over them.
    /// </summary>
    const float Side = 246,
        ListWidth = 546,
        ListLeft = 270,
        ListTop = 32,
        RowHeight = 50,
        BarWidth = 20,
        SumHeight = 80,
        /// <summary>Of a cell among others of its kind. Narrower ones would have no name.</summary>
        LeastWidth = 112;

    /// <summary>
    /// Up to five levels are placed directly; with six the list scrolls and shows four at a time,
    /// which frees the fifth row's place for the description.
    /// </summary>
    const int MostRows = 5;

    PaperWindow _window = null!;
    Surface _plot = null!;
    Avatar _owner = null!;
    Text _ownerName = null!;
    Sum _rent = null!,
        _buyout = null!;
    Text _first = null!,
        _second = null!,
        _words = null!;
    SceneObject _rows = null!,
        _group = null!;

    public override void RegisterManagedUIElements(IDictionary<(EventSource Source, int Id), SceneObject?> elements)
    {
        elements[(EventSource.WndInfoCityTutorialCellRents, 0)] = _rent.Object;
        // This is the holder, which stays while SetLevels replaces the rows in it, so the
        // reference remains good.
        elements[(EventSource.WndInfoCityTutorialCellUpgrades, 0)] = _rows;
        elements[(EventSource.WndInfoCityTutorialCellRepurchase, 0)] = _buyout.Object;
    }

    public void SetCell(Phrase name, Glaze band, Look plot)
    {
        _window.Title.Say(name);
        _window.Band = band;
        _plot.Look = plot;
    }

    /// <param name="name">Empty while nobody owns it.</param>
    public void SetOwner(Glaze glaze, Sprite? portrait, string name)
    {
        // Set before Arrange, which leaves room for the owner only while the portrait is active.
        _owner.Object.Active = _ownerName.Object.Active = name.Length > 0;
        (_owner.Glaze, _owner.Figure) = (glaze, portrait);
        _ownerName.Content = name;
        Arrange();
    }

    /// <summary>
    /// Changes only the number and not what is shown, so nothing has to be arranged anew.
    /// </summary>
    public void SetRent(double rent) => _rent.Value.Content = Formatter.FormatDouble(rent);

    /// <summary>What there is to know besides rents.</summary>
    public void SetDescription(Phrase words) => _words.Say(words);

    /// <summary>All cells of its kind side by side, as rents rise for whoever owns several.</summary>
    public void SetGroup(IReadOnlyList<(Phrase Name, PlotLook Plot)> cells)
    {
        const float Gap = 10,
            Height = 66;
        // Clears what an earlier call built, so that calling again replaces the cells instead of
        // adding to them.
        _group.DestroyChildren();
        var row = Kit.ScrollAcross(_group, Gap).Fill(Gap, 0, Gap, 0).Content!.Object;
        // Shares out the width so that the cells and the gaps between them fill the row: two get
        // 536 / 2 - 10 = 258 each, four get 124. Five would get 97.2 and are held at 112, which
        // makes 600 with their gaps, more than the 526 there is, so the row scrolls. With no cells
        // the division gives infinity, which nothing uses.
        float width = Math.Max(LeastWidth, (ListWidth - Gap) / cells.Count - Gap);
        foreach (var (name, plot) in cells)
        {
            var cell = row.AddRect("Cell");
            cell.Rect.Size = new(width, 104);
            Kit.Surface(cell, plot).Place(0, 8, width, Height);
            Kit.Label(cell, name).Aligned(Alignment.Center).Place(0, 8 + Height, width, 28);
        }
    }

    /// <param name="price">Null when it can't be bought out.</param>
    public void SetBuyout(int? price)
    {
        // Hidden before Arrange, so that the rent moves down into the free place. The 0 written
        // for null is never seen.
        _buyout.Object.Active = price != null;
        _buyout.Value.Content = Formatter.FormatInt(price ?? 0);
        Arrange();
    }

    /// <summary>The picture has all the room that owner and sums leave.</summary>
    void Arrange()
    {
        // 32 + 378 = 410 is also where the group on the right ends (306 + 104), so both columns
        // share one foot. From here the column is filled upward, and foot is the lowest edge still
        // free.
        float foot = ListTop + 378;
        // The order sets who stands lowest: the buyout takes 330 to 410 and the rent goes above
        // it, or to the very foot when there is no buyout.
        foreach (var sum in new[] { _buyout, _rent })
            if (sum.Object.Active)
            {
                sum.Place(0, foot - SumHeight, Side, SumHeight);
                foot -= SumHeight + Space.Tight;
            }
        if (_owner.Object.Active)
        {
            foot -= 56;
            _owner.Place(0, foot);
            _ownerName.Place(64, foot + 7, Side - 64, 38);
            foot -= 10;
        }
        // Comes last, as foot is by now what the others left. With the rent alone that is 330 less
        // one Space.Tight; an owner takes another 66.
        _plot.Place(0, 0, Side, foot);
    }

    /// <param name="built">The level that stands there, in its owner's colour; below 0 for none.</param>
    public void SetLevels(
        IReadOnlyList<(Phrase Name, string First, string Second)> levels,
        int built,
        Glaze owner,
        Phrase first,
        Phrase second
    )
    {
        _first.Say(first);
        _second.Say(second);
        var grounds = World.Assets.Load<PurchaseableCellRowsColorsConfig>("Configs/PurchaseableCellRowsColorsConfig")!;
        // The old rows go first, together with the scroll view if there was one, so a call with
        // fewer levels starts from an empty holder.
        _rows.DestroyChildren();
        var list = _rows;
        ScrollView? scroll = null;
        if (levels.Count > MostRows)
        {
            // Below them stands what it does besides.
            scroll = Kit.Scroll(_rows, 0).Place(0, 0, ListWidth + BarWidth, (MostRows - 1) * RowHeight);
            list = scroll.Content!.Object;
            list.Get<ColumnLayout>()!.Padding = default;
        }
        foreach (var (level, (name, a, b)) in levels.Index())
        {
            // With built at 2, rows 0 and 1 are green and ticked, row 2 is a tile in the owner's
            // colour, row 3 is light and row 4 dark. Below 0 no row matches, and all of them just
            // alternate.
            bool isBuilt = level == built;
            Look look = isBuilt
                ? new TileLook(owner, Radius.Field, Edge.Small, Gloss: false)
                : new PlateLook(
                    level < built ? grounds.GreenRowColor
                    : level % 2 == 0 ? grounds.DarkRowColor
                    : grounds.LightRowColor
                );
            var row = Kit.Surface(list, look).Place(0, level * RowHeight, ListWidth, RowHeight - 2).Object;
            // On the built row the owner's text colour replaces the given tone, as the ground
            // there is the owner's glaze.
            void Write(Weight weight, SKColor tone, Phrase words, float x, float width, Alignment side) =>
                Kit.Text(row, TextStyle.Strong with { Weight = weight, Color = isBuilt ? owner.Text : tone }, words)
                    .Aligned(side)
                    .Place(x, 0, width, RowHeight - 5)
                    .KeepsSide = true;
            // Once any level is passed, all names move from 20 to 52, to clear the ticks and stay
            // in one line. At 0 there are no ticks yet.
            Write(Weight.Extra, Ink.Dark, name, built > 0 ? 52 : 20, 190, Alignment.Left);
            Write(Weight.Medium, Ink.Soft, a, 210, 150, Alignment.Right);
            Write(Weight.Black, Ink.Dark, b, 372, 150, Alignment.Right);
            if (level < built)
                Kit.Tick(row, Glaze.Leaf).At(0, .5f, 14, 0);
            else if (isBuilt)
                scroll?.Reveal(row.Rect, 0);
        }
    }

    [Template(WindowNames.UIWindowInfoCity)]
    static void BuildCity(SceneObject root) => Build(root);

    [Template(WindowNames.UIWindowInfoAliceRoom)]
    static void BuildRoom(SceneObject root) => Build(root);

    [Template(WindowNames.UIWindowInfoResort)]
    static void BuildResort(SceneObject root) => Build(root);

    [Template(WindowNames.UIWindowInfoResortFantasy)]
    static void BuildObelisk(SceneObject root) => Build(root);

    static void Build(SceneObject root)
    {
        var view = root.Add<UICellInfoView>();
        view._window = view.Frame(default, 880, 560, backdrop: Backdrop.Board);
        var body = view._window.Body;
        // Has no look until SetCell gives it one.
        view._plot = Kit.Surface(body, null!);
        view._owner = Kit.Avatar(body, Glaze.Sea, default, 52);
        view._ownerName = Kit.Text(body, TextStyle.Strong).Beside();
        view._rent = Kit.Sum(body, Symbol.HandCoinsFill, Glaze.Sea.Base, TextOverrider.Of("city_txt_info_toll"), default);
        view._buyout = Kit.Sum(body, Symbol.ArrowsLeftRightFill, Glaze.Coral.Base, Locales.GameCommon.CityTxtInfoFee, default);
        // Heads stand over their numbers, which keep their side in all languages.
        view._first = Kit.Label(body).Aligned(Alignment.Right).Place(480, 0, 150, 28);
        // The heads stand in the body and the numbers in the rows, so the list's left edge is
        // added: 270 + 210 = 480 for the first and 270 + 372 = 642 for the second. Move a column
        // in SetLevels and its head has to move too.
        view._second = Kit.Label(body).Aligned(Alignment.Right).Place(642, 0, 150, 28);
        view._first.KeepsSide = view._second.KeepsSide = true;
        // Begins at 32 + 4 * 50 = 232, just where a scrolling list ends.
        view._words = Kit.Text(body, TextStyle.Small with { Color = Ink.Text, Wraps = true })
            .Aligned(Alignment.Center)
            .Place(ListLeft, ListTop + 4 * RowHeight, ListWidth, 70);
        view._group = Kit.Hollow(body).Place(ListLeft, 306, ListWidth, 104).Object;
        view._rows = body.AddRect("Levels");
        view._rows.Rect.Place(ListLeft, ListTop, ListWidth, 5 * RowHeight);
    }
}

/// <summary>What happens on a cell that nobody can buy.</summary>
public sealed class UIWindowSpecialCellInfo : UIWindowCommonView
{
    const float Width = 620;

    PaperWindow _window = null!;
    Surface _picture = null!;
    Text _description = null!;
    Sum _turns = null!;

    /// <param name="turns">How many it holds a player; 0 for a cell that lets him go.</param>
    public void Show(Phrase name, Glaze band, Look picture, Phrase description, int turns)
    {
        _window.Title.Say(name);
        _window.Band = band;
        _picture.Look = picture;
        _description.Say(description);
        // At 0 the whole sum is hidden, so the number written next is not seen.
        _turns.Object.Active = turns > 0;
        _turns.Value.Content = Formatter.FormatInt(turns);
    }

    [Template(WindowNames.UIWindowSpecialCellInfo)]
    static void BuildClassic(SceneObject root) => Build(root);

    [Template(WindowNames.UIWindowSpecialCellInfoFantasy)]
    static void BuildFantasy(SceneObject root) => Build(root);

    [Template(WindowNames.UIWindowSpecialCellInfoWonderland)]
    static void BuildWonderland(SceneObject root) => Build(root);

    static void Build(SceneObject root)
    {
        var view = root.Add<UIWindowSpecialCellInfo>();
        view._window = view.Frame(default, Width, backdrop: Backdrop.Board);
        // The picture stays without a look until Show sets it.
        view._picture = Kit.Surface(view._window.Body, null!).Sized(0, 260);
        view._description = Kit.Body(view._window.Body).Aligned(Alignment.Upper);
        view._description.Toned(Ink.Dark);
        view._turns = Kit.Sum(
                view._window.Body,
                Symbol.HourglassMediumFill,
                Glaze.Sea.Base,
                Locales.GameUI.EditorSettingsTxtButtonAngleJamming,
                default
            )
            .Sized(0, 84);
    }
}
