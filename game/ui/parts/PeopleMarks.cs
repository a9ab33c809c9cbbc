using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>How many of a table's seats are taken: a small figure for each.</summary>
public sealed class PeopleMarks : Component
{
    const float Size = 24;

    readonly List<Icon> _marks = [];

    public int Taken
    {
        get;
        set
        {
            field = value;
            Paint();
        }
    }

    /// <summary>How many it shows of its marks: some tables are for fewer people.</summary>
    public int Seats
    {
        set
        {
            foreach (var (i, mark) in _marks.Index())
                mark.Object.Active = i < value;
        }
    }

    public SKColor Tone
    {
        get;
        set
        {
            field = value;
            Paint();
        }
    }

    void Paint()
    {
        foreach (var (i, mark) in _marks.Index())
            mark.Tone = i < Taken ? Tone : Tone.Mix(Ink.Idle, .6f).Faint(.4f);
    }

    public static PeopleMarks Add(SceneObject parent, int seats, SKColor tone)
    {
        var marks = parent.AddRect("People").Add<PeopleMarks>();
        marks.Rect.Size = new(seats * Size, Size);
        for (int i = 0; i < seats; i++)
            marks._marks.Add(Kit.Icon(marks.Object, Symbol.UserFill, Size).Place(i * Size, 0));
        marks.Tone = tone;
        return marks;
    }
}
