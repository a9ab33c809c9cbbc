using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>How far a task was at some moment.</summary>
public sealed record TaskNote(string Task, LocaleKey Description, ulong Has, ulong Needs);

/// <summary>Small notes beside the player's own panel, one after another. They take no press, and go by themselves.</summary>
public sealed class UITaskNotes : BaseView
{
    public const string TemplateName = "UITaskNotes";

    /// <summary>Seconds that each can be read.</summary>
    const float Duration = 3.2f;

    PassingNotes _notes = null!;
    Art _art = null!;
    Text _words = null!;
    Engine.Progress _progress = null!;
    Surface _done = null!;

    public void Add(TaskNote note) =>
        _notes.Add(() =>
        {
            Show(note);
            return true;
        });

    void Show(TaskNote note)
    {
        bool isDone = note.Has >= note.Needs;
        _art.Picture = TaskPictures.Of(note.Task);
        // How many of them, the bar says.
        _words.Content = Localization.GetTranslation(note.Description, "").TrimEnd(' ', ':', '：');
        _progress.Glaze = isDone ? Glaze.Leaf : Glaze.Sun;
        _progress.Jump((float)note.Has / note.Needs);
        _progress.Caption.Say(Formatter.ShortProgress(note.Has, note.Needs));
        _done.Object.Active = isDone;
        if (isDone)
            World.PlayFx(Sounds.TaskDone);
    }

    [Template(TemplateName)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UITaskNotes>();
        // Left of the tools, on free water: what hangs on the cities' edge stays in sight.
        var plate = Kit.Surface(root, new PlateLook(Ink.Dark.Faint(.78f), Radius.Button, SKColors.White.Faint(.3f), 3))
            .At(1, 1, -256, -152, 240, 82);
        view._notes = PassingNotes.On(plate, Duration);
        view._art = Kit.Art(plate.Object, default, 54).Place(9, 12);
        view._done = Kit.Tick(plate.Object, Glaze.Leaf).Place(42, 46, 28, 28);
        view._words = Kit.Text(plate.Object, TextStyle.Strong with { Size = 18, Wraps = true })
            .Toned(SKColors.White)
            .Beside()
            .Place(72, 4, 160, 44);
        (view._words.LineSpacing, view._words.Smallest) = (.89f, .8f);
        view._progress = Kit.Progress(plate.Object, Glaze.Sun).Place(72, 49, 154, 24);
    }
}
