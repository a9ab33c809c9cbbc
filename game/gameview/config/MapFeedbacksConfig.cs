using Mercavia.Engine;

namespace Mercavia;

/// <summary>The mood of what a player is told, which colours its ribbon.</summary>
public enum FeedbackType
{
    Undefined = 0,
    Neutral = 1,
    Positive = 3,
    Negative = 5,
}

/// <summary>How something that happened is shown to the player whom it concerns, beside its text.</summary>
/// <param name="Art">Name of the picture.</param>
public sealed record FeedbackData(FeedbackType Type, string Art);

/// <summary>Moods and pictures of what players are told on a map.</summary>
public interface IMapFeedbacksConfig
{
    /// <summary>Null, with a line in the log, for something that nobody is told.</summary>
    /// <param name="characterId">Item of the pawn of whoever is told.</param>
    FeedbackData? Get(FeedbackLocale type, string characterId = "");
}

/// <summary>What a map doesn't show in its own way, another map shows for it.</summary>
public sealed class MapFeedbacksConfig : Asset, IMapFeedbacksConfig
{
    public MapFeedbacksConfig? Fallback { get; private set; }

    readonly Dictionary<FeedbackLocale, FeedbackData> _feedbacks = new();

    /// <summary>Some pawns have pictures of their own.</summary>
    readonly Dictionary<string, Dictionary<FeedbackLocale, string>> _artByCharacter = new();

    public FeedbackData? Get(FeedbackLocale type, string characterId)
    {
        if (!_feedbacks.TryGetValue(type, out var feedback))
        {
            if (Fallback != null)
                return Fallback.Get(type, characterId);
            World.Current?.Log.Error($"no fallback feedback data found for: {type}");
            return null;
        }
        return _artByCharacter.TryGetValue(characterId, out var own) && own.TryGetValue(type, out string? art)
            ? feedback with
            {
                Art = art,
            }
            : feedback;
    }
}
