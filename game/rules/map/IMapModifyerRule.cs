namespace Mercavia;

/// <summary>A change that a rule set makes to the map when a match is laid out.</summary>
public interface IMapModifyerRule
{
    void Initialize();
}
