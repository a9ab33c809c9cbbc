namespace Mercavia.Gallery;

/// <summary>A text of the game, as a scene shows it.</summary>
/// <param name="IsOwn">The language says it itself, not English in its place.</param>
/// <param name="Size">Of its letters, in pixels of a screen 1080 high.</param>
/// <param name="Room">Letters that its line in the table may have here; 0 where the place grows with its words.</param>
sealed record SeenText(string Scene, string Key, string Words, bool IsOwn, bool IsCut, float Size, int Room)
{
    /// <summary>The kit's smallest words have 18; nobody sees whether a pixel is missing.</summary>
    public const float SmallestSize = 17;

    public string? Fault =>
        IsCut ? "cut"
        : !IsOwn ? "English"
        : Size < SmallestSize ? $"{Size:0.#} px"
        : null;
}
