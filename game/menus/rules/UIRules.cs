/*
 * Builds a scrolling page of rules out of a table of sections, all of them laid out by AddSection
 * as a picture beside a column of text. The window has no state of its own, so a change to the
 * rules is a change to the table in Build.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A page of rules to scroll, with a picture for each part.</summary>
public sealed class UIRules : UIWindowCommonView
{
    const float Width = 1100,
        Height = 884;

    [Template(WindowNames.UIRulesWindow)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIRules>();
        var body = view.Frame(Locales.GameUI.RulesTxtHeader, Width, Height).Body;
        // The page is the scroll's content, so sections added to it move with the scroll.
        var page = Kit.Scroll(Kit.Hollow(body).Fill().Object, Space.Small).Fill().Content!.Object;
        (Picture Art, Phrase Name, Phrase[] Words)[] sections =
        [
            (Emoji.PartyPopper, default, [Locales.GameUI.RulesTxtDescriptionIntroduce]),
            (
                Emoji.GameDie,
                Locales.GameUI.RulesTxtSection1Header,
                [Locales.GameUI.RulesTxtSection1Description, Locales.GameUI.RulesTxtStartMoney]
            ),
            (Emoji.ClassicalBuilding, Locales.GameUI.RulesTxtSection2Header, [Locales.GameUI.RulesTxtSection2Description]),
            (Emoji.DesertIsland, Locales.GameUI.RulesTxtSection3Header, [Locales.GameUI.RulesTxtSection3Description]),
            (Emoji.MoneyBag, Locales.GameUI.RulesTxtSection4Header, [Locales.GameUI.RulesTxtSection4Description]),
            (
                Emoji.Trophy,
                Locales.GameUI.RulesTxtSection5Header,
                [Locales.GameUI.RulesTxtSection5Description, Locales.GameUI.RulesTxtPartners, Locales.GameUI.RulesTxtBoards]
            ),
        ];
        // Sections appear in the order of the table.
        foreach (var (art, name, words) in sections)
            AddSection(page, art, name, words);
    }

    /// <summary>
    /// Adds one card to the page. The name may be empty, as it is for the introduction, and each
    /// phrase in words becomes a paragraph of its own.
    /// </summary>
    static void AddSection(SceneObject page, Picture art, Phrase name, Phrase[] words)
    {
        var section = Kit.Surface(page, new PlateLook(Paper.White, Radius.Field)).Object;
        var row = section.Add<RowLayout>();
        (row.Spacing, row.Padding, row.Alignment) = (Space.Gutter, new Padding(Space.Gutter, Space.Normal), Alignment.Left);
        Kit.Art(section, art, 96);
        var texts = section.AddRect("Texts");
        // The column takes the width that the picture of 96 and the spacing leave in the row.
        texts.Add<LayoutElement>().FlexibleWidth = 1;
        var column = texts.Add<ColumnLayout>();
        (column.StretchesWidth, column.Spacing) = (true, Space.Hair);
        // Without this check an empty heading would still be a child of the column, with spacing
        // around it.
        if (!name.IsEmpty)
            Kit.Text(texts, TextStyle.Name, name);
        // With a preferred width of 0 a long paragraph doesn't ask for the length of its whole
        // line; the column stretches it to its own width instead.
        foreach (var part in words)
            Kit.Body(texts, part).Object.Add<LayoutElement>().PreferredWidth = 0;
    }
}
