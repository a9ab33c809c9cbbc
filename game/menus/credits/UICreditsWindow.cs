/*
 * Shows the credit lines on a first page and, once AddLicences is called, the packages with their
 * licences on a second. Build makes the tabs and the scrolled column that AddEntry fills line by
 * line, so it has to run before either. On the second page a click on a row puts that package's
 * text into the one sheet beside the list.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Who made the game on one page, the licences of its parts on another.</summary>
public sealed class UICreditsWindow : UIWindowCommonView
{
    const float Width = 1136,
        ListWidth = 420;

    Tabs _tabs = null!;
    SceneObject _contentParent = null!;

    public void AddEntry(ICreditsEntry entry, Weight font, Phrase words)
    {
        // The weight test holds for both bold styles and can only raise the weight: Medium becomes
        // Bold, while Black stays.
        if (entry.FontStyle is FontStyle.Bold or FontStyle.BoldAndItalic && font < Weight.Bold)
            font = Weight.Bold;
        var style = new TextStyle(entry.FontSize, font, entry.Font == CreditsEntryFontType.Archive ? Ink.Dark : Ink.Text, Wraps: true);
        var line = Kit.Text(_contentParent, style, words).Aligned(Alignment.Center);
        line.Italic = entry.FontStyle is FontStyle.Italic or FontStyle.BoldAndItalic;
        line.Object.Add<LayoutElement>().MinHeight = entry.PreferedHeight;
    }

    public void AddLicences(IReadOnlyList<PackageCredit> packages)
    {
        var page = _tabs.AddPage(Locales.GameUI.CreditsTxtLicencesTab);
        // The right inset of 1136 - 420 = 716 leaves the list 420 wide; the sheet begins one gap
        // after that.
        var list = Kit.Scroll(Kit.Hollow(page).Fill(0, 0, Width - ListWidth, 0).Object, Space.Hair).Fill().Content!.Object;
        var sheet = Kit.Scroll(Kit.Hollow(page).Fill(ListWidth + Space.Normal, 0, 0, 0).Object).Fill();
        // Licences are written in English.
        var words = Kit.Body(sheet.Content!.Object).Beside();
        words.Size = TextStyle.Small.Size;
        var rows = new List<Row>();
        foreach (var package in packages)
        {
            var row = Kit.Row(list, package.Names[0], package.Licence);
            rows.Add(row);
            // Rows are added in the order of the packages, so a row's index is its package's too.
            row.Clicked.Add(() => Show(rows.IndexOf(row)));
        }
        // Opens the first package, so there has to be at least one.
        Show(0);

        void Show(int chosen)
        {
            foreach (var (i, row) in rows.Index())
                row.Chosen = i == chosen;
            words.Content = $"{string.Join(", ", packages[chosen].Names)}\n\n{packages[chosen].Text}";
            // A newly chosen text starts at the same end, however far the last one was scrolled.
            sheet.VerticalPosition = 1;
        }
    }

    [Template(WindowNames.UICreditsWindow)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UICreditsWindow>();
        view._tabs = Kit.Tabs(view.Frame(Locales.GameUI.CreditsTxtHeader, Width + 2 * Space.Wide, 884).Body).Place(0, 0, Width, 72);
        var page = view._tabs.AddPage(Locales.GameUI.CreditsTxtHeader);
        view._contentParent = Kit.Scroll(page).Fill().Content!.Object;
    }
}
