/*
 * Builds the emoji panel: a window on an anchor that is later moved to the button, with two tabs
 * and a grid of buttons in each. It also fills the dictionaries by which the rest of the class
 * finds buttons, pictures and locks.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

partial class UIGameSmilesPanel
{
    const int Columns = 4;

    /// <summary>
    /// Four cells of 78 and two margins of 20 make a width of 352, and so a height of 434.
    /// </summary>
    const float Cell = 78,
        Margin = 20,
        Width = Columns * Cell + 2 * Margin,
        Height = Width + 82;

    /// <summary>From the middle of the button to the panel's lower edge, and to its right one.</summary>
    const float Above = 54,
        Beside = 32;

    [Template(WindowNames.UIHudSmilesPanel)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UIGameSmilesPanel>();
        view.AnswersBack = true;
        var anchor = root.AddRect("Anchor");
        view._anchor = anchor.Rect.At(.5f, .5f, 0, 0, 0, 0);
        var window = anchor.AddRect("Window");
        window.Rect.At(0, 0, Beside, -Above, Width, Height, new Vector2(1, 0));
        // Sits as far left of the window's right edge as that edge lies right of the anchor, so it
        // stays in line with the button.
        var arrow = Kit.Surface(window, new PlateLook(Paper.Edge, 5)).At(1, 1, -Beside, 0, 34, 34);
        arrow.Rect.Pivot = new Vector2(.5f);
        arrow.Rect.LocalRotation = 45;
        var panel = Kit.Panel(window).Fill().Object;
        var tabs = Kit.Tabs(panel).Place(Margin, Margin, Width - 2 * Margin, 62);
        SceneObject[] pages = [tabs.AddPage(Locales.GameCommon.EmojiTxtSmiles), tabs.AddPage(Locales.GameCommon.EmojiTxtStickers)];
        int[] counts = new int[pages.Length];
        foreach (var smile in Enum.GetValues<Smile>())
        {
            // PackOf has to give 0 or 1, as there are two pages. The sixth smile of a pack has
            // place 5, thus column 1 and row 1: x is 20 + 78 = 98, y is 78 - 8 = 70.
            int pack = SmileSpriteFactory.PackOf(smile),
                place = counts[pack]++;
            view.AddButton(pages[pack], smile, Margin + place % Columns * Cell, place / Columns * Cell - 8);
        }
        view.Enter(window.Add<OpacityGroup>());
    }

    void AddButton(SceneObject page, Smile smile, float x, float y)
    {
        var button = Kit.IconButton(page, Glaze.Shell, default, Cell - 10).Place(x + 5, y + 5);
        _buttons[smile] = button;
        _arts[smile] = Kit.Art(button.Face, SmileSpriteFactory.Create(smile), 50).At(.5f, .5f);
        var plate = Kit.Surface(button.Face, new PlateLook(Ink.Soft, 13, SkiaSharp.SKColors.White, 2)).At(1, 1, 2, 2, 28, 28);
        Kit.Icon(plate.Object, Symbol.LockSimpleFill, 16, SkiaSharp.SKColors.White).At(.5f, .5f);
        _locks[smile] = plate.Object;
        // Hidden until ShowOwned is told that the smile is not owned.
        plate.Object.Active = false;
    }
}
