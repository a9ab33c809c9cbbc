using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class UIChestContentView
{
    /// <summary>At 1 a figure is 58 high. It stands this far below the upper edge, on the ribbon, and has room to jump.</summary>
    const float PawnSize = 3.3f,
        PawnFoot = 420;

    const float TileWidth = 152,
        TileHeight = 172;

    /// <summary>Where nothing lines up below it, the name has that room too.</summary>
    const float LoneNameTop = 676,
        LoneNameSize = 2;

    /// <summary>Of the tiles together. More of them are smaller.</summary>
    const float MaxWidth = 1600;

    [Template(WindowNames.UIRewardsViewStandard)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIChestContentView>();
        view.Rect.Fill();
        view.AnswersBack = true;
        var veil = Kit.Veil(root);
        // White windows with words lie below it.
        veil.Look = new VeilLook(.96f, .97f);
        var middle = view._middle = root.AddRect("Reward");
        middle.Rect.At(.5f, .5f, 0, 0, 1200, 1000);
        Kit.Surface(middle, new GlowLook(SKColors.White.Mix(Glaze.Sun.Light, .3f).Faint(.6f))).At(.5f, 0, 0, -90, 760, 760);
        view._rays = Kit.Art(middle, root.World.Assets.Load<Sprite>("board/effects/Rays"), 900).At(.5f, 0, 0, 290);
        // It turns round its middle.
        view._rays.Rect.Pivot = new(.5f);
        (view._rays.Opacity, view._rays.Shadow) = (.8f, null);
        view._finest = Kit.Art(middle, Emoji.WrappedGift, 340).At(.5f, 0, 0, 84);
        Kit.Ribbon(middle, Glaze.Iris, TextStyle.Hero, Locales.GameUI.DailyGiftOpenedTxtHeader).At(.5f, 0, 0, 476);
        view._name = AddRow(middle, Space.Tight);
        view._name.Rect.At(.5f, 0, 0, 600, 900, 40);
        view._nameText = Kit.Text(view._name, TextStyle.Name).OnWater();
        view.Container = AddRow(middle, Space.Gutter);
        view.Container.Rect.At(.5f, 0, 0, 664, MaxWidth, TileHeight);
        view._note = Kit.Text(middle, TextStyle.Name).OnWater().Aligned(Alignment.Center).At(.5f, 0, 0, 770, 900, 48);
        view._accept = Kit.Button(middle, Glaze.Sun, Locales.GameUI.NotificationsBtnTake).At(.5f, 1, 0, -20, 400, 100);
        view.Enter(middle.Add<OpacityGroup>(), veil);
    }

    static SceneObject AddRow(SceneObject parent, float spacing)
    {
        var row = parent.AddRect("Row");
        var layout = row.Add<RowLayout>();
        (layout.Alignment, layout.Spacing) = (Alignment.Center, spacing);
        return row;
    }
}
