using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>A dialog as it is seen. It is as high as its words need; very long ones scroll.</summary>
public sealed partial class UIModalDialog : UIAnimatedWindowView
{
    /// <summary>Higher than this a text scrolls, in units.</summary>
    const float MostWords = 420;

    Dialog _dialog = null!;
    Text _longMessage = null!,
        _disclamer = null!;
    SceneObject _longMessageHolder = null!,
        _support = null!;
    TileButton _discordButton = null!,
        _sendLogsButton = null!;

    /// <summary>The colour of the main answer.</summary>
    Glaze _main = null!;

    public void SetTitle(IRxLocale? locale) => SetLocaleOrHide(locale, _dialog.Title);

    public void SetDisclamer(IRxLocale? locale) => SetLocaleOrHide(locale, _disclamer);

    public void SetDescription(IRxLocale? locale)
    {
        locale?.AddTo(this);
        locale?.Subscribe(Say).AddTo(this);
    }

    public void SetArt(Picture art) => _dialog.Art.Picture = art;

    /// <summary>
    /// Shows the answers: of two, the main one stands on the right; of more, on top. What shines is where the keys begin, and the first Enter
    /// presses it. It's coral where Back has no answer; else gamepads show which one that is.
    /// </summary>
    public void SetButtons(DialogData dialog, Action<DialogButtonData> pressed)
    {
        var buttons = dialog.Buttons;
        var main = buttons.FirstOrDefault(static button => !IsRefusal(button)) ?? buttons.FirstOrDefault();
        var refusal = buttons.FirstOrDefault(IsRefusal);
        var shining = dialog.IsDoubtful && refusal != null ? refusal : main;
        foreach (var button in buttons.OrderBy(button => (button == main) == (buttons.Count < 3)))
        {
            var glaze =
                button != shining ? Glaze.Shell
                : dialog.Harmless == null ? Glaze.Coral
                : _main;
            var answer = _dialog.Answer(glaze, "").Translate(button.Label);
            answer.Clicked.Add(() => pressed(button));
            // Never by itself at what destroys.
            if (button == (_main == Glaze.Coral && refusal != null ? refusal : shining))
                BeginAt(answer);
            if (button == dialog.Harmless)
                ShowBack(answer);
        }
        if (dialog.Harmless is not { Label: null } close)
            return;
        _dialog.Close.Clicked.Add(() => pressed(close));
        ShowBack(_dialog.Close);
    }

    static void ShowBack(TileButton answer) => InputHelpHint.Over(answer.Object, InputEventType.EastButtonPressed, 0, 0, 6, 6);

    /// <param name="openCommunity">Null where there is none.</param>
    /// <param name="sendLog">Null where nobody would get it.</param>
    public void ShowSupport(Action? openCommunity, Action? sendLog)
    {
        _support.Active = openCommunity != null || sendLog != null;
        _discordButton.Object.Active = openCommunity != null;
        _discordButton.Clicked.Add(() => openCommunity?.Invoke());
        _sendLogsButton.Object.Active = sendLog != null;
        _sendLogsButton.Clicked.Add(() => sendLog?.Invoke());
    }

    static bool IsRefusal(DialogButtonData button) =>
        button.Commands is [ButtonCommands.Close or ButtonCommands.CancelOpenGoldStore or ButtonCommands.CancelOpenChipsStore, ..];

    void Say(string words)
    {
        _dialog.Words.Content = _longMessage.Content = words;
        _dialog.Words.Object.Active = true;
        _longMessageHolder.Active = false;
        World.Layout.Rebuild(_dialog.Rect);
        if (_dialog.Words.Rect.Height > MostWords)
            (_dialog.Words.Object.Active, _longMessageHolder.Active) = (false, true);
    }

    static void SetLocaleOrHide(IRxLocale? locale, Text text)
    {
        text.Object.Active = locale is { Key.IsEmpty: false };
        text.Translate(locale);
    }
}
