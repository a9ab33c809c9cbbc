/*
 * Lays out what stands round the board and fills the fields of the view, which its Show methods
 * and the controller later switch on and off. The tools hang from the two right corners and are
 * measured from there, so they keep their distance to the edge on any screen. The double ribbon
 * and the miss area start inactive and wait for ShowDouble and ShowMissClick.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UIGameHUD
{
    const float Tool = 64,
        Margin = 24,
        Gap = 12;

    /// <summary>From the edge of the screen to what stands beside a panel.</summary>
    const float BesidePanel = Margin + PlayerView.Height + 20;

    [Template(WindowNames.UIGameHUD)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UIGameHUD>();
        root.Add(new NavigationMap { YieldsFocus = true });
        // Whatever else is open takes Back first.
        view.InputOrder = 0;

        // Places count from the right edge inward in steps of 64 + 12: place 0 stands at -24, 1 at
        // -100, 2 at -176. A shareY of 0 measures y from the top and 1 from the bottom, where y
        // has to be negative.
        TileButton AddTool(Glaze glaze, Picture icon, float shareY, int place, float y) =>
            Kit.IconButton(root, glaze, icon, Tool).At(1, shareY, -Margin - place * (Tool + Gap), y);
        view._pause = AddTool(Glaze.Night, Symbol.ListBold, 0, 0, BesidePanel);
        view._zoom = AddTool(Glaze.Night, Symbol.MagnifyingGlassPlusBold, 0, 1, BesidePanel);
        view._smiles = AddTool(Glaze.Night, Symbol.SmileyFill, 1, 0, -BesidePanel);
        view.Basket = BasketView.Build(AddTool(Glaze.Night, Symbol.BasketFill, 1, 1, -BesidePanel));
        view._goldStore = AddTool(Glaze.Sun, Symbol.CoinsFill, 1, 2, -BesidePanel)
            .Hinted(static () => Localization.GetTranslation("storegold_txt_header"));
        view.ClaimVictory = UIClaimVictoryView.Build(root).At(1, 1, -Margin, -BesidePanel - 2 * (Tool + Gap) - 36);
        view.Ping = PingView.Build(root).At(0, 0, Margin, BesidePanel - 4);

        // Over the keys that hang above the panel.
        view.Notes = TableNotes.Build(root).At(0, 1, Margin, -BesidePanel - PlayerViewAdditionalElementsHolder.Height);

        var ribbon = Kit.Ribbon(root, Glaze.Sun, TextStyle.Heading, (LocaleKey)"dices_txt_double").At(.5f, .5f, 0, -178, 0, 64);
        view._double = ribbon.Object;
        view._double.Add<Entrance>().Window = ribbon.Rect;
        // Off from the start, since ShowDouble returns early when nothing changes and would then
        // skip the entrance.
        view._double.Active = false;

        view.Panels = PlayerView.BuildAll(root);
        var miss = root.AddRect("Miss");
        miss.Rect.Fill();
        miss.Add<HitArea>();
        view._missClick = miss.Add<Button>();
        view._missClick.TakesFocus = false;
        miss.Active = false;
    }
}
