using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Lines about who comes and goes, one after another, on free water. They take no press, and go by themselves.</summary>
public sealed class TableNotes : Component
{
    /// <summary>So narrow that no window of a turn covers them.</summary>
    const float Width = 304,
        Height = 104;

    /// <summary>Seconds that each can be read.</summary>
    const float Duration = 4;

    PassingNotes _notes = null!;
    Icon _sign = null!;
    Text _words = null!;

    /// <param name="find">Asked when its time has come; null when there is nothing to tell any more.</param>
    public void Add(PlayerColor about, Func<string?> find) =>
        _notes.Add(() =>
        {
            if (find() is not { } words)
                return false;
            (_sign.Picture, _sign.Tone, _words.Content) = (about.Sign(), about.Glaze().Light, words);
            return true;
        });

    public static TableNotes Build(SceneObject parent)
    {
        var plate = Kit.Surface(parent, new PlateLook(Ink.Dark.Faint(.78f), Radius.Button, SKColors.White.Faint(.3f), 3))
            .Sized(Width, Height);
        var notes = plate.Object.Add<TableNotes>();
        notes._notes = PassingNotes.On(plate, Duration);
        notes._sign = Kit.Icon(plate.Object, default, 32).At(0, .5f, 16, 0);
        notes._words = Kit.Text(plate.Object, TextStyle.Strong with { Wraps = true, Color = SKColors.White }).Fill(62, 6, 16, 6);
        (notes._words.Tags, notes._words.Even, notes._words.Smallest) = (false, true, .75f);
        return notes;
    }
}
