using System.Collections;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Lines about who comes and goes, one after another, on free water. They take no press, and go by themselves.</summary>
public sealed class TableNotes : Component
{
    const float Width = PlayerView.Width,
        Height = 72;

    /// <summary>Seconds that each can be read.</summary>
    const float Duration = 4;

    readonly Queue<(PlayerColor About, Func<string?> Find)> _notes = new();
    OpacityGroup _all = null!;
    Icon _sign = null!;
    Text _words = null!;
    bool _isTelling;

    /// <param name="find">Asked when its time has come; null when there is nothing to tell any more.</param>
    public void Add(PlayerColor about, Func<string?> find)
    {
        _notes.Enqueue((about, find));
        if (!_isTelling)
            StartRoutine(Tell());
    }

    IEnumerator Tell()
    {
        _isTelling = true;
        while (_notes.TryDequeue(out var note))
        {
            if (note.Find() is not { } words)
                continue;
            (_sign.Picture, _sign.Tone, _words.Content) = (note.About.Sign(), note.About.Glaze().Light, words);
            _all.FadeTo(1, Pace.WindowIn);
            yield return Wait.Seconds(Duration);
            _all.FadeTo(0, Pace.WindowOut);
            yield return Wait.Seconds(Pace.WindowOut);
        }
        _isTelling = false;
    }

    public static TableNotes Build(SceneObject parent)
    {
        var plate = Kit.Surface(parent, new PlateLook(Ink.Dark.Faint(.78f), Radius.Button, SKColors.White.Faint(.3f), 3))
            .Sized(Width, Height);
        plate.Rect.Size = new(Width, Height);
        var notes = plate.Object.Add<TableNotes>();
        notes._all = plate.Object.Add<OpacityGroup>();
        (notes._all.Opacity, notes._all.TakesHits) = (0, false);
        notes._sign = Kit.Icon(plate.Object, default, 32).At(0, .5f, 16, 0);
        notes._words = Kit.Text(plate.Object, TextStyle.Strong with { Wraps = true, Color = SKColors.White }).Fill(62, 6, 16, 6);
        (notes._words.Tags, notes._words.Smallest) = (false, .75f);
        return notes;
    }
}
