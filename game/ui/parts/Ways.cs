namespace Mercavia;

/// <summary>Says on a bar how much of a number is reached.</summary>
public static class Ways
{
    /// <summary>"250 / 1 000", with a mark at each of some numbers on the way.</summary>
    /// <param name="goal">Null when nothing more can be reached.</param>
    public static void Show(this ProgressBar bar, int reached, int? goal, params ReadOnlySpan<int> marks)
    {
        float[] places = new float[marks.Length];
        for (int i = 0; i < marks.Length; i++)
            places[i] = marks[i] / (float)(goal ?? reached);
        bar.Marks = places;
        bar.Value = goal is { } all ? reached / (float)all : 1;
        bar.Caption.Content = Formatter.FormatInt(reached) + (goal is { } end ? $" / {Formatter.FormatInt(end)}" : "");
    }
}
