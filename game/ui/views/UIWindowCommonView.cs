using Mercavia.Engine;

namespace Mercavia;

/// <summary>A window that its close tile and a click beside it can close. <see cref="Frame"/> gives it both.</summary>
public abstract class UIWindowCommonView : UIAnimatedWindowView
{
    protected Button? CloseButton { get; set; }

    /// <summary>Covers everything around the window.</summary>
    protected Button? OutsideArea { get; set; }

    public override void BindInteractiveUIElements(UIBinder binder, int id)
    {
        binder.BindSource(EventSource.WndCommonMissClick, OutsideArea, id);
        binder.BindSource(EventSource.WndCommonClose, CloseButton, id);
    }

    /// <summary>
    /// What most windows begin their template with: a veil, a window of paper in the middle with its title on a band and its close tile,
    /// and the way it comes and goes. Put the rest into its Body.
    /// </summary>
    protected PaperWindow Frame(IRxLocale? title, float width, float height, Glaze? band = null)
    {
        Rect.Fill();
        var veil = Kit.Veil(Object);
        OutsideArea = veil.Object.Add<Button>();
        OutsideArea.Cursor = Cursor.Arrow;
        var window = Kit.Window(Object, "", width, height, band);
        window.Title.Translate(title);
        CloseButton = window.Close;
        AnswersBack = true;
        Enter(window, veil);
        return window;
    }
}
