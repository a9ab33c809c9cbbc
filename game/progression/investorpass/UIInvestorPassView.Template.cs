/*
 * Builds the tree of the investor pass window and fills the private fields of the view, which it
 * can do as a part of the same class. Show and BindInteractiveUIElements use these fields without
 * checking them, so they must be set here first.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UIInvestorPassView
{
    [Template(WindowNames.UIInvestorPassView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIInvestorPassView>();
        var body = view.Frame(Locales.GameUI.BattlePassTxtHeader, 1640, 920, Glaze.Iris).Body;
        Kit.Art(body, Emoji.Trophy, 148).Place(8, -6);
        view._tier = Kit.Title(body).Place(182, 8, 760, 54);
        view._way = Kit.Progress(body, Glaze.Sun).Place(182, 72, 760, 50);
        view._timer = TimerView.OnPaper(body, Locales.GameUI.EventsTxtCountdownToend).At(1, 0, -118, 28, 0, 92);
        view._info = Kit.IconButton(body, Glaze.Shell, Symbol.InfoFill, 76).Place(1492, 36);
        view._track = StepTrack
            .Add(
                body,
                1576,
                608,
                new TrackRow(Emoji.WrappedGift, Locales.GameUI.BattlePassTxtFreePass),
                new TrackRow(Emoji.TopHat, Locales.GameUI.BattlePassTxtInvestorPass, Glaze.Iris)
            )
            .Place(0, 164);
        // Both events lead to Press, so the view doesn't judge a tile's stage; whoever listens to
        // Pressed does.
        view._track.Taken.Keep(view.Press);
        view._track.Asked.Keep(view.Press);
    }
}
