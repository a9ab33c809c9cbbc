namespace Mercavia;

/// <summary>Which revision of its functions the backend runs.</summary>
public enum CloudScriptRevisionOption
{
    Live = 0,
    Latest = 1,
    Specific = 2,
}
