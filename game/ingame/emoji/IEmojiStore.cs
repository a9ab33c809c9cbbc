namespace Mercavia;

/// <summary>A pack of stickers for sale.</summary>
/// <param name="Currency">Code of what it's paid in.</param>
public sealed record EmojiOffer(string ProductId, string Currency, int Price);

/// <summary>What the player has of emoji that cost something, and where he gets more. Without one he has the free ones.</summary>
public interface IEmojiStore
{
    /// <param name="itemId">As the inventory names it.</param>
    bool Owns(string itemId);

    /// <summary>The pack that has a sticker; null when none is sold.</summary>
    EmojiOffer? FindPack(string itemId);

    /// <summary>Ends in one of the two. A refusal has been explained to nobody.</summary>
    void Purchase(string productId, Action onSuccess, Action onFailure);
}
