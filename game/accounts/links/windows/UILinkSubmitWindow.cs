using Mercavia.Engine;

namespace Mercavia;

/// <summary>A field for a code. It groups the letters by itself, and takes a code with or without its dashes.</summary>
public sealed partial class UILinkSubmitWindow : UIWindowCommonView
{
    InputField _codeField = null!;

    public TileButton Submit { get; private set; } = null!;

    /// <summary>What was typed, in capitals and without dashes.</summary>
    public string Code { get; private set; } = "";

    protected override void OnCreate()
    {
        base.OnCreate();
        _codeField.Changed.Add(Read);
        Read("");
    }

    void Read(string text)
    {
        Code = LinkCodeFormat.Read(text);
        Submit.Interactable = Code.Length == LinkCodeFormat.Length;
        string shown = LinkCodeFormat.GetFormattedCode(Code);
        if (shown == text)
            return;
        int caret = LinkCodeFormat.GetFormattedCode(LinkCodeFormat.Read(text[.._codeField.Caret])).Length;
        _codeField.SetSilently(shown);
        _codeField.Caret = caret;
    }
}
