using Mercavia.Engine;

namespace Mercavia;

partial class UICardView
{
    [Template(WindowNames.UICardView)]
    static void BuildClassic(SceneObject root) => Build(root, Glaze.Sun);

    [Template(WindowNames.UICardViewFantasy)]
    static void BuildFantasy(SceneObject root) => Build(root, Glaze.Iris);

    [Template(WindowNames.UICardViewWonderland)]
    static void BuildWonderland(SceneObject root) => Build(root, Glaze.Coral);

    /// <param name="light">Shines behind the card: each deck has its own.</param>
    static void Build(SceneObject root, Glaze light)
    {
        root.Rect.Fill();
        var view = root.Add<UICardView>();
        // Card and buttons share the basin, between the money: round it stand names.
        var row = root.AddRect("Row");
        row.Rect.At(.5f, .5f, 0, -16, 0, 150, new(.5f));
        view._buttons = row.Add<OpacityGroup>();
        var line = row.Add<RowLayout>();
        (line.Alignment, line.Spacing, line.Padding) = (Alignment.Center, 14, new Padding(18, 0, 18, 14));
        row.Add<SizeFitter>().FitsWidth = true;
        Behind(Kit.Surface(row, new GlowLook(light.Light.Faint(.9f))).At(.5f, .5f, 0, 0, 680, 680));
        view._tray = Behind(Kit.Tray(row).Fill());
        view.SwapGadget = GadgetButton.Build(
            row,
            new ArtLook(row.World.Assets.Load<Sprite>("pictures/fluent-emoji/joker")!),
            "chance_btn_replace",
            "lobby_txt_bonus_chance_desc",
            ButtonWidth
        );
        var place = row.AddRect("Place");
        place.Rect.Size = new(Card.Width * Scale, 118);
        view._card = Kit.Card(place).At(.5f, .5f);
        view._accept = Kit.Button(row, Glaze.Sun, Locales.GameUI.GuiBtnOk).Sized(ButtonWidth, 118);
        view.Widgets = GadgetCounters.Build(place, isLine: true);
        view._counters = place.Children[^1];
        view._counters.Rect.At(.5f, .5f, 0, Card.Height * Scale / 2 + 28, 0, 44, new(.5f));
        view.Enter(place.Add<OpacityGroup>());
    }

    /// <summary>Lies below the row, and takes no room in it.</summary>
    static SceneObject Behind(Surface ground)
    {
        ground.TakesHits = false;
        ground.Object.Add<LayoutElement>().Ignored = true;
        return ground.Object;
    }
}
