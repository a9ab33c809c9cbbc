using Mercavia.Engine;

namespace Mercavia;

/// <summary>A window that its close tile and a click beside it can close. <see cref="Frame"/> gives it both.</summary>
public abstract class UIWindowCommonView : UIAnimatedWindowView
{
    Dialog? _question;

    /// <summary>Null where the player has to answer.</summary>
    public Button? CloseButton { get; protected set; }

    public override void Show()
    {
        base.Show();
        // Where there is nothing else to do than to write, the keys are ready for it.
        if (_question?.Object.GetInChildren<InputField>() is { } field)
        {
            field.Submitted.Set(_ => _question.Agree());
            field.Edit();
        }
        else if (_question?.Object.GetAllInChildren<TileButton>().FirstOrDefault(static answer => answer.Glaze == Glaze.Sun) is { } main)
            BeginAt(main);
    }

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        Object.GetInChildren<ClickHandler>()?.BindSource(binder, EventSource.WndCommonMissClick, id);
        CloseButton.BindSource(binder, EventSource.WndCommonClose, id);
    }

    /// <summary>
    /// What most windows begin their template with: a veil, a window of paper in the middle with its title on a band and its close tile,
    /// and the way it comes and goes. Put the rest into its Body.
    /// </summary>
    /// <param name="height">Without one the body is a column, and the window as high as its contents.</param>
    /// <param name="closes">Without a close tile the player has to answer.</param>
    protected PaperWindow Frame(
        Phrase title,
        float width,
        float height = 0,
        Glaze? band = null,
        Backdrop backdrop = Backdrop.Veil,
        bool closes = true
    )
    {
        var veil = Veil();
        if (backdrop != Backdrop.Veil)
            veil.Look = null;
        if (backdrop == Backdrop.BoardInUse)
        {
            veil.TakesHits = false;
            Object.Add(new NavigationMap { KeepsFocus = true, Surprise = .7 });
        }
        var window = Kit.Window(Object, title, width, height, band);
        if (closes)
        {
            CloseButton = window.Close;
            // In the midst of a turn it declines an offer.
            window.Close.IsFinal = backdrop == Backdrop.BoardInUse;
        }
        Enter(window, veil);
        return window;
    }

    /// <summary>The same for a question, which is smaller and has a picture over it.</summary>
    protected Dialog Ask(Picture art, Phrase title, Phrase words)
    {
        var veil = Veil();
        var dialog = Kit.Dialog(Object, art, title, words);
        (CloseButton, _question) = (dialog.Close, dialog);
        Enter(dialog, veil);
        return dialog;
    }

    /// <summary>Darkens what lies behind; a click there closes the window, as Back does.</summary>
    protected Surface Veil()
    {
        Rect.Fill();
        AnswersBack = true;
        var veil = Kit.Veil(Object);
        var beside = veil.Object.Add<ClickHandler>();
        (beside.Cursor, beside.TakesFocus) = (Cursor.Arrow, false);
        return veil;
    }
}

/// <summary>What lies behind a window.</summary>
public enum Backdrop
{
    /// <summary>A shade over everything. A click there closes the window.</summary>
    Veil,

    /// <summary>A board that is shaded itself, where some of it stays in the light. A click there closes the window, too.</summary>
    Board,

    /// <summary>The same, but a click is for what stands there. The focus stays in the window.</summary>
    BoardInUse,
}
