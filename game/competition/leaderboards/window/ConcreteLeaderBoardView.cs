/*
 * Builds the frame that the pages of the rating window share: a panel on the right with the timer,
 * the rules button and the table. Pages are made through Add, which sets these properties and
 * calls the hooks AddTable and Build. A new page stays hidden until its controller shows it.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A page of the rating window.</summary>
public abstract class ConcreteLeaderBoardView : Component
{
    protected const float Top = 136,
        PanelHeight = 916;

    /// <summary>Until the prizes.</summary>
    public TimerView Timer { get; private set; } = null!;

    /// <summary>Tells how one comes to a place.</summary>
    public TileButton Rules { get; private set; } = null!;

    public LeaderboardTable Table { get; private set; } = null!;

    protected SceneObject Panel { get; private set; } = null!;

    protected abstract void Build();

    protected abstract LeaderboardTable AddTable(SceneObject hollow);

    public static TView Add<TView>(SceneObject parent)
        where TView : ConcreteLeaderBoardView, new()
    {
        var view = parent.AddRect(typeof(TView).Name).Add<TView>().Fill();
        view.Panel = Kit.Panel(view.Object).Place(1188, Top, 704, PanelHeight).Object;
        view.Timer = TimerView.Bare(view.Panel, Locales.GameUI.LeaderboardTxtTimerToEnd).Place(28, 22, 420, 48);
        view.Rules = Kit.IconButton(view.Panel, Glaze.Shell, Symbol.InfoFill, 64).At(1, 0, -24, 14);
        view.Table = view.AddTable(Kit.Hollow(view.Panel, Radius.Button).Fill(20, 92, 20, 28).Object);
        // Comes after the panel is made, because a page may put its own things there, as
        // ChipsLeaderboardView does with its fold button.
        view.Build();
        view.Object.Active = false;
        return view;
    }
}
