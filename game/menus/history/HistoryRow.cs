using Mercavia.Engine;

namespace Mercavia;

/// <summary>What every line of a history begins with, and the pill that says whether something came or went.</summary>
static class HistoryRow
{
    public const float Width = 896,
        Height = 82;

    /// <summary>Where the columns begin.</summary>
    public const float DateColumn = 22,
        TimeColumn = 192,
        ThirdColumn = 284;

    public static (Text Date, Text Time) Build(SceneObject root)
    {
        root.Rect.Size = new(Width, Height);
        root.Add<Surface>().Look = new PlateLook(Paper.White);
        return (
            Kit.Text(root, TextStyle.Strong).At(0, .5f, DateColumn, 0, TimeColumn - DateColumn - 8, 40),
            Kit.Text(root, TextStyle.Strong with { Weight = Weight.Medium, Color = Ink.Soft }).At(0, .5f, TimeColumn, 0, 76, 40)
        );
    }

    /// <summary>By the clock of this machine.</summary>
    /// <param name="moment">In UTC.</param>
    public static void Show(Text date, Text time, DateTime moment)
    {
        var here = DateTime.SpecifyKind(moment, DateTimeKind.Utc).ToLocalTime();
        date.Say(Formatter.FormatDate(here));
        time.Say(Locales.GameUI.BalanceHistoryTimeFormatTxt($"{here.Hour:00}", $"{here.Minute:00}"));
    }
}

/// <summary>Gains point up in leaf, losses down in coral. What the player has still, in another place, has a tick.</summary>
sealed class ChangePill : Component
{
    Surface _ground = null!;
    Icon _sign = null!;
    Text _words = null!;

    public static ChangePill Add(SceneObject parent)
    {
        var pill = parent.AddRect("Change").Add<ChangePill>();
        pill._ground = pill.Object.Add<Surface>();
        pill._sign = Kit.Icon(pill.Object, Symbol.CaretUpBold, 24).At(0, .5f, 18, 0);
        pill._words = Kit.Text(pill.Object, TextStyle.Strong).Aligned(Alignment.Center).Fill(44, 0, 16, 0);
        return pill;
    }

    public void Show(bool isGain, Phrase words) =>
        Show(isGain ? Glaze.Leaf : Glaze.Coral, isGain ? Symbol.CaretUpBold : Symbol.CaretDownBold, words);

    public void ShowKept(Phrase words) => Show(Glaze.Sea, Symbol.CheckBold, words);

    void Show(Glaze glaze, Picture sign, Phrase words)
    {
        _ground.Look = new PlateLook(glaze.Light.Faint(.32f), 100);
        (_sign.Picture, _sign.Tone, _words.Color) = (sign, glaze.Edge, glaze.Edge);
        _words.Say(words);
    }
}
