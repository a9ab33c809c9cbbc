using Mercavia.Engine;

namespace Mercavia;

/// <summary>One button of a dialog.</summary>
public sealed record DialogButtonData(IRxLocale? Label, IReadOnlyList<ButtonCommands> Commands);

/// <summary>
/// What a dialog says and asks. The answer comes with the close of the window:
/// <code>
/// LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndModalDialog, new DialogData()
///     .WithTitle("mainmenu_dlg_exit_header").WithDescription("mainmenu_dlg_exit")
///     .WithButton("gui_btn_yes", ButtonCommands.Confirm).WithButton("gui_btn_no", ButtonCommands.Close))
///     ?.OnAfterClosed(answer => …);
/// </code>
/// </summary>
public sealed class DialogData
{
    readonly List<DialogButtonData> _buttons = new();

    public IReadOnlyList<DialogButtonData> Buttons => _buttons;

    /// <summary>Shows the ways to get help: the community and sending the log.</summary>
    public bool Support { get; private set; }

    public IRxLocale? Title { get; private set; }

    public IRxLocale? Description { get; private set; }

    /// <summary>The small print.</summary>
    public IRxLocale? Disclamer { get; private set; }

    /// <summary>The picture over the dialog; each colour of dialog has one of its own.</summary>
    public Picture Art { get; private set; }

    public DialogData WithTitle(LocaleKey key) => WithTitle(Localization.GetRxLocale(key));

    public DialogData WithTitle(IRxLocale? locale)
    {
        Title = locale;
        return this;
    }

    public DialogData WithDescription(LocaleKey key) => WithDescription(Localization.GetRxLocale(key));

    public DialogData WithDescription(IRxLocale? locale)
    {
        Description = locale;
        return this;
    }

    public DialogData WithDisclamer(LocaleKey key) => WithDisclamer(Localization.GetRxLocale(key));

    public DialogData WithDisclamer(IRxLocale? locale)
    {
        Disclamer = locale;
        return this;
    }

    public DialogData WithArt(Picture art)
    {
        Art = art;
        return this;
    }

    /// <summary>Adds a button; the main one comes first.</summary>
    public DialogData WithButton(LocaleKey key, params ButtonCommands[] commands) => WithButton(Localization.GetRxLocale(key), commands);

    public DialogData WithButton(IRxLocale? label, params ButtonCommands[] commands) => WithButton(new DialogButtonData(label, commands));

    public DialogData WithButton(DialogButtonData button)
    {
        _buttons.Add(button);
        return this;
    }

    public DialogData WithButtons(params DialogButtonData[] buttons)
    {
        _buttons.AddRange(buttons);
        return this;
    }

    public DialogData ShowSupport()
    {
        Support = true;
        return this;
    }
}
