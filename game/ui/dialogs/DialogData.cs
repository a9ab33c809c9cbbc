using Mercavia.Engine;

namespace Mercavia;

/// <summary>One button of a dialog.</summary>
public sealed record DialogButtonData(IRxLocale? Label, IReadOnlyList<ButtonCommands> Commands);

/// <summary>
/// What a dialog says and asks. <see cref="DialogExtensions.Tell(IUIManager{LogicAtomWindowLobby}, DialogData, Action{WindowResult})"/>
/// shows it.
/// </summary>
/// <param name="art">What it's about.</param>
public sealed class DialogData(Picture art, IRxLocale? title)
{
    readonly List<DialogButtonData> _buttons = new();

    public IReadOnlyList<DialogButtonData> Buttons => _buttons;

    /// <summary>Shows the ways to get help: the community and sending the log.</summary>
    public bool Support { get; private set; }

    public IRxLocale? Title { get; private set; } = title;

    public IRxLocale? Description { get; private set; }

    /// <summary>The small print.</summary>
    public IRxLocale? Disclamer { get; private set; }

    /// <summary>The picture over the dialog.</summary>
    public Picture Art { get; } = art;

    /// <summary>Which of the dialogs it is: they differ in their colour.</summary>
    public LogicAtomWindowLobby Window { get; private set; } = LogicAtomWindowLobby.WndModalDialog;

    /// <summary>Heard when it opens.</summary>
    public string Sound { get; private set; } = Sounds.WindowOpen;

    /// <summary>Keys and gamepads begin at the refusal.</summary>
    public bool IsDoubtful { get; private set; }

    /// <summary>
    /// The answer that changes nothing, which Back gives as well. By itself it's the first that only closes the dialog. Null where every answer
    /// changes something: then it has to be pressed.
    /// </summary>
    public DialogButtonData? Harmless
    {
        get =>
            field
            ?? _buttons.Find(static button => button.Commands.Count > 0 && button.Commands.All(static command => command.IsHarmless()));
        private set;
    }

    /// <summary>It asks nothing, so that the player only has to read it.</summary>
    internal bool IsSentence => _buttons.Count < 2;

    /// <summary>It leads out of the program, and so matters more than any other.</summary>
    internal bool EndsProgram => IsSentence && _buttons.Any(button => button.Commands.Contains(ButtonCommands.ApplicationQuit));

    /// <summary>Who has read the other one needn't read this one.</summary>
    internal bool Repeats(DialogData other) => IsSentence && Texts.SequenceEqual(other.Texts);

    IEnumerable<string?> Texts =>
        _buttons.Select(button => button.Label).Prepend(Description).Prepend(Title).Select(text => text?.Translation);

    public DialogData WithTitle(LocaleKey key)
    {
        Title = Localization.GetRxLocale(key);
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

    /// <summary>Before something that can't be undone.</summary>
    public DialogData InRed() => In(LogicAtomWindowLobby.WndModalDialogRed, Sounds.DialogWarning);

    /// <summary>Where Back leads to the question, and the next press mustn't answer yes by mistake.</summary>
    public DialogData InDoubt()
    {
        IsDoubtful = true;
        return this;
    }

    /// <summary>For an invitation.</summary>
    public DialogData InGreen() => In(LogicAtomWindowLobby.WndModalDialogGreen, Sounds.DialogInvitation);

    DialogData In(LogicAtomWindowLobby window, string sound)
    {
        (Window, Sound) = (window, sound);
        return this;
    }

    /// <summary>Something failed, or isn't possible.</summary>
    public DialogData OfTrouble()
    {
        Sound = Sounds.DialogTrouble;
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

    /// <summary>Lets Back give the last answer, where a yes leaves all as it is.</summary>
    public DialogData AsHarmless()
    {
        Harmless = _buttons[^1];
        return this;
    }

    /// <summary>Adds a tile that only closes it, where every answer does something.</summary>
    public DialogData WithClose()
    {
        Harmless = new DialogButtonData(null, [ButtonCommands.Undefined]);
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
        return OfTrouble();
    }
}
