namespace Mercavia;

/// <summary>The decisions that count in a match, numbered from 0 without gaps.</summary>
public sealed class ModelModificationHistory
{
    const int FirstHash = 17;

    readonly List<ModelModification> _modifications = [];

    // Of the first so many entries. The rest is added when somebody asks.
    int _hash = FirstHash;
    int _hashed;

    /// <summary>The entry is handed over next.</summary>
    public event Action<ModelModification>? AddedModification;

    public IReadOnlyList<ModelModification> ModelModifications => _modifications;

    public int Length => _modifications.Count;

    public bool Contains(int index) => index >= 0 && index < Length;

    /// <summary>False for every entry but the next.</summary>
    public bool AddModification(ModelModification modification)
    {
        if (modification.Index != Length)
            return false;
        _modifications.Add(modification);
        AddedModification?.Invoke(modification);
        return true;
    }

    /// <summary>The same on all clients with the same entries.</summary>
    public int GetHash()
    {
        for (; _hashed < Length; _hashed++)
            _hash = unchecked(_hash * 31 + _modifications[_hashed].GetHash() + _hashed);
        return _hash;
    }

    public void Clear()
    {
        _modifications.Clear();
        (_hash, _hashed) = (FirstHash, 0);
    }
}
