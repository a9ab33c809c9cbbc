using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets the figures of a background do one thing after another, each in its own round.</summary>
public sealed class SpineBackgroundView : Component
{
    public sealed record SpineBackgroundData(Skeleton Spine, params string[] AnimationNamesSequence)
    {
        internal int Next { get; set; }
    }

    public List<SpineBackgroundData> SpineBackgroundDataList { get; } = [];

    protected override void OnEnable() => SpineBackgroundDataList.ForEach(PlayNext);

    void PlayNext(SpineBackgroundData data)
    {
        var names = data.AnimationNamesSequence;
        if (names.Length == 0 || data.Spine.Play(names[data.Next]) is not { } track)
            return;
        data.Next = (data.Next + 1) % names.Length;
        track.Completed += () =>
        {
            // A hidden figure goes on where it stopped, with the next one.
            if (ActiveAndEnabled && data.Spine.Current == track)
                PlayNext(data);
        };
    }
}
