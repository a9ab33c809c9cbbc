using Mercavia.Engine;

namespace Mercavia;

/// <summary>A question about the player's account. Its controller gives the answers.</summary>
public sealed partial class AccountDialog : UIWindowCommonView
{
    Dialog _dialog = null!;

    /// <summary>Adds small print.</summary>
    public void Note(Phrase words)
    {
        var note = Kit.Text(_dialog.Object, TextStyle.Small with { Wraps = true }, words).Aligned(Alignment.Upper);
        note.Object.SiblingIndex = _dialog.Words.Object.SiblingIndex + 1;
    }

    /// <summary>Adds an answer; the main one comes last.</summary>
    public TileButton Answer(Glaze glaze, Phrase caption, Action pressed)
    {
        var button = _dialog.Answer(glaze, caption);
        button.Clicked.Add(pressed);
        if (glaze == Glaze.Sun)
            BeginAt(button);
        return button;
    }
}
