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

    readonly Queue<(PlayerColor About, string Words)> _notes = new();
    OpacityGroup _all = null!;
    Icon _sign = null!;
    Text _words = null!;
    bool _isTelling;

    public void Add(PlayerColor about, string words)
    {
        _notes.Enqueue((about, words));
        if (!_isTelling)
            StartRoutine(Tell());
    }

    IEnumerator Tell()
    {
        _isTelling = true;
        while (_notes.TryDequeue(out var note))
        {
            (_sign.Picture, _sign.Tone, _words.Content) = (note.About.Sign(), note.About.Glaze().Light, note.Words);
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
