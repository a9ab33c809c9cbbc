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
        var place = root.AddRect("Place");
        // Card and buttons share the basin: round it stand names.
        place.Rect.At(.5f, .5f, 0, -66, Card.Width * Scale, Card.Height * Scale);
        Kit.Surface(place, new GlowLook(light.Light.Faint(.9f))).At(.5f, .5f, 0, 0, 680, 680).TakesHits = false;
        view._card = Kit.Card(place).At(.5f, .5f);

        var tray = Kit.Tray(root).Object;
        view._buttons = tray.Add<OpacityGroup>();
        tray.Rect.At(.5f, .5f, 0, 188, 0, 150, new(.5f));
        var row = tray.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.Padding) = (Alignment.Center, 12, new Padding(18, 0, 18, 14));
        tray.Add<SizeFitter>().FitsWidth = true;
        view.SwapGadget = GadgetButton.Build(
            tray,
            new ArtLook(tray.World.Assets.Load<Sprite>("pictures/fluent-emoji/joker")!),
            "chance_btn_replace",
            "lobby_txt_bonus_chance_desc",
            150
        );
        view._accept = Kit.Button(tray, Glaze.Sun, Locales.GameUI.GuiBtnOk).Sized(220, 110);
        view.Widgets = GadgetCounters.Build(tray);
        view.Enter(place.Add<OpacityGroup>());
    }
}
