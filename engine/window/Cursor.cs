namespace Mercavia.Engine;

/// <summary>What the mouse pointer looks like.</summary>
public enum Cursor
{
    Arrow,
    Hand,
    Text,
    Wait,
    Move,
    None,
}
