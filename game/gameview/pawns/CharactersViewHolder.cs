namespace Mercavia;

/// <summary>The pawns of a match, by their players.</summary>
public sealed class CharactersViewHolder
{
    readonly Dictionary<Player, ICharacterView> _characters = [];

    public void Add(Player player, ICharacterView view) => _characters[player] = view;

    /// <summary>Null for a player without a pawn.</summary>
    public ICharacterView? GetCharacterViewOfPlayer(Player player) => _characters.GetValueOrDefault(player);

    public IReadOnlyList<ICharacterView> GetCharacterViewByCondition(Func<Player, bool> condition) =>
        [.. _characters.Where(pair => condition(pair.Key)).Select(pair => pair.Value)];
}
