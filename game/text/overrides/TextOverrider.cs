using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets the text on its object say what the board of the match says in its place.</summary>
public sealed class TextOverrider : Component
{
    /// <summary>The words of the running match; null outside one.</summary>
    sealed class Overrides
    {
        public ITextOverrideConfig? Config { get; set; }
    }

    public static ITextOverrideConfig? Config
    {
        set => World.Current!.Item(static _ => new Overrides()).Config = value;
    }

    protected override void OnStart()
    {
        if (
            World.Item(static _ => new Overrides()).Config is { } config
            && Get<Localizer>() is { } localizer
            && config.TryGet(localizer.Key, out string? other)
        )
            localizer.Key = other;
    }
}
