/*
 * Builds the region window: a header, a description and a row with one card for each entry of
 * Choices. The cards are stored by region in _regionViews, on which selection, pings and button
 * binding all rely.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UISelectServer
{
    /// <summary>
    /// The order here is the order in the row. Auto has to stay in the table, because the window
    /// looks up its card by that key without a check.
    /// </summary>
    static readonly (PvpRegionSetting Region, Picture Art)[] Choices =
    [
        (PvpRegionSetting.Auto, Emoji.Compass),
        (PvpRegionSetting.Eu, Emoji.GlobeShowingEuropeAfrica),
        (PvpRegionSetting.Us, Emoji.GlobeShowingAmericas),
        (PvpRegionSetting.Asia, Emoji.GlobeShowingAsiaAustralia),
    ];

    [Template(WindowNames.UISelectServer)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UISelectServer>();
        var body = view.Frame(Locales.GameUI.WindowChooseRegionTxtHeader, 1064).Body;
        Kit.Body(body, Locales.GameUI.WindowChooseRegionTxtDescription).Aligned(Alignment.Center);
        var row = body.AddRect("Regions").Add<RowLayout>();
        (row.Alignment, row.Spacing, row.Padding) = (Alignment.Center, Space.Gutter, new Padding(0, Space.Tight, 0, 0));
        foreach (var (region, art) in Choices)
            view._regionViews[region] = SelectServerRegionView.Build(row.Object, region, art);
    }
}
