using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A line for one of the day's tasks: what to do, and how much of it is done. Finished ones have a tick.</summary>
public sealed class DailyTaskView : Component
{
    const string PROGRESS_PLACEHOLDER = "{0} / {1}";

    Text _descriptionText = null!;
    Engine.Progress _progressSlider = null!;
    Surface _done = null!,
        _open = null!;

    Art _prize = null!;
    Surface _taken = null!;

    Text _progressText => _progressSlider.Caption;

    public void Init(DailyTaskData task)
    {
        _progressSlider.Jump(task.Progress);
        _progressSlider.Glaze = task.IsCompleted ? Glaze.Leaf : Glaze.Sun;
        _progressText.SetTextFormated(PROGRESS_PLACEHOLDER, Formatter.FormatUlong(task.Has), Formatter.FormatUlong(task.Needs));
        _descriptionText.Translate(task.Description, Formatter.FormatUlong(task.Needs));
        (_done.Object.Active, _open.Object.Active) = (task.IsCompleted, !task.IsCompleted);
    }

    /// <summary>Shows at the end of the line what the task brings: pale before it's earned, with a tick when it was taken.</summary>
    public void ShowPrize(Picture prize, bool isEarned, bool isTaken)
    {
        _prize.LatePicture = prize;
        _prize.Opacity = isEarned ? 1 : .3f;
        _taken.Object.Active = isTaken;
    }

    /// <summary>70 high, and as wide as its list.</summary>
    public static DailyTaskView Add(SceneObject parent)
    {
        var sheet = Kit.Surface(parent, new PlateLook(SKColors.White)).Object;
        var view = sheet.Add<DailyTaskView>();
        view.Rect.Size = new(0, 70);
        view._done = Kit.Done(sheet, 44).At(0, .5f, 18, 0);
        view._open = Kit.Surface(sheet, new PlateLook(Paper.Warm, 100, Paper.Line, 3)).At(0, .5f, 19, 0, 42, 42);
        view._descriptionText = Kit.Text(sheet, TextStyle.Strong).Beside();
        (view._descriptionText.Rect.AnchorMin, view._descriptionText.Rect.AnchorMax) = (new(0, 0), new(.5f, 1));
        (view._descriptionText.Rect.OffsetMin, view._descriptionText.Rect.OffsetMax) = (new(84, 0), new(-Space.Normal, 0));
        view._progressSlider = Kit.Progress(sheet, Glaze.Sun);
        (view._progressSlider.Rect.AnchorMin, view._progressSlider.Rect.AnchorMax) = (new(.5f, .5f), new(1, .5f));
        (view._progressSlider.Rect.OffsetMin, view._progressSlider.Rect.OffsetMax) = (new(0, -17), new(-112, 17));
        view._prize = Kit.Art(sheet, default, 56).At(1, .5f, -30, 0);
        view._taken = Kit.Tick(sheet, Glaze.Leaf).At(1, .5f, -18, 14);
        view._taken.Object.Active = false;
        return view;
    }
}
