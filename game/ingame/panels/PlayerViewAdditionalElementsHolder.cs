using System.Globalization;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The keys to special rooms that a player holds: one by one, or one with their number when there are many.</summary>
public sealed class PlayerViewAdditionalElementsHolder : Component
{
    public const float Height = 44;

    /// <summary>More keys than this are counted.</summary>
    const int MaxElements = 4;

    const float Key = 32,
        Step = 36,
        Margin = 12;

    readonly List<SceneObject> _elements = [];
    Text _count = null!;
    int _totalCount;

    public void AddAdditionalElement(int count = 1) => Show(_totalCount + count);

    public void RemoveAdditionalElement(int count = 1)
    {
        if (_totalCount >= count)
            Show(_totalCount - count);
        else
            World.Log.Error("You are trying to remove PlayerViewAdditionalElement that has'n been added!");
    }

    void Show(int count)
    {
        _totalCount = count;
        bool counted = count > MaxElements;
        for (int i = 0; i < _elements.Count; i++)
            _elements[i].Active = i < (counted ? 1 : count);
        _count.Object.Active = counted;
        _count.Content = "×" + count.ToString(CultureInfo.InvariantCulture);
        Rect.Width = 2 * Margin - (Step - Key) + Step * (counted ? 2.2f : count);
        Object.Active = count > 0;
    }

    /// <param name="onRight">The panel stands on the right: its row grows to the left.</param>
    public static PlayerViewAdditionalElementsHolder Build(SceneObject parent, bool onRight)
    {
        var plate = Kit.Plate(parent, .55f);
        plate.TakesHits = false;
        var holder = plate.Object.Add<PlayerViewAdditionalElementsHolder>();
        for (int i = 0; i < MaxElements; i++)
            holder._elements.Add(Kit.Art(plate.Object, Emoji.Key, Key).At(0, .5f, Margin + i * Step, 0).Object);
        holder._count = Kit.Text(plate.Object, TextStyle.Strong with { Color = SKColors.White }).Fill(Margin + Step + 4, 0, 0, 0);
        holder.Show(0);
        return holder;
    }
}
