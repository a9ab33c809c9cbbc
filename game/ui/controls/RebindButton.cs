using Mercavia.Engine;
using R3;
using SkiaSharp;

namespace Mercavia;

/// <summary>Shows what is printed on a key; a press begins the choice of another one.</summary>
public sealed class RebindButton : LabelButton
{
    /// <summary>By itself in the place of the caption.</summary>
    public Text KeyText
    {
        get => field ?? Caption;
        set;
    }

    public string Key
    {
        get => KeyText.Content;
        set => SetKey(value);
    }

    public void SetKey(string text) => KeyText.SetText(text);

    /// <summary>Shows a key of the game, also after the player has chosen another one.</summary>
    public void SetKey(IKeyController key) => key.Path.Subscribe(_ => SetKey(key.ToDisplayString())).AddTo(this);

    public void SetKeyColor(SKColor color) => KeyText.SetColor(color);
}
