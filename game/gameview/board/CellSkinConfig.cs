using Mercavia.Engine;

namespace Mercavia;

/// <summary>Names the pictures of cells.</summary>
public interface ICellSkinProvider
{
    /// <summary>That of the cell's type, where the type has one, else that of its suit. Null for neither.</summary>
    string? GetSkinName(CellType type, CellSuit suit);
}

/// <summary>Pictures of the cells of a board.</summary>
public sealed class CellSkinConfig : Asset, ICellSkinProvider
{
    sealed record SkinDataByKey<TKey>(TKey CellKey, string CellSkinName)
        where TKey : struct, Enum;

    readonly SkinDataByKey<CellType>[] _typesArray = [];
    readonly SkinDataByKey<CellSuit>[] _suitsArray = [];

    public string? GetSkinName(CellType type, CellSuit suit) => Find(_typesArray, type) ?? Find(_suitsArray, suit);

    static string? Find<TKey>(SkinDataByKey<TKey>[] skins, TKey key)
        where TKey : struct, Enum => Array.Find(skins, skin => EqualityComparer<TKey>.Default.Equals(skin.CellKey, key))?.CellSkinName;
}
