namespace Mercavia;

/// <summary>Words by their letters, whatever their case, so that a text is compared with all of them at once.</summary>
public sealed class WordPrefixTree
{
    readonly Node _root = new();

    public WordPrefixTree(IEnumerable<string> words)
    {
        foreach (string word in words)
            Insert(word);
    }

    public void Insert(string word)
    {
        var node = _root;
        foreach (char letter in word)
        {
            char small = char.ToLowerInvariant(letter);
            if (!node.Children.TryGetValue(small, out var next))
                node.Children[small] = next = new Node();
            node = next;
        }
        node.IsWord = true;
    }

    /// <summary>Length of the longest word that begins at a place of a text; 0 for none.</summary>
    public int LongestAt(ReadOnlySpan<char> text)
    {
        int longest = 0;
        var node = _root;
        for (int i = 0; i < text.Length && node.Children.TryGetValue(char.ToLowerInvariant(text[i]), out node); i++)
            if (node.IsWord)
                longest = i + 1;
        return longest;
    }

    sealed class Node
    {
        public Dictionary<char, Node> Children { get; } = [];

        public bool IsWord { get; set; }
    }
}
