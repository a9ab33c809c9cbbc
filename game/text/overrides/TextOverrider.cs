using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Lets the text on its object say what the board of the match says in its place. Texts that code binds ask <see cref="Of"/>.
/// </summary>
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

    /// <summary>The key that the board of the match has in place of another; outside a match the same.</summary>
    public static LocaleKey Of(LocaleKey key) =>
        World.Current!.Item(static _ => new Overrides()).Config?.TryGet(key.ToString().ToLowerInvariant(), out string? other) == true
            ? other
            : key;

    protected override void OnStart()
    {
        if (Get<Localizer>() is { } localizer && Of(localizer.Key) is var key && key != localizer.Key)
            localizer.Key = key.ToString();
    }
}
