namespace Mercavia;

/// <summary>
/// JSON may name this type where a member is declared as its base or interface. Texts come from other players and the backend too,
/// so they can only ask for plain records that carry this mark, or whose base does.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class JsonNamedAttribute : Attribute;
