namespace Mercavia;

/// <summary>How something that was announced has ended.</summary>
public enum Reason
{
    Undefined = 0,
    Success = 1,
    Fail = 2,
}
