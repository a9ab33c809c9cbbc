/*
 * Builds the roulette window and sets the fields that the other half of the class works with. The
 * glow and the rays lie directly on the root; the wheel, its ribbon and the buttons lie in
 * Contents, which is handed to Note. Captions that depend on the state, and the doors, are filled
 * in later by the view's methods.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class UIFortuneRouletteView
{
    const float WheelSize = 690;

    /// <summary>The wheel is the screen. Below it the throw, with what it costs; beside that how to get more, and all at once.</summary>
    [Template(WindowNames.UIFortuneRoulette)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        root.Add<Entrance>();
        var view = root.Add<UIFortuneRouletteView>();
        Kit.Surface(root, new GlowLook(SKColors.White.Mix(Glaze.Sun.Light, .3f).Faint(.6f))).At(.5f, 0, 0, -100, 1180, 1180);
        view._rays = Kit.Art(root, root.World.Assets.Load<Sprite>("board/effects/Rays"), 1500);
        // The wheel hangs 140 below the top, so its middle is at 140 + 690 / 2 = 485. With the
        // pivot in their centre the rays turn round that point; move both together.
        view._rays.Rect.At(.5f, 0, 0, 140 + WheelSize / 2, 1500, 1500, new(.5f));
        (view._rays.Opacity, view._rays.Shadow) = (.35f, null);

        var contents = root.AddRect("Contents");
        contents.Rect.Fill();
        view.Note = Kit.Placeholder(root);
        view.Note.Contents = contents;
        view.Wheel = Roulette.Add(contents, WheelSize).At(.5f, 0, 0, 140);
        view._words = Kit.Ribbon(contents, Glaze.Coral, TextStyle.Heading).At(.5f, 0, 0, 796);
        // A group for the ribbon alone, so that ShowWords can fade it without the wheel.
        view._ribbon = view._words.Object.Add<OpacityGroup>();

        // Has no caption yet; ShowTickets sets it, or a timer in its stead.
        view.GetTicket = Kit.Button(contents, Glaze.Leaf, "").At(.5f, 1, -372, -62, 290, 84);
        view.Spin = Kit.Button<LootboxConsumeButton>(contents, Glaze.Sun, Locales.GameUI.FortuneRouletteTxtSpinButton)
            .At(.5f, 1, 0, -48, 400, 112);
        // Lies exactly where Spin does, as ShowTurning leaves only one of the two active.
        view.Skip = Kit.Button(contents, Glaze.Shell, Locales.GameUI.FortuneRouletteSkipAnimationBtnTxt, Symbol.FastForwardFill)
            .At(.5f, 1, 0, -48, 400, 112);
        // Mirrors GetTicket. Spin reaches 200 from the middle and this begins at 372 - 145 = 227,
        // which leaves a gap of 27.
        view.SpinAll = Kit.Button(contents, Glaze.Sea, Locales.GameUI.FortuneRouletteTxtSpinAllButton).At(.5f, 1, 372, -62, 290, 84);

        view.Schedule = Kit.Button(contents, Glaze.Shell, Locales.GameUI.FortuneRouletteTxtSchedule).Place(Space.Screen, 136, 292, 74);
        view.Schedule.Face.Get<RowLayout>()!.Spacing = Space.Normal;
        // The picture is added after the caption, so it has to be moved to the front of the row.
        Kit.Art(view.Schedule.Face, Emoji.SpiralCalendar, 48).Object.SiblingIndex = 0;
        view._doors = contents.AddRect("Doors");
        view._doors.Rect.Fill();
    }
}
