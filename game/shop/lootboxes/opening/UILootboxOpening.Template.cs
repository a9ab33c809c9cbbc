/*
 * Lays out the opening window and holds the objects that its animation moves. Build makes
 * everything that doesn't depend on the finds and leaves it in its starting state, with light and
 * explanation transparent and sparks inactive; Show then adds the tweens that bring them out.
 * Tiles and their slots are made later, by AddTile, once for each smaller find. Positions count
 * from the upper left corner of the stage, so a moved constant shifts both the layout and the
 * animation.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class UILootboxOpening
{
    /// <summary>Of the screen that pictures are drawn by, from its upper left corner.</summary>
    const float Middle = 960,
        /// <summary>Where the chest stands, and where the things come out of it.</summary>
        Foot = 650,
        Mouth = 520,
        FinestY = 267,
        SlotY = 892;

    /// <summary>Of the chest when the finest thing hangs over it.</summary>
    const float ChestAfter = .5f,
        FootAfter = 702;

    const float LightSize = 1800;

    /// <summary>Of a chest that is drawn at its own size.</summary>
    const float Size = 1.9f;

    /// <summary>
    /// A tile is 130 wide, so 9 remain between neighbours.
    /// </summary>
    const float SlotPitch = 139;

    /// <summary>
    /// Their order matters: ShowJump lights each one .07 seconds after the one before.
    /// </summary>
    readonly List<Art> _sparks = [];
    SceneObject _stage = null!,
        _slots = null!;
    /// <summary>
    /// Has no size and lies at the chest's foot, so when ShowFinest scales it, the chest shrinks
    /// towards that point.
    /// </summary>
    RectTransform _stand = null!;
    Art _chest = null!;
    Surface _light = null!;
    FinestFind _finest = null!;
    OpacityGroup _explanation = null!;
    /// <summary>
    /// One button for two jobs: it begins with the words for skipping, and End gives it those for
    /// taking. The event source stays the same, and the controller's GoOn tells the cases apart.
    /// </summary>
    TileButton _take = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _take.BindSource(binder, EventSource.WndChestContentAcceptBtn, id);
    }

    /// <summary>
    /// Needs _finds to be set. The count leaves out the finest find, and the row is centred on
    /// Middle: of five, number 0 stands at 960 - 2 × 139 = 682 and number 4 at 1238, while a single
    /// one stands at 960.
    /// </summary>
    FindTile AddTile(int number, int count)
    {
        float x = Middle + (number - (count - 1) / 2f) * SlotPitch;
        Kit.Surface(_slots, new PlateLook(SKColors.White.Faint(.06f), Radius.Button, SKColors.White.Faint(.28f), 3))
            .Place(x - FindTile.Width / 2, SlotY - FindTile.Height / 2, FindTile.Width, FindTile.Height);
        // They fan out, and fall back to the side on which their places are.
        float side = number % 2 == 0 ? -1 : 1;
        // Even numbers bow to the left and odd ones to the right, whatever their x. The middle
        // point lies above the screen, but the curve only leans towards it: number 0 has it at y
        // -360 and is at 130 - 180 + 223 = 173 half way.
        return FindTile.Add(
            _stage,
            _finds[number],
            new Vector2(Middle, Mouth),
            new Vector2(Middle + side * (260 + 60 * (number % 3)), -360 + 60 * (number % 4)),
            new Vector2(x, SlotY)
        );
    }

    [Template(nameof(UILootboxOpening))]
    static void Build(SceneObject root)
    {
        var view = root.Add<UILootboxOpening>();
        var veil = view.Veil();
        // White windows lie below it.
        veil.Look = new VeilLook(.88f, .94f);
        var stage = view._stage = root.AddRect("Stage");
        stage.Rect.At(.5f, .5f, 0, 0, Canvas.ReferenceWidth, Canvas.ReferenceHeight);
        view._light = Kit.Surface(stage, new RaysLook(Glaze.Sun.Light.Mix(SKColors.White, .5f).Faint(.5f)));
        // The pivot in the middle lets the light grow evenly around the chest's mouth, from the .4
        // set below to 1.
        view._light.Rect.At(0, 0, Middle, Mouth, LightSize, LightSize, new(.5f));
        (view._light.TakesHits, view._light.Opacity, view._light.Rect.LocalScale) = (false, 0, new(.4f, .4f, 1));
        Kit.Surface(view._light.Object, new GlowLook(Glaze.Sun.Light.Faint(.7f))).At(.5f, .5f, 0, 0, 700, 700).TakesHits = false;
        foreach (
            var (x, y, size) in ((float, float, float)[])[(640, 470, 64), (1250, 400, 84), (1130, 250, 48), (760, 290, 40), (960, 170, 34)]
        )
        {
            var spark = Kit.Art(stage, Emoji.Sparkles, size);
            spark.Rect.At(0, 0, x, y, size, size, new(.5f));
            (spark.Shadow, spark.Rect.LocalScale, spark.Object.Active) = (null, new(.2f, .2f, 1), false);
            view._sparks.Add(spark);
        }
        view._slots = stage.AddRect("Slots");
        view._slots.Rect.Fill();

        var stand = stage.AddRect("Stand");
        view._stand = stand.Rect.Place(Middle, Foot, 0, 0);
        PierLook.Add(stand, 0, 0, 500);
        // Relative to the foot: 494 wide and centred by the -247, with its top about 388 above the
        // foot and its lower edge about 106 below.
        view._chest = Kit.Art(stand, default).Place(-130 * Size, -204 * Size, 260 * Size, 260 * Size);
        view._chest.Shadow = null;

        view._finest = FinestFind.Add(stage).Place(Middle, FinestY, 0, 0);
        var plate = Kit.Plate(stage, .78f).At(.5f, 0, 0, 768, 0, 44).Object;
        var row = plate.Add<RowLayout>();
        (row.Alignment, row.Padding) = (Alignment.Center, new Padding(Space.Gutter, 0));
        // The plate is given no width of its own, so that it follows the length of the translated
        // text.
        plate.Add<SizeFitter>().FitsWidth = true;
        Kit.Text(plate, TextStyle.Strong, Locales.GameUI.LootboxTxtTurnedToStardust).Toned(SKColors.White);
        view._explanation = plate.Add<OpacityGroup>();
        view._explanation.Opacity = 0;
        view._take = Kit.Button(stage, Glaze.Shell, Locales.GameUI.FortuneRouletteSkipAnimationBtnTxt).At(.5f, 0, 0, 980, 400, 84);
        view.Enter(stage.Add<Surface>(), veil);
    }
}
