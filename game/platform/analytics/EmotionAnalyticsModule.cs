/*
 * Turns emoji shown and emoji packs bought into events. A shown emoji is split into pack and
 * sticker by the name of its enum member, while a purchase passes on the product's id and the gold
 * paid.
 */
namespace Mercavia;

/// <summary>Emoji that players show, and packs of them that they buy.</summary>
public interface IEmotionAnalyticsModule
{
    void UsedEmotion(Smile smile);

    void AddedEmotion(string packId, int goldSpend);
}

public sealed class EmotionAnalyticsModule(IAnalyticsModule sender) : IEmotionAnalyticsModule
{
    /// <summary>
    /// Relies on names of four parts joined by underscores: Pack_01_Sticker_03 is sent as PackId
    /// "pack_01" and EmotionId "sticker_03". A name with fewer parts throws before anything is
    /// sent, so new members of Smile must keep the pattern.
    /// </summary>
    public void UsedEmotion(Smile smile)
    {
        // Pack_01_Sticker_03 is the third sticker of pack_01.
        string[] parts = smile.ToString().ToLowerInvariant().Split('_');
        sender.SendEvent(new EmotionUsedEvent($"{parts[0]}_{parts[1]}", $"{parts[2]}_{parts[3]}"));
    }

    public void AddedEmotion(string packId, int goldSpend) => sender.SendEvent(new EmotionAddedEvent(packId, goldSpend));
}

public sealed record EmotionUsedEvent(string Pack, string Emotion) : IAnalyticsEventData
{
    const string EventId = "ScreenLevel:Emotion:Used";

    public IReadOnlyDictionary<string, object> GetDataCollection() =>
        new Dictionary<string, object> { ["PackId"] = Pack, ["EmotionId"] = Emotion };

    public string GetEventName() => EventId;
}

public sealed record EmotionAddedEvent(string Pack, int Gold) : IAnalyticsEventData
{
    const string EventId = "ScreenLevel:Emotion:Added";

    public IReadOnlyDictionary<string, object> GetDataCollection() =>
        new Dictionary<string, object> { ["PackId"] = Pack, ["GoldSpend"] = Gold };

    public string GetEventName() => EventId;
}
