using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>A dialog as it is seen. It is as high as its words need; very long ones scroll.</summary>
public sealed partial class UIModalDialog : UIAnimatedWindowView
{
    /// <summary>Higher than this a text scrolls, in units.</summary>
    const float MostWords = 420;

    Dialog _dialog = null!;
    Text _longWords = null!, _disclamer = null!;
    SceneObject _longHolder = null!, _support = null!;
    TileButton _discord = null!, _sendLog = null!;

    /// <summary>The colour of the main answer.</summary>
    Glaze _main = null!;

    public void SetTexts(IRxLocale? title, IRxLocale? description, IRxLocale? disclamer)
    {
        ShowOrHide(_dialog.Title, title);
        ShowOrHide(_disclamer, disclamer);
        description?.AddTo(this);
        description?.Subscribe(Say).AddTo(this);
    }

    public void SetArt(string art) => _dialog.Art.Picture = art;

    /// <summary>Shows the answers: of two, the main one stands on the right; of more, on top.</summary>
    public void SetButtons(IReadOnlyList<DialogButtonData> buttons, Action<DialogButtonData> pressed)
    {
        var main = buttons.FirstOrDefault(static button => !IsRefusal(button)) ?? buttons.FirstOrDefault();
        foreach (var button in buttons.OrderBy(button => (button == main) == (buttons.Count < 3)))
            _dialog.Answer(button == main ? _main : Glaze.Shell, "").Translate(button.Label).Clicked.Add(() => pressed(button));
    }

    public void ShowSupport(Action openCommunity, Action sendLog)
    {
        _support.Active = true;
        _discord.Clicked.Add(openCommunity);
        _sendLog.Clicked.Add(sendLog);
    }

    static bool IsRefusal(DialogButtonData button) =>
        button.Commands is [ButtonCommands.Close or ButtonCommands.CancelOpenGoldStore or ButtonCommands.CancelOpenChipsStore, ..];

    void Say(string words)
    {
        _dialog.Words.Content = _longWords.Content = words;
        _dialog.Words.Object.Active = true;
        _longHolder.Active = false;
        World.Layout.Rebuild(_dialog.Rect);
        if (_dialog.Words.Rect.Height > MostWords)
            (_dialog.Words.Object.Active, _longHolder.Active) = (false, true);
    }

    static void ShowOrHide(Text text, IRxLocale? locale)
    {
        text.Object.Active = locale is { Key.IsEmpty: false };
        text.Translate(locale);
    }
}
