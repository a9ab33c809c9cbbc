namespace Mercavia;

/// <summary>The scenes of the program.</summary>
public static class SceneNames
{
    public const string Main = "Main";
}
